namespace Game;

/// <summary>A fighter's weapon and its state in a fight.</summary>
public sealed class WeaponInfo
{
    const int NoOverride = -1;

    public Actor? owner;
    public ItemWeapon? weapon;

    public int ammo;

    /// <summary>The game time at which the reload ends.</summary>
    public float reloadFinishTime;

    public int overrideDamage = NoOverride;

    /// <summary>The player can't ask for a reload before this time.</summary>
    public float disabledManualReloadTime;

    public bool IsEmpty => weapon == null || weapon.weaponID == WeaponId.Invalid;

    public bool IsReloading => reloadFinishTime > Time.Now;

    public void ResetState()
    {
        ammo = weapon?.GetClipSize() ?? 0;
        reloadFinishTime = 0;
    }

    public HitInfo GenerateHit()
    {
        var hit = weapon!.GetDamage();
        if (overrideDamage >= 0) hit.damage = overrideDamage;
        hit.weaponInfo = this;
        return hit;
    }

    public override string ToString() => $"{weapon?.weaponID ?? WeaponId.Invalid}, {ammo} left, reloads until {reloadFinishTime}";
}
