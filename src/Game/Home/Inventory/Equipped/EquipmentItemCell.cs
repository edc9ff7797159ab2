namespace Game;

/// <summary>A weapon slot. Its weapon can be dragged into the bag, or onto another slot to swap places.</summary>
public sealed class EquipmentItemCell : EquipmentCell<ItemWeapon>
{
    /// <summary>The slot takes weapons that are dropped this near to its middle.</summary>
    const float Reach = 200;

    const float WiggleAngle = 2.5f, WiggleTime = 0.12f, PulseScale = 1.015f, PulseTime = 0.25f;

    const string EmptyLook = "MP5";

    UIItemWeapon weapon = null!;

    public static readonly Template<EquipmentItemCell> Template = Recipe.Of<EquipmentItemCell>((cell, root) =>
    {
        cell.Build(root, Icon.OfWeapon(EmptyLook));
        cell.weapon = cell.item.Part(UIItemWeapon.Template);
    });

    public override void OnClick()
    {
        if (owner.GetWeaponTryingToEquip() is { } waiting) owner.Equip(waiting, Object.SiblingIndex);
        else if (data != null) owner.OnEquipmentItemClick(this);
        else if (!owner.IsInComparisonMode())
        {
            SceneReferences.MenuSounds.inventoryClick?.Play();
            owner.inventoryDisplay.OnTabClickWeapons();
        }
    }

    public void SetEquipMode(bool on)
    {
        // Only the weapon inside `item` wiggles. `item` itself may be flying to its slot, and Tween.Kill would stop it on the way.
        var wiggling = weapon.Object;
        Tween.Kill(wiggling);
        (wiggling.LocalEulerAngles, wiggling.LocalScale) = (new(0, 0, on ? -WiggleAngle : 0), Vector3.One);
        if (!on) return;
        wiggling.TurnLocalTo(new(0, 0, WiggleAngle), WiggleTime).With(Ease.InOutQuad).BackAndForth();
        wiggling.ScaleTo(PulseScale, PulseTime).With(Ease.InOutQuint).BackAndForth();
    }

    public bool IsHit(Vector2 place)
    {
        var away = this.Rect.ToScreen() - place;
        return MathF.Abs(away.X) + MathF.Abs(away.Y) < Reach || this.Rect.Contains(place);
    }

    protected override void Draw(ItemWeapon shown) => weapon.Setup(shown);

    protected override void DragBegan() => owner.SetWeaponSwapMode(true, this);

    protected override bool Drop(Vector2 place)
    {
        owner.SetWeaponSwapMode(false, this);
        return owner.DropWeapon(this, place);
    }
}
