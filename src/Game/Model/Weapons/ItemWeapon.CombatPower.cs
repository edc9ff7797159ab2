namespace Game;

// The weapon's combat power, and two ratings for comparing weapons.
public sealed partial class ItemWeapon
{
    // How strongly upgrades and rarity count in the combat power.
    const float PowerWeight = 1.75f;

    // How strongly upgrades and rarity count in the two ratings.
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

    /// <summary>Returns the combat power that this weapon would have if it were upgraded like the other one.</summary>
    public int GetCombatPowerLike(ItemWeapon other)
    {
        var improved = Clone();
        improved.SetUpgradeLevel(Math.Clamp(other._upgradeLevel, _upgradeLevel, GetMaxUpgradeLevel()), syncBonuses: true);
        return improved.GetCombatPower();
    }

    /// <summary>Returns a number for comparing weapons. It includes the weapon's upgrades, but not its bonuses.</summary>
    public int GetUpgradePowerRating() => (int)MathF.Floor(
        Weigh(GetUpgradeMultiplier(), RatingWeight) * LevelTerm * Weigh(RarityTerm, RatingWeight) * Data.baseCombatPower);

    /// <summary>Returns a number for comparing weapons. It includes neither the weapon's upgrades nor its bonuses.</summary>
    public int GetBasePowerRating() =>
        (int)MathF.Floor(LevelTerm * Weigh(RarityTerm, RatingWeight) * Data.baseCombatPower);

    float LevelTerm => Config.GetItemLevelMultiplier(itemLevel);
    float RarityTerm => Config.weapon_rarities_scaling * (int)rarity / 100 + 1;

    static float Weigh(float multiplier, float weight) => 1 + (multiplier - 1) * weight;
}
