/*
 * Adds queries, conversions and a few changing operations to many of the game's partial types. The
 * longest path is LootIdentifierToOwnedLoot: GetOwned expands each key into exact kinds, WithHeld
 * fills in the amounts, and the caller drops zeros and repeats. UnequipAllWeapons runs from
 * ItemController to Equipment, which edits a loadout and writes it back. The weapon figures build
 * on each other, from BurstTime over GetClipTime to GetDamagePerSecond.
 */
namespace Game;

// Members that work, but that the game does not call at present.

public static partial class Account
{
    public sealed partial class Stats
    {
        /// <summary>
        /// Rarities seen fewer than minSeen times are left out. If none remain, or nothing was
        /// recorded, the result is COMMON.
        /// </summary>
        public Rarity GetHighestRarityWeaponSeen(int minSeen) => (weaponsSeenOfRarity ?? [])
            .Where(entry => entry.amount >= minSeen).Select(entry => entry.rarity).DefaultIfEmpty(Rarity.COMMON).Max();
    }
}

public sealed partial class AgentData
{
    public static string GetAbilityText(AgentId id, float value) => DescribeAbility(id, value).ToUpperInvariant();
}

public static partial class AgentUtils
{
    public static List<AgentId> GetAllowedAgents() =>
        [.. Database.GetAgentMap().Where(entry => entry.Value.allowedInGame).Select(entry => entry.Key)];

    /// <summary>
    /// Looks only at skins sold for real money, and the first match wins. An unknown product gives
    /// VANGUARD_01, not an unset value.
    /// </summary>
    public static SkinId GetSkinIdForProductId(string product)
    {
        foreach (var agent in Database.ReferenceItems.agents)
            foreach (var skin in agent.skins)
                if (skin.unlockType == SkinUnlockType.REAL_MONEY && skin.purchaseId == product) return skin.id;
        return SkinId.VANGUARD_01;
    }
}

public partial struct EnhancementData
{
    public readonly float GetValue() => value1;
}

public sealed partial class ItemControllerConfig
{
    /// <summary>
    /// The rank is used as a rarity number, so 0 picks the values of COMMON and 6 those of
    /// LEGENDARY.
    /// </summary>
    public float RollRankValue(BonusType type, int rank) => GetWeaponBonusConfig(type).GetRankValues((Rarity)rank).GetRandom();

    /// <summary>
    /// The price grows in step with count: with 100 cash and 5 tags in the row, a count of 3 costs
    /// 300 cash and 15 tags.
    /// </summary>
    public AgentUpgradePrice GetAgentUpgradePrice(Rarity rarity, int count)
    {
        var row = At(agent_card_configs, (int)rarity);
        return new() { cash = count * row.upgradePriceCash, tags = count * row.upgradePriceTags };
    }

    /// <summary>
    /// Uses the displayed level as the count, so an agent shown at level 4 pays four times the
    /// row's prices. An agent without data is priced as COMMON.
    /// </summary>
    public AgentUpgradePrice GetAgentUpgradePrice(Agent agent) =>
        GetAgentUpgradePrice(agent.GetData()?.rarity ?? Rarity.COMMON, agent.GetDisplayLevel());
}

public partial struct ScrapRewards
{
    /// <summary>
    /// Amounts below 1 count as nothing, and a missing scrap list counts as 0.
    /// </summary>
    public readonly bool IsEmpty() => cash < 1 && (scraps?.Sum(scrap => scrap.count) ?? 0) < 1 && wrenches < 1;

    /// <summary>Returns the total cash and scrap of two rewards. This can change the scrap list of the first reward.</summary>
    public static ScrapRewards Join(ScrapRewards one, ScrapRewards other)
    {
        // The list is shared, not copied, so the changes made to one.scraps below also show up in
        // sum.
        var sum = new ScrapRewards { cash = one.cash + other.cash, scraps = one.scraps ?? other.scraps };
        // Without a first list, sum already holds the second one, and there is nothing to merge.
        if (one.scraps == null) return sum;
        foreach (var scrap in other.scraps ?? [])
        {
            // Merges by category: 5 pistol scrap joined with 3 pistol and 2 sniper scrap gives 8
            // and 2.
            var index = one.scraps.FindIndex(own => own.category == scrap.category);
            if (index < 0) one.scraps.Add(scrap);
            else one.scraps[index] = scrap with { count = scrap.count + one.scraps[index].count };
        }
        return sum;
    }
}

