namespace Game;

/// <summary>The copy's combat power, which its card shows, and two ratings that screens compare.</summary>
public sealed partial class ItemWeapon
{
    // How much more upgrades and rarity count in the combat power and in the ratings than in the damage.
    const float PowerWeight = 1.75f;
    const float RatingWeight = 2.25f;

    public float GetBonusCombatPower()
    {
        var power = 0f;
        foreach (var bonus in bonuses ?? []) power += Config.GetBonusCombatPower(bonus);
        return power;
    }

    public float GetBonusCombatPowerWithoutLimitBreaks()
    {
        var power = 0f;
        foreach (var bonus in bonuses ?? []) power += Config.GetBonusBaseCombatPower(bonus);
        return power;
    }

    public int GetCombatPower() => (int)MathF.Floor((GetBonusCombatPower() / 100 + 1) * Data.baseCombatPower
        * (Weigh(GetUpgradeMultiplier(), PowerWeight) * LevelTerm * Weigh(RarityTerm, PowerWeight)));

    /// <summary>The power with upgrades, but without bonuses.</summary>
    public int GetUpgradePowerRating() => (int)MathF.Floor(
        Weigh(GetUpgradeMultiplier(), RatingWeight) * LevelTerm * Weigh(RarityTerm, RatingWeight) * Data.baseCombatPower);

    /// <summary>The power without upgrades.</summary>
    public int GetBasePowerRating() =>
        (int)MathF.Floor(LevelTerm * Weigh(RarityTerm, RatingWeight) * Data.baseCombatPower);

    float LevelTerm => Config.GetItemLevelMultiplier(itemLevel);
    float RarityTerm => Config.weapon_rarities_scaling * (int)rarity / 100 + 1;

    static float Weigh(float multiplier, float weight) => 1 + (multiplier - 1) * weight;
}
