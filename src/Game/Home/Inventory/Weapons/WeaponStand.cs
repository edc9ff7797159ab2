namespace Game;

/// <summary>Shows the model of a weapon, as large as fits on this element.</summary>
public sealed class WeaponStand : Component
{
    /// <summary>Holds the weapon. Animations turn and push this element.</summary>
    public Rect holder = null!;

    ItemWeapon? weapon;
    (WeaponId, Rarity, Vector2) shown;

    /// <summary>The tilt of the weapon: the barrel points up a little, and towards the viewer.</summary>
    public static readonly Vector3 Held = new(-6, 0, 10);

    public void Show(ItemWeapon weapon) => this.weapon = weapon;

    /// <summary>The size of the element is only known after the layout.</summary>
    protected override void LaidOut()
    {
        if (weapon == null || shown == (weapon.weaponID, weapon.rarity, this.Rect.Size)) return;
        shown = (weapon.weaponID, weapon.rarity, this.Rect.Size);
        GameUtils.ShowWeaponPreview(weapon.weaponID, weapon.rarity, holder, this.Rect);
    }
}
