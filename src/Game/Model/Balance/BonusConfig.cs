namespace Game;

/// <summary>The possible values of a weapon's bonus.</summary>
[BalanceTable(nameof(CorvaneGameConfig.weapon_attribute_config))]
public struct BonusConfig
{
    public BonusType type;

    /// <summary>One entry for each rarity of the weapon, with the possible values of the bonus.</summary>
    [Count(7)] public GameUtils.RandomizedValue[]? rankValues;

    /// <summary>
    /// What each limit break of the weapon adds to the bonus: one range for each of the first five limit breaks.
    /// Later limit breaks use the last range.
    /// </summary>
    [Count(5)] public GameUtils.RandomizedValue[]? lbValues;

    /// <summary>Each point of the bonus raises the weapon's combat power by this many percent.</summary>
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
