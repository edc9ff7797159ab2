namespace Game;

/// <summary>The name over a thing that lies about. It is as long lived as the thing, and seen while that is.</summary>
public sealed class DropLabel : Component
{
    const float Height = 1.3f;

    public Label name = null!;
    public Image ground = null!;

    /// <summary>Of weapons.</summary>
    public RaritySigns signs = null!;
    public Label level = null!;
    public SceneObject weaponLine = null!;

    static readonly Template<DropLabel> template = new(nameof(DropLabel), static () =>
    {
        var root = new SceneObject { Layer = Visual.CanvasLayer };
        root.Add<Rect>().Size = Vector2.Zero;
        var label = root.Add<DropLabel>();
        var card = root.Get<Rect>()!.Column(gap: 0).Padded(16, 4);
        label.ground = card.Object.Add<Image>();
        (label.ground.Corner, label.ground.TakesPointer, label.ground.EdgeWidth) = (16, false, 2.5f);
        label.name = card.Label(TextLook.Number with { Size = 27, LeastSize = 0 });
        var line = card.Row(gap: 10);
        label.signs = line.Child().Sized(70, 20).Object.Add<RaritySigns>();
        label.signs.Radius = 8;
        label.level = line.Label(TextLook.Number with { Size = 21, LeastSize = 0 });
        label.weaponLine = line.Object;
        return root;
    });

    public static DropLabel Create() => template.Create(SceneReferences.WorldCanvas);

    /// <param name="text">what lies there</param>
    /// <param name="rarity">gives its ground a colour; UNSET is plain</param>
    /// <param name="weapon">Its signs and its level stand below the name.</param>
    public void Show(string text, Rarity rarity, ItemWeapon? weapon = null)
    {
        name.Text = text;
        var look = RarityLook.Of(rarity);
        ground.Color = rarity == Rarity.UNSET ? Theme.Ink.WithAlpha(0.8f) : look.Light * 0.8f;
        ground.Foot = rarity == Rarity.UNSET ? null : look.Deep;
        ground.Edge = rarity == Rarity.UNSET ? Theme.Quiet : look.Edge;
        weaponLine.Active = weapon != null;
        if (weapon == null) return;
        (signs.Rarity, signs.Lit) = (weapon.rarity, weapon.GetLimitBreakCount());
        level.Text = $"{LocalizedUIText.GetString("lvl_short")} {weapon.itemLevel}";
    }

    public void Follow(Vector3 thing)
    {
        Object.Rotation = CameraController.Eye.Rotation;
        Object.Position = thing + Vector3.UnitY * Height;
    }
}
