/*
 * Computes the values with which the weapon fights from the basic values in Data, the weapon's
 * bonuses and, for some values, the improvements of its owner. Share turns a bonus percentage into
 * a fraction, while INCREASED_AMMO and BULLETS add whole pieces. Where improvements apply, they
 * come last and get a value that already includes the bonuses. The Roll methods draw a random
 * number against a chance, and GetDamage gathers the results into a hit.
 */
namespace Game;

public sealed partial class ItemWeapon
{
    /// <summary>The lowest accuracy that a weapon can have. At 90.9 or less, no spread angle can be computed.</summary>
    const int LowestAccuracyRating = 92;

    /// <summary>
    /// Null while no existing owner holds the weapon; the ?? in the methods below then keeps the
    /// value without improvements.
    /// </summary>
    Improvements? OwnerImprovements => owner.Exists() ? owner.improvements : null;

    float Share(BonusType bonus) => GetBonusValue(bonus) / 100;

    WeaponData Data => GetWeaponData() ?? throw new InvalidOperationException($"There is no weapon {weaponID}.");

    public int GetClipSize()
    {
        // Asks GetWeaponData directly because Data would throw; a weapon without data gets a clip
        // of 1.
        if (GetWeaponData() is not { } data)
        {
            Log.Error($"Weapon data is null, it shouldn't be! weapon id: {weaponID}");
            return 1;
        }
        // Only whole rounds count: a bonus of 2.9 adds 2.
        var size = data.ammo + (int)MathF.Floor(GetBonusValue(BonusType.INCREASED_AMMO));
        return OwnerImprovements?.ModifyAmmo(size, this) ?? size;
    }

    public int GetBulletCount() => Data.bullets + (int)MathF.Floor(GetBonusValue(BonusType.BULLETS));

    /// <summary>
    /// The bonus raises the rate, so it divides the time: with a bonus of 25, 0.1 s becomes 0.1 /
    /// 1.25 = 0.08 s.
    /// </summary>
    public float GetShotInterval() => Data.shotCooldown / (Share(BonusType.FIRE_RATE) + 1);

    public float GetRange()
    {
        var range = (Share(BonusType.RANGE) + 1) * Data.range;
        return OwnerImprovements?.ModifyRange(range, this) ?? range;
    }

    public float GetReloadCooldown()
    {
        var seconds = Data.reloadCooldown * (1 - Share(BonusType.DECREASE_COOLDOWN));
        return OwnerImprovements?.ModifyCooldown(seconds, this) ?? seconds;
    }

    public float GetCritChance()
    {
        // Added, not multiplied: a bonus of 10 raises a chance of 0.5 to 0.6.
        var chance = Share(BonusType.CRITICAL_CHANCE) + Data.critChance;
        return OwnerImprovements?.ModifyCritChance(chance, this) ?? chance;
    }

    public float GetCritMultiplier()
    {
        var multiplier = (Share(BonusType.CRITICAL_DAMAGE) + 1) * Data.critMultiplier;
        return OwnerImprovements?.ModifyCritDamage(multiplier, this) ?? multiplier;
    }

    public float GetProjectileSpeed() => (Share(BonusType.PROJECTILE_SPEED) + 1) * Data.bulletSpeed;

    public float GetEliteDamageMultiplier() => Share(BonusType.DAMAGE_TO_ELITES) + 1;

    public float GetPushForce() => Data.pushForce * (Share(BonusType.INCREASE_KNOCKBACK) + 1);

    /// <summary>The angle within which the shots spread, in degrees. Bonuses to the accuracy make it smaller.</summary>
    public float GetSpreadAngle()
    {
        if (Data.spreadAngle <= 0) return 0;
        // The angle becomes an accuracy here, so that bonuses can multiply it, and is turned back
        // into an angle at the end.
        var accuracy = GameUtils.EvaluatePowerCurve(Data.spreadAngle) * (Share(BonusType.ACCURACY) + 1) * (Share(BonusType.REDUCE_SPREAD) + 1);
        accuracy = OwnerImprovements?.ModifyAccuracy(accuracy, this) ?? accuracy;
        // Rounding comes before the lower limit: 85.4 becomes 85 and then 92.
        return GameUtils.InvertPowerCurve(Math.Max((int)MathF.Round(accuracy), LowestAccuracyRating));
    }

