namespace Game;

public enum DamageKind
{
    Unspecified = 0,
    Projectile = 1,
    Melee = 2,
    Explosive = 3,
    Poison = 4,
}

/// <summary>One hit. Improvements of the attacker and the target change its damage.</summary>
public sealed class HitInfo
{
    public float damage;
    public DamageKind damageKind;

    /// <summary>From the source to the target.</summary>
    public Vector3 direction;

    public bool isCrit;
    public WeaponData? weaponData;
    public ItemWeapon? itemWeapon;
    public WeaponInfo? weaponInfo;

    /// <summary>The attacker.</summary>
    public Actor? owner;

    public Vector3 pushForce;
    public Vector3 ragdollPushForce;

    public float critMultiplier = 1;

    /// <summary>True if the damage is raised above the target's health and shield, so that the hit kills.</summary>
    public bool isLethal;

    /// <summary>Multiplies the chance that the weapon's bonus <see cref="BonusType.MOD_CHANCE_STUN_GRENADE"/> stuns the target.</summary>
    public float chanceMultiplier = 1;

    /// <summary>Repeated damage, such as by poison. It can't be dodged.</summary>
    public bool isDamageOverTime;

    public float GetTotalDamage() => isCrit ? damage * critMultiplier : damage;

    public override string ToString() => $"Hit dmg: {damage} type: {damageKind}, crit: {isCrit}, dmgCrit: {GetTotalDamage()}, "
        + $"weapon: {weaponData}, pushForce: {pushForce}, owner: {owner}";
}
