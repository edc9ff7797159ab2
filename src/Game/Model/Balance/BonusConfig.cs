namespace Game;

/// <summary>The possible values of a weapon's bonus.</summary>
[BalanceTable(nameof(CorvaneGameConfig.weapon_attribute_config))]
public struct BonusConfig
{
    public BonusType type;

    /// <summary>By the weapon's rarity.</summary>
    [Count(7)] public GameUtils.RandomizedValue[]? rankValues;

    /// <summary>What each limit break adds.</summary>
    [Count(5)] public GameUtils.RandomizedValue[]? lbValues;

    /// <summary>Combat power for each point of the value.</summary>
    public float cpValue;

    public readonly GameUtils.RandomizedValue GetRankValues(Rarity rarity) => ItemControllerConfig.At(rankValues, (int)rarity);
    public readonly GameUtils.RandomizedValue GetLimitBreakValues(int limitBreak) => ItemControllerConfig.At(lbValues, limitBreak);
}

/// <summary>The bonuses that weapons of a category can have. UNSET means every category.</summary>
[BalanceTable(nameof(CorvaneGameConfig.weapon_category_attribute_list))]
public struct BonusSelectionConfig
{
    public WeaponCategory category;
    public BonusType[]? attributes;
}