    public float GetExplosionAreaMultiplier()
    {
        var area = Share(BonusType.EXPLOSION_AREA) + 1;
        return OwnerImprovements?.ModifyExplosiveRadius(area, this) ?? area;
    }

    public bool RollCooldownReset() => Roll(Share(BonusType.COOLDOWN_RESET));

    public bool RollDoubleShot() => Roll(Share(BonusType.DOUBLESHOT));

    /// <summary>Decides by chance whether a hit kills the enemy at once.</summary>
    public bool RollHeadshot()
    {
        var chance = Share(BonusType.HEADSHOT);
        return Roll(OwnerImprovements?.ModifyHeadshotChance(chance, this) ?? chance);
    }

    public bool RollStunGrenade(float factor) => Roll(Share(BonusType.MOD_CHANCE_STUN_GRENADE) * factor);

    public bool RollPierce()
    {
        var chance = Share(BonusType.PIERCE);
        return RandomSource.Value <= (OwnerImprovements?.ModifyPierceChance(chance, this) ?? chance);
    }

    public bool RollBounceWall()
    {
        var chance = Share(BonusType.BOUNCING_WALL);
        return RandomSource.Value <= (OwnerImprovements?.ModifyBounceWallChance(chance, this) ?? chance);
    }

    public bool RollRicochet()
    {
        var chance = Share(BonusType.RICOCHET);
        return RandomSource.Value <= (OwnerImprovements?.ModifyRicochetChance(chance, this) ?? chance);
    }

    /// <summary>
    /// A chance of 0 or less fails without drawing a number.
    /// </summary>
    static bool Roll(float chance) => chance > 0 && RandomSource.Value < chance;

    /// <summary>The damage of one bullet at the weapon's level and rarity, without upgrades and bonuses.</summary>
    public float GetScaledBaseDamage(WeaponData data) => data.damage * LevelTerm * RarityTerm;

    public float GetBaseDamage() => GetBaseDamage(Data);

    /// <summary>
    /// Level, rarity, upgrades and bonuses are this weapon's, whatever data is passed. A scaled
    /// damage of 10, an upgrade multiplier of 1.5 and a DAMAGE bonus of 20 give 10 * 1.5 * 1.2 =
    /// 18.
    /// </summary>
    public float GetBaseDamage(WeaponData data) =>
        ScaleByUpgrades(GetScaledBaseDamage(data)) * (Share(BonusType.DAMAGE) + 1);

    public float ScaleByUpgrades(float value) => value * GetUpgradeMultiplier();

    public float GetShotDamage() => GetBaseDamage() * GetBulletCount();

    public HitInfo GetDamage()
    {
        var hit = Data.GetDamage();
        hit.critMultiplier = GetCritMultiplier();
        // This is one bullet's damage before any critical hit; the multiplier travels separately
        // in the hit.
        hit.damage = GetBaseDamage();
        hit.isCrit |= GetCritChance() >= RandomSource.Value;
        hit.itemWeapon = this;
        return hit;
    }

    public float PreviewDamage(int moreUpgrades) => Preview(moreUpgrades).GetBaseDamage();

    public float PreviewShotDamage(int moreUpgrades) => Preview(moreUpgrades).GetShotDamage();

    /// <summary>
    /// Raises a copy, so that the real weapon keeps its level. The new level isn't clamped to the
    /// maximum. For 0 the caller gets the weapon itself and must only read from it.
    /// </summary>
    ItemWeapon Preview(int moreUpgrades)
    {
        if (moreUpgrades == 0) return this;
        var upgraded = Clone();
        // Without the sync, the copied bonuses would keep the limit break count of the old level.
        upgraded.SetUpgradeLevel(_upgradeLevel + moreUpgrades, syncBonuses: true);
        return upgraded;
    }
}
