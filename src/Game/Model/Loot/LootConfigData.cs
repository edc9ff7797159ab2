/*
 * Finds or blends the loot table for a level, and draws random amounts, rarities and agents from
 * its ranges and weights. GetLevelData is the way in; its result is an exact table, a new table
 * blended from two neighbours, or the last table. Exact and last tables are the loaded objects
 * themselves, and a blended one shares its arrays with the lower table, so callers should treat
 * the result as read-only. The random methods use RandomSource unless the caller passes a
 * generator of its own.
 */
namespace Game;

/// <summary>
/// The loot of a chest, a box or a miniboss. Each table is for one enemy level. For a level between two tables, most amounts and chances
/// are interpolated. Everything else, such as the weapons, comes from the lower table.
/// </summary>
public abstract partial class LootConfigData
{
    /// <summary>The tables, sorted by level.</summary>
    public LootLevelData[] levelTables = [];

    /// <summary>
    /// With tables for levels 1, 10 and 20, level 10 gets its own table, level 14 a blend of the
    /// tables for 10 and 20, and level 25 the table for 20. The result is null only if there are no
    /// tables. The search for neighbours relies on the tables being sorted.
    /// </summary>
    public LootLevelData? GetLevelData(int level)
    {
        if (levelTables.Length == 0) return null;
        if (Array.Find(levelTables, table => table.level == level) is { } exact) return exact;
        for (int index = 1; index < levelTables.Length; index++)
            if (levelTables[index - 1].level < level && level < levelTables[index].level)
                return InterpolateLevelData(levelTables[index - 1], levelTables[index], level);
        return levelTables[^1];
    }

    static LootLevelData InterpolateLevelData(LootLevelData lower, LootLevelData upper, int level)
    {
        // Level 14 between tables for 10 and 20 gives 4 / 10 = 0.4. Without the cast, the integer
        // division would give 0. The caller passes only levels strictly between the two, so the
        // divisor is never 0.
        var share = (level - lower.level) / (float)(upper.level - lower.level);
        // A field added to LootLevelData must be added here too, or blended tables will hold only
        // its default value.
        return new()
        {
            level = level,
            weaponRarityWeights = lower.weaponRarityWeights,
            weaponCategoryWeightList = lower.weaponCategoryWeightList,
            weaponDropData = lower.weaponDropData,
            agentIdWeightList = lower.agentIdWeightList,
            agentCoinWeights = lower.agentCoinWeights,
            scrapWeights = lower.scrapWeights,
            partWeights = lower.partWeights,
            guaranteedWeapon = lower.guaranteedWeapon,
            guaranteedAgent = lower.guaranteedAgent,
            agentCoinCounts = MinMaxValue.Between(lower.agentCoinCounts, upper.agentCoinCounts, share),
            scrapCounts = MinMaxValue.Between(lower.scrapCounts, upper.scrapCounts, share),
            cashCount = MinMaxValue.Between(lower.cashCount, upper.cashCount, share),
            gemCount = MinMaxValue.Between(lower.gemCount, upper.gemCount, share),
            partCounts = MinMaxValue.Between(lower.partCounts, upper.partCounts, share),
            toolsChance = float.Lerp(lower.toolsChance, upper.toolsChance, share),
            gearMaterialChance = float.Lerp(lower.gearMaterialChance, upper.gearMaterialChance, share),
        };
    }

    public sealed partial class LootLevelData
    {
        public int level;

        public RarityWeights weaponRarityWeights;
        public WeaponCategoryWeightList weaponCategoryWeightList;

        public WeaponDropData[] weaponDropData = [];

        public AgentIdWeightList agentIdWeightList;
        public RarityWeights agentCoinWeights;
        public MinMaxValue agentCoinCounts;

        /// <summary>
        /// Unless a table sets its own weights, each weapon category is equally likely.
        /// </summary>
        public WeaponCategoryWeightList scrapWeights = new()
        {
            weights = [.. GameUtils.WeaponCategories.Select(category => new WeaponCategoryWeight { category = category, weight = 1 })],
        };

        public MinMaxValue scrapCounts;
        public MinMaxValue cashCount;
        public MinMaxValue gemCount;
        public RarityWeights partWeights;
        public MinMaxValue partCounts;

        public NumberCount guaranteedWeapon;
        public NumberCount guaranteedAgent;

        public float toolsChance;
        public float gearMaterialChance;

        /// <summary>
        /// A chance of exactly 1 counts as certain, and any chance above 0 as possible. With one
        /// guaranteed weapon and drops with chances 1, 0.5 and 0, the minimum is 2 and the maximum
        /// 3. A negative guaranteed count is treated as 0.
        /// </summary>
        public int GetWeaponsMin() => Math.Max(guaranteedWeapon.count, 0) + weaponDropData.Count(weapon => weapon.chance == 1);
        public int GetWeaponsMax() => Math.Max(guaranteedWeapon.count, 0) + weaponDropData.Count(weapon => weapon.chance > 0);
        /// <summary>
        /// Takes the highest of the fixed drop rarities, the guaranteed rarity and the best rarity
        /// with a weight. The appended values also keep Max from throwing on an empty sequence when
        /// there are no drops.
        /// </summary>
        public Rarity GetBestWeaponRarity() => weaponDropData.Select(static weapon => weapon.rarity)
            .Append(guaranteedWeapon.count > 0 ? guaranteedWeapon.rarity : Rarity.UNSET).Append(weaponRarityWeights.GetMaxRarity()).Max();
    }

    public struct WeaponDropData
    {
        /// <summary>
        /// From 0 to 1, where 1 means a certain drop, as GetWeaponsMin counts it.
        /// </summary>
        public float chance;

