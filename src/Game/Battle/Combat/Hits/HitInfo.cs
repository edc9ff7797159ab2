namespace Game;

public enum DamageKind
{
    Unspecified = 0,
    Projectile = 1,
    Melee = 2,
    Explosive = 3,
    Poison = 4,
}

public sealed class HitInfo
{
    public float damage;
    public DamageKind damageKind;

    /// <summary>The direction from the source to the target.</summary>
    public Vector3 direction;

    public bool isCrit;
    public WeaponData? weaponData;
    public ItemWeapon? itemWeapon;
    public WeaponInfo? weaponInfo;

    /// <summary>The attacker; null for a hazard of the stage.</summary>
    public Actor? owner;

    public Vector3 pushForce;

    /// <summary>Pushes the body of a dead fighter.</summary>
    public Vector3 ragdollPushForce;

    public float critMultiplier = 1;

    /// <summary>The hit kills, however much health the target has.</summary>
    public bool isLethal;

    /// <summary>Multiplies the chance of the bonus <see cref="BonusType.MOD_CHANCE_STUN_GRENADE"/>.</summary>
    public float chanceMultiplier = 1;

    /// <summary>
    /// Set for repeated damage, as from a puddle or poison. It can't be dodged, and does not trigger the bonuses for toxic and exploding bullets.
    /// </summary>
    public bool isDamageOverTime;

    public float GetTotalDamage() => isCrit ? damage * critMultiplier : damage;

    public override string ToString() => $"Hit dmg: {damage} type: {damageKind}, crit: {isCrit}, dmgCrit: {GetTotalDamage()}, "
        + $"weapon: {weaponData}, pushForce: {pushForce}, owner: {owner}";
}