public sealed partial class Database
{
    /// <summary>
    /// The list is new, but the agents in it are the shared reference objects and must not be
    /// changed.
    /// </summary>
    public static List<AgentData> GetAgentsForRarity(Rarity rarity) => ReferenceItems.agents.FindAll(agent => agent.rarity == rarity);
}

public sealed partial class Equipment
{
    /// <summary>Unequips all weapons of the active loadout except the first, because an agent is never unarmed.</summary>
    public void UnequipAllWeapons(bool raise)
    {
        var loadout = GetActiveLoadout();
        // Finds the first slot that holds a weapon, which need not be slot 0. With the slots
        // empty, A and B, slot 1 is kept and B goes. If no slot is filled, the result is -1 and no
        // slot is spared.
        var kept = loadout.weapons?.FindIndex(uuid => !string.IsNullOrEmpty(uuid)) ?? -1;
        // If the weapon list is null, the comparison is false and the loop does not run.
        for (int slot = 0; slot < loadout.weapons?.Count; slot++)
            if (slot != kept) loadout.UnequipWeapon(slot);
        // Loadout is a struct, so the edited local value has to be stored again. This comes before
        // the event, so that listeners find the new loadout.
        WriteActiveLoadout(loadout);
        if (raise) RaiseEquipmentChanged();
    }
}

public partial struct Loadout
{
    public readonly bool IsComplete() => weapons is { Count: > 0 } && agentId != AgentId.UNSET;
}

public static partial class GameUtils
{
    /// <summary>Returns what the player owns of the given kinds of loot.</summary>
    /// <param name="keys">the kinds to look for; weapon scrap of the category UNSET means the scrap of all categories</param>
    public static List<LootElement> LootIdentifierToOwnedLoot(List<LootElement> keys)
    {
        List<LootElement> owned = [];
        // Keys can overlap, such as one for all scrap and one for pistol scrap. Comparing without
        // amounts keeps each kind once, so its amount is not listed twice.
        foreach (var found in keys.SelectMany(GetOwned))
            if (found.amount != 0 && !owned.Exists(other => other.Equals(found, compareAmounts: false))) owned.Add(found);
        return owned;
    }

    /// <summary>
    /// Expands one key into the exact kinds that it covers. An UNSET field stands for all its
    /// values, and a set field narrows the result to one.
    /// </summary>
    static IEnumerable<LootElement> GetOwned(LootElement key)
    {
        switch (key.type)
        {
            case LootType.CASH or LootType.GEMS or LootType.TOOLS or LootType.RAID_TICKET: return [WithHeld(key)];
            // UNSET here includes light machine guns, while the weapon parts below leave them out.
            case LootType.WEAPON_SCRAP: return AllOf(key.scrapType, WeaponCategory.UNSET)
                .Select(category => WithHeld(key with { scrapType = category }));
            case LootType.AGENT_CARDS: return AllOf(key.rarity, Rarity.UNSET).Select(rarity => WithHeld(key with { rarity = rarity }));
            case LootType.AGENT_SHARDS: return AllOf(key.agentId, AgentId.UNSET).Select(agent => WithHeld(key with { agentId = agent }));
            // The identifier may be partly open: an unset rarity covers COMMON to EPIC, and a type
            // below 1 covers each type of the rarity.
            case LootType.WEAPON_PARTS:
                var part = key.wpIdentifier;
                return GetWeaponPartIdentifiers(part.category, part.rarity, part.type)
                    .Select(identifier => WithHeld(key with { wpIdentifier = identifier }));
            // For weapons, scrapType carries the weapon category. The search is handed to
            // LootIdentifier, not to WithHeld.
            case LootType.WEAPON:
                return new LootIdentifier { type = LootIdentifierType.NS_WEAPON, rarity = key.rarity, weaponCategory = key.scrapType }.GetOwnedLoot();
            // Agents give an empty result on purpose of this case, without the error that
            // unsupported types log.
            case LootType.AGENT: return [];
            default:
                Log.Error($"[GameUtils.LootIdentifierToOwnedLoot()] Unsupported loot element type <{key.type}>");
                return [];
        }
    }

