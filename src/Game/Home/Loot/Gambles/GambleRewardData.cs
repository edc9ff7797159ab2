namespace Game;

/// <summary>Decides the prizes of a wheel. One of them, the rare prize, can be better than the others.</summary>
public sealed class GambleRewardData
{
    const int UsualRareWeight = 22;

    public enum GambleRewardType
    {
        NONE = 0,
        CASH = 1,
        GEMS = 2,
        PARTS = 3,
        WEAPON = 4,
        AGENT_SHARDS = 5,
    }

    /// <summary>The kind of the rare prize. Only weapon parts have a rarity here.</summary>
    public readonly record struct RareReward(GambleRewardType type, Rarity rarity = Rarity.UNSET);

    /// <summary>How many prizes are weapons or agents.</summary>
    public GameUtils.MinMaxValueInt nonCurrencyCount;

    public OperationDifficulty difficulty;
    public Rarity rarity;
    public GameUtils.MinMaxValueFloat cashMultiplier;

    /// <summary>Multiplies the number of agent cards.</summary>
    public GameUtils.MinMaxValueFloat agentTagMultiplier;
    public GameUtils.MinMaxValueInt gemCount;

    /// <summary>The wheel's weapons, agents, agent cards and cash are drawn from this chest's loot table.</summary>
    public ChestQuality chestQuality;

    /// <summary>The chest's level is the enemies' level plus this number.</summary>
    public int addedChestLevels;

    /// <summary>
    /// The highest rarity of the weapons on the wheel. Only the rare prize can be better. The rarity depends on the enemies' level:
    /// the <c>amount</c> of each entry is the lowest level at which the entry applies.
    /// </summary>
    public List<GameUtils.RarityNumber> highestAverageRarityForLevel = [];

    /// <summary>
    /// The weight of the rare prize when the wheel is spun. Each entry applies from a certain player level on.
    /// If several entries apply, the largest weight counts.
    /// </summary>
    public List<GameUtils.LevelInteger> rareRewardWeights = [];

    public float partChance;
    public List<GameUtils.RarityNumber> partRarityWeights = [];
    public LootConfigData.MinMaxValue partsAmount;
    public List<GameUtils.WeaponCategoryWithCount> partCategoryWeights = [];

    public float raidTicketChance;

    /// <summary>The game draws one entry at random. An entry for <see cref="AgentId.UNSET"/> gives no shards.</summary>
    public List<LootConfigData.AgentShardReward> agentShards = [];

    public float rareRewardWeaponChance;
    public float rareRewardGemsChance;
    public float rareRewardGemsMultiplier = 2;
    public float rareRewardCashChance;
    public float rareRewardCashMultiplier = 2;
    public List<GameUtils.RarityNumber> rareRewardPartWeights = [];
    public float rareRewardAgentShardChance;

    public RareReward GetRareReward()
    {
        if (RollUsefulRarity(rareRewardPartWeights) is { } part and not Rarity.UNSET) return new(GambleRewardType.PARTS, part);
        if (Wins(rareRewardGemsChance)) return new(GambleRewardType.GEMS);
        if (Wins(rareRewardCashChance)) return new(GambleRewardType.CASH);
        if (Wins(rareRewardWeaponChance)) return new(GambleRewardType.WEAPON);
        return new(Wins(rareRewardAgentShardChance) ? GambleRewardType.AGENT_SHARDS : GambleRewardType.NONE);

        static bool Wins(float chance) => chance > 0 && RandomSource.Value < chance;
    }

    public Rarity RollWeaponPartRarity() => RollUsefulRarity(partRarityWeights) ?? Rarity.UNSET;

    public WeaponCategory RollWeaponPartCategory() => partCategoryWeights.Count > 0
        ? Utils.WeightedRandom(partCategoryWeights.ConvertAll(static entry => entry.count), partCategoryWeights).category
        : GameUtils.WeaponCategories.RandomElement();

    public int GetRareRewardWeight() => rareRewardWeights.Count == 0 ? UsualRareWeight
        : rareRewardWeights.Where(static entry => entry.level <= Account.GetLevel()).Select(static entry => entry.value).DefaultIfEmpty().Max();

    public bool RollRaidTicket() => RandomSource.Value < raidTicketChance && Account.IsRaidsUnlocked();

    public GameUtils.AgentIdWithCount RollAgentShards(bool leaveOutUnset)
    {
        var entries = agentShards.FindAll(entry => !leaveOutUnset || entry.id != AgentId.UNSET);
        if (entries.Count == 0) return new() { id = AgentId.UNSET };
        var id = Utils.WeightedRandom(entries.ConvertAll(static entry => entry.weight), entries).id;
        return new() { id = id, count = entries.FindLast(entry => entry.id == id).amount.GetRandom() };
    }

    public Rarity GetHighestAverageRarityForLevel(int level)
    {
        var bands = highestAverageRarityForLevel;
        for (var i = 0; i + 1 < bands.Count; i++)
            if (bands[i].amount <= level && level < bands[i + 1].amount) return bands[i].rarity;
        return bands.Count > 0 ? bands[^1].rarity : Rarity.COMMON;
    }

    public Rarity GetBestRarityForLevel(int level) => (Rarity)Math.Min((int)GetHighestAverageRarityForLevel(level) + 1, (int)Rarity.EPIC);

    static Rarity? RollUsefulRarity(List<GameUtils.RarityNumber> weights)
    {
        var usesRareParts = ItemController.Instance!.inventory.GetWeapons().Exists(static weapon => weapon.GetLimitBreakCount() > 0);
        var possible = weights.FindAll(entry => usesRareParts || entry.rarity <= Rarity.COMMON);
        return possible.Count == 0 ? null : Utils.WeightedRandom(possible.ConvertAll(static entry => entry.amount), possible).rarity;
    }
}
