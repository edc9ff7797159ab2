namespace Game;

public enum DamageKind
{
    Unspecified = 0,
    Projectile = 1,
    Melee = 2,
    Explosive = 3,
    Poison = 4,
}

/// <summary>One hit. <see cref="Actor.CalculateDamage"/> applies bonuses and resistances to the damage.</summary>
public sealed class HitInfo
{
    public float damage;
    public DamageKind damageKind;

    /// <summary>The direction in which the hit travels.</summary>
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

    /// <summary>True for a hit that is meant to kill, such as a headshot. The damage is then set just above the target's health and shield.</summary>
    public bool isLethal;

    /// <summary>Some weapons have a chance to stun (<see cref="BonusType.MOD_CHANCE_STUN_GRENADE"/>). This factor multiplies the chance.</summary>
    public float chanceMultiplier = 1;

    /// <summary>Repeated damage, such as by poison. It can't be dodged.</summary>
    public bool isDamageOverTime;

    public float GetTotalDamage() => isCrit ? damage * critMultiplier : damage;

    public override string ToString() => $"Hit dmg: {damage} type: {damageKind}, crit: {isCrit}, dmgCrit: {GetTotalDamage()}, "
        + $"weapon: {weaponData}, pushForce: {pushForce}, owner: {owner}";
}