    /// <summary>
    /// Needs a LootKind with a Held function for the type; without one this throws. Check that
    /// before adding a type to GetOwned.
    /// </summary>
    static LootElement WithHeld(LootElement key) => key with { amount = LootKind.Of(key.type)!.Held!(key) };

    /// <summary>
    /// Gives the asked value alone, or all values but the unset one: for Rarity.UNSET these are the
    /// seven from COMMON to LEGENDARY.
    /// </summary>
    static IEnumerable<T> AllOf<T>(T asked, T unset) where T : struct, Enum =>
        asked.Equals(unset) ? Enum.GetValues<T>().Where(value => !value.Equals(unset)) : [asked];

    public static long GetNetWorth() => 0;

    public struct BasicPurchase
    {
        public string? id;
        public int amount;

        public override readonly string ToString() => $"[id:{id}, amount:{amount}]";
    }

    public struct GemPurchase
    {
        public int gemPrice;
        public int amount;
    }

    /// <summary>
    /// Bullets are counted in whole numbers, so 3 is shown as "3"; other values get one decimal, as
    /// in "3.0".
    /// </summary>
    public static string GetAffixValueFormat(BonusType type) => type == BonusType.BULLETS ? "0" : "0.0";

    public partial struct RandomizedValue
    {
        /// <summary>
        /// The length of the list sets its meaning: 1 and 5 allow values between them, but 1, 5 and
        /// 9 allow just those three.
        /// </summary>
        public readonly float GetRandom() => v switch
        {
            null or [] => 0,
            [var only] => only,
            [var from, var to] => RandomSource.Range(from, to),
            _ => v[RandomSource.Range(0, v.Length)],
        };
    }

    public partial struct WeaponPart
    {
        public readonly bool Matches(WeaponCategory category, Rarity rarity, int type) =>
            identifier.Matches(category, rarity, type);
    }
}

public static partial class GearUtils
{
    /// <summary>
    /// An unknown category is logged and gives NONE, for which GetStringForResistType logs again
    /// and returns an empty text.
    /// </summary>
    public static ResistType GetResistType(GearCategory category)
    {
        switch (category)
        {
            case GearCategory.HEAD: return ResistType.RANGED;
            case GearCategory.BODY: return ResistType.MELEE;
            case GearCategory.WRIST: return ResistType.EXPLOSIVE;
            case GearCategory.GADGET: return ResistType.ALL;
            default:
                Log.Error($"[GearUtils.GetResistType()] unsupported gear category <{category}>");
                return ResistType.NONE;
        }
    }
}

public sealed partial class ItemGear
{
    public Rarity GetRarity() => rarity;

    /// <summary>
    /// Copes with a missing array and with null entries, which match no bonus.
    /// </summary>
    public bool HasBonus(GearBonusId bonus) => Array.Exists(bonuses ?? [], own => own?.id == bonus);

    /// <summary>Returns a copy without the stats.</summary>
    public ItemGear Clone() => new() { id = id, rarity = rarity, bonuses = bonuses };
}

public sealed partial class Inventory
{
    public List<ItemWeapon> GetAllWeaponsWithCategory(WeaponCategory category) =>
        Weapons.FindAll(weapon => weapon.GetCategory() == category);

    public bool AnyNewAgents() => Agents.Exists(agent => agent.isNew);
}

public sealed partial class ItemController
{
    public void UnequipAllWeapons() => equipment.UnequipAllWeapons(raise: true);
}

public abstract partial class LootConfigData
{
    public struct AgentCounts
    {
        public int[]? counts;
        public int splits;
        public float variation;

