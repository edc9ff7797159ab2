namespace Game;

[BalanceTable(nameof(CorvaneGameConfig.weapon_attribute_config))]
public struct BonusConfig
{
    public BonusType type;

    /// <summary>For each rarity of weapons, the range of the bonus's value.</summary>
    [Count(7)] public GameUtils.RandomizedValue[]? rankValues;

    /// <summary>The range of values that each limit break adds.</summary>
    [Count(5)] public GameUtils.RandomizedValue[]? lbValues;

    /// <summary>The combat power for each point of the bonus's value.</summary>
    public float cpValue;

    public readonly GameUtils.RandomizedValue GetRankValues(Rarity rarity) => ItemControllerConfig.At(rankValues, (int)rarity);
    public readonly GameUtils.RandomizedValue GetLimitBreakValues(int limitBreak) => ItemControllerConfig.At(lbValues, limitBreak);
}

/// <summary>Bonuses that weapons of a category can roll. -1 stands for every category.</summary>
[BalanceTable(nameof(CorvaneGameConfig.weapon_category_attribute_list))]
public struct BonusSelectionConfig
{
    public WeaponCategory category;
    public BonusType[]? attributes;
}