        /// <summary>The weapon that can drop. <see cref="WeaponId.Invalid"/> stands for any weapon.</summary>
        public WeaponId weaponId;

        /// <summary>The weapon's rarity. UNSET means a random rarity, picked with <see cref="LootLevelData.weaponRarityWeights"/>.</summary>
        public Rarity rarity;
    }

    public struct NumberCount
    {
        public Rarity rarity;
        public int count;
    }

    public struct MinMaxValue
    {
        public int min;
        public int max;

        /// <summary>
        /// Returns a random number from min to max. If the caller passes no generator, max itself is excluded, unless it equals min.
        /// </summary>
        public readonly int GetRandom(MersenneTwister? random = null) => random == null
            ? RandomSource.Range(min, max)
            : (int)MathF.Round(min + (max - min) * Utils.RandomExclusive(random));

        /// <summary>The highest number that <see cref="GetRandom"/> returns if the caller passes no generator.</summary>
        public readonly int Most => Math.Max(min, max - 1);

        /// <summary>
        /// The absolute values keep bounds such as -2 and 2 from cancelling out, so only 0 to 0
        /// counts as not set.
        /// </summary>
        public readonly bool IsSet() => Math.Abs(min) + Math.Abs(max) > 0;

        /// <summary>
        /// Blends and rounds each bound on its own. At a share of 0.4, the ranges 10 to 20 and 20
        /// to 41 give 14 to 28, since 28.4 is rounded down. MathF.Round takes exact halves to the
        /// even number, so 2.5 becomes 2.
        /// </summary>
        internal static MinMaxValue Between(MinMaxValue lower, MinMaxValue upper, float share) => new()
        {
            min = (int)MathF.Round(float.Lerp(lower.min, upper.min, share)),
            max = (int)MathF.Round(float.Lerp(lower.max, upper.max, share)),
        };
    }

    /// <summary>A weight for each rarity, from COMMON on.</summary>
    public struct RarityWeights
    {
        /// <summary>
        /// Enum.GetValues sorts by number, so entry i here belongs to weights[i], provided that the
        /// rarities are numbered from 0 without gaps. Methods below rely on this match.
        /// </summary>
        static readonly Rarity[] All = Array.FindAll(Enum.GetValues<Rarity>(), rarity => rarity != Rarity.UNSET);

        public int[]? weights;

        /// <summary>
        /// Gives 0 for a negative rarity number, for a rarity beyond the end of the array, and if
        /// weights is null, because a comparison with null is false.
        /// </summary>
        public readonly int GetWeight(Rarity rarity) => rarity >= 0 && (int)rarity < weights?.Length ? weights[(int)rarity] : 0;

        public readonly List<Rarity> GetRarities(bool includeZeroWeights)
        {
            // A lambda in a struct cannot use the struct's own members, so it works on this copy.
            var self = this;
            return [.. All.Take(weights?.Length ?? 0).Where(rarity => includeZeroWeights || self.GetWeight(rarity) > 0)];
        }

        /// <summary>
        /// The rarities are in ascending order, so the last one with a weight is the rarest. UNSET
        /// means that none has a weight.
        /// </summary>
        public readonly Rarity GetMaxRarity() => GetRarities(includeZeroWeights: false) is [.., var rarest] ? rarest : Rarity.UNSET;

        /// <summary>
        /// The rarity's share of the total: weights of 60, 30 and 10 give the second rarity 30 /
        /// 100 = 0.3. Null weights give 0 / 1 = 0.
        /// </summary>
        public readonly float GetChance(Rarity rarity) => GetWeight(rarity) / (float)(weights?.Sum() ?? 1);

        public readonly Rarity PickRarity(MersenneTwister? random = null)
        {
            // Without weights there is nothing to draw from, so COMMON is the fallback.
            if (weights is not { Length: > 0 }) return Rarity.COMMON;
            // Take cuts the rarities to the number of weights, so that both lists passed on have
            // matching entries even if the table stops before the highest rarity.
            return random == null
                ? Utils.WeightedRandom([.. weights], [.. All.Take(weights.Length)])
                : Utils.WeightedRandom([.. weights], [.. All.Take(weights.Length)], random);
        }
    }

    public struct WeaponCategoryWeight
    {
        public int weight;
        public WeaponCategory category;
    }

    public partial struct WeaponCategoryWeightList
    {
        public WeaponCategoryWeight[]? weights;
    }

    public struct AgentIDWeight
    {
        public AgentId id;
        public int weight;
    }

    public partial struct AgentIdWeightList
    {
        public AgentIDWeight[]? agentIdWeights;

        public readonly AgentId GetRandomAgent(MersenneTwister? random = null)
        {
            // Both lists are built from the same array in the same order, so each weight stays
            // with its agent. A null array gives two empty lists.
            List<int> weights = [.. (agentIdWeights ?? []).Select(entry => entry.weight)];
            List<AgentId> agents = [.. (agentIdWeights ?? []).Select(entry => entry.id)];
            return random == null ? Utils.WeightedRandom(weights, agents) : Utils.WeightedRandom(weights, agents, random);
        }
    }

    public struct AgentShardReward
    {
        public MinMaxValue amount;
        public AgentId id;
        public int weight;
    }
}

[ContentOf("catalogues/chest-boosts.json")]
public sealed class LootBoostData
{
    /// <summary>
    /// Starts as an empty list, so code that loops over it finds no boosts instead of null if none
    /// are set.
    /// </summary>
    public List<BoostData> boostData = [];

    public struct BoostData
    {
        public LootIdentifier id;
        public int boostAmount;
        public int weight;
    }
}