        /// <summary>
        /// UNSET is -1 and fails the first check, and a missing array fails the second. With the
        /// counts 5 and 2, COMMON gives 5, UNCOMMON 2 and higher rarities 0.
        /// </summary>
        public readonly int GetCount(Rarity rarity) => rarity >= 0 && (int)rarity < counts?.Length ? counts[(int)rarity] : 0;
    }

    /// <summary>
    /// Replaces the earlier tables. They are sorted by level, and tables of equal level keep the
    /// order in which they came.
    /// </summary>
    public void Import(IEnumerable<LootLevelData> tables) => levelTables = [.. tables.OrderBy(table => table.level)];

    public sealed partial class LootLevelData
    {
        /// <summary>
        /// Absolute values keep a minimum of -1 and a maximum of 1 from cancelling out to 0.
        /// </summary>
        public bool HasWeapons() => Math.Abs(GetWeaponsMin()) + Math.Abs(GetWeaponsMax()) > 0;
    }

    public partial struct WeaponCategoryWeightList
    {
        public readonly int GetWeight(WeaponCategory category) => Array.Find(weights ?? [], entry => entry.category == category).weight;

        public readonly WeaponCategory GetRandom()
        {
            // Weights and entries are both taken from this filtered list, so that they agree
            // position by position.
            var possible = (weights ?? []).Where(entry => entry.weight > 0).ToList();
            return Utils.WeightedRandom([.. possible.Select(entry => entry.weight)], possible).category;
        }
    }

    public partial struct AgentIdWeightList
    {
        /// <summary>
        /// An entry counts only if it has a positive weight and names an agent.
        /// </summary>
        public readonly bool CanGetAgents() =>
            Array.Exists(agentIdWeights ?? [], entry => entry.weight > 0 && entry.id != AgentId.UNSET);
    }
}

public partial struct LootElement
{
    /// <summary>
    /// CASH is 0, so a default element passes this test, and so does a real reward of 0 cash.
    /// </summary>
    public readonly bool IsUnset() => type == LootType.CASH && amount == 0;
}

public partial struct LootIdentifier
{
    public readonly bool UsesRarity() =>
        type is LootIdentifierType.NS_WEAPON_PART or LootIdentifierType.NS_WEAPON or LootIdentifierType.NS_GEAR;
}

public sealed partial class StatModifierSet
{
    /// <summary>
    /// Compares exactly. This suits a multiplier that nobody touched, but factors that should
    /// cancel out can miss 1 by a rounding error.
    /// </summary>
    public bool IsOne(StatModifierType type) => Get(type) == 1;

    /// <summary>
    /// Also true for a type that has no entry, because Get returns 0 for it.
    /// </summary>
    public bool IsZero(StatModifierType type) => Get(type) == 0;
}

public partial struct CurrencyData
{
    public void Add(WeaponCategory category, Rarity rarity, int type, int amount) => weaponParts.Add(category, rarity, type, amount);

    public readonly int Get(WeaponCategory category, Rarity rarity, int type) => weaponParts.Get(category, rarity, type);

    public partial struct WeaponParts
    {
        public readonly int Get(WeaponCategory category, Rarity rarity, int type) =>
            Get(new() { category = category, rarity = rarity, type = type });

        public void Add(WeaponCategory category, Rarity rarity, int type, int amount) =>
            Add(new GameUtils.WeaponPartIdentifier { category = category, rarity = rarity, type = type }, amount);
    }
}

public static partial class CurrencyWallet
{
    public static void ClearWeaponParts() => Balances.weaponParts.weaponParts?.Clear();

    public static int GetTotalScrap() => Balances.GetTotalScrap();
    public static int GetTotalAgentTags() => Balances.GetTotalAgentTags();
    public static int GetTotalAgentShards() => Balances.GetTotalAgentShards();
    public static bool HasAnyScrap() => GetTotalScrap() > 0;
    public static bool HasAnyWeaponParts() => Balances.GetTotalWeaponParts() > 0;
    public static bool HasAnyAgentTags() => GetTotalAgentTags() > 0;
    public static bool HasAnyAgentShards() => GetTotalAgentShards() > 0;
}

