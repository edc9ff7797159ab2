namespace Game;

/// <summary>Shows the model of a weapon, as large as fits.</summary>
public sealed class WeaponStand : Component
{
    public Rect holder = null!;

    ItemWeapon? weapon;
    (WeaponId, Rarity, Vector2) shown;

    /// <summary>The angles at which screens show a weapon, in degrees. The barrel is lifted a little, and the top is tilted to the viewer.</summary>
    public static readonly Vector3 Held = new(-6, 0, 10);

    public void Show(ItemWeapon weapon) => this.weapon = weapon;

    protected override void LaidOut()
    {
        if (weapon == null || shown == (weapon.weaponID, weapon.rarity, this.Rect.Size)) return;
        shown = (weapon.weaponID, weapon.rarity, this.Rect.Size);
        GameUtils.ShowWeaponPreview(weapon.weaponID, weapon.rarity, holder, this.Rect);
    }
}