public sealed partial class ItemWeapon
{
    /// <summary>
    /// The info refers to this same weapon, not to a copy, and starts with a full clip.
    /// </summary>
    public WeaponInfo CreateWeaponInfo() => new() { weapon = this, ammo = GetClipSize() };

    public int GetLimitBreakCountAt(int level) => GetUpgradeValues(level).limitbreak;

    public Rarity GetRarity() => rarity;

    /// <summary>
    /// BY_COMBAT_POWER and unknown orders share the last case.
    /// </summary>
    public int GetSortValue(InventorySortType order) => order switch
    {
        InventorySortType.BY_RARITY => (int)rarity,
        InventorySortType.BY_ITEM_LEVEL => itemLevel,
        InventorySortType.BY_UPGRADE_LEVEL => _upgradeLevel,
        _ => GetCombatPower(),
    };

    public partial struct Bonus
    {
        public void SetForcedValue(float value)
        {
            // The separate flag lets 0 be a forced value too. Bonus is a struct, so call this on
            // the stored bonus; on a copy the change is lost.
            forcedValue = value;
            forcedValueSet = true;
        }
    }
}

public sealed partial class WeaponData
{
    /// <summary>
    /// The time for one burst: the short gaps between its bullets, then the cooldown after it.
    /// Three bullets with gaps of 0.1 and a cooldown of 0.5 take 0.7 seconds.
    /// </summary>
    float BurstTime => shotCooldown + burstCooldown * (burstBullets - 1);

    /// <summary>
    /// Counts bullets, not bursts: 3 bullets in 0.7 seconds are about 257 a minute. Without bursts,
    /// a cooldown of 0.5 gives 120.
    /// </summary>
    public float GetFireRatePerMinute() => burst ? 60 / BurstTime * burstBullets : 60 / shotCooldown;

    public float GetClipTime(bool withAim = false)
    {
        // Full bursts cost BurstTime, and leftover bullets one short gap each. With 10 bullets in
        // bursts of 3 and the times above, that is 3 * 0.7 + 0.1 = 2.2 seconds.
        var time = burst ? ammo / burstBullets * BurstTime + burstCooldown * (ammo % burstBullets) : shotCooldown * ammo;
        return withAim ? time + aimTime : time;
    }

    public string GetClipTimeText(bool withAim = false) => $"{GetClipTime(withAim):0.00}";

    /// <summary>
    /// Aiming is counted once and reloads only between clips, so clips must be at least 1. Two
    /// clips of 5 seconds, with 0.3 for aiming and 2 for reloading, take 12.3 seconds. GetClipTime
    /// is called without aiming, or that time would count for each clip.
    /// </summary>
    public float GetDamagePerSecond(int clips) => damage * bullets * (critChance + 1) * critMultiplier * ammo * clips
        / (aimTime + GetClipTime() * clips + reloadCooldown * (clips - 1));

    /// <summary>Logs by how much the upgrades of a common weapon of level 1 multiply its damage.</summary>
    public void LogDamageMultiplier(int upgradeLevel)
    {
        var weapon = ItemController.GenerateTemporaryItemWeapon(this);
        // The level has to be set before the multiplier is read, as the log should show the
        // upgraded weapon.
        weapon.SetUpgradeLevel(upgradeLevel);
        Log.Info($"DMG MUL= {weapon.GetUpgradeMultiplier()}");
    }
}

public static partial class SceneReferences
{
    public static ItemController? ItemController => ItemController.Instance;
}

public struct AgentUpgradePrice
{
    public int cash;
    public int tags;
}

public enum InventorySortType
{
    /// <summary>
    /// As 0, this is the order of a field that was never set, and it matches the fallback in
    /// GetSortValue.
    /// </summary>
    BY_COMBAT_POWER = 0,
    BY_RARITY = 1,
    BY_ITEM_LEVEL = 2,
    BY_UPGRADE_LEVEL = 3,
}
