namespace Game;

/// <summary>The name above a drop.</summary>
public sealed class DropLabel : Component
{
    public const float UnitsPerMetre = 100;

    const float Height = 1.1f, Touching = 0.0006f;

    const float AppearsAfter = 0.35f, AppearSeconds = 0.15f;

    const float Pace = 14;

    /// <summary>Equal things that lie at most this many metres apart have only one label.</summary>
    const float Together = 4;

    static readonly PerProcess<List<DropLabel>> shown = new();

    public CanvasGroup group = null!;

    public Label name = null!;
    public Image ground = null!;
    public RaritySigns signs = null!;
    public Label level = null!;
    public SceneObject weaponLine = null!;

    float since, raised;
    Vector3 thing;

    /// <summary>Whether the thing is outside the picture, or an earlier label names an equal thing nearby.</summary>
    bool isHidden;

    /// <summary>The label's position in the picture and its distance from the camera, as from <see cref="InPicture.Find"/>.</summary>
    Vector2 place;
    float distance;

    static readonly Template<DropLabel> template = new(nameof(DropLabel), static () =>
    {
        var root = new SceneObject { Layer = Visual.CanvasLayer };
        root.Add<Rect>().Size = Vector2.Zero;
        var label = root.Add<DropLabel>();
        label.group = root.Add<CanvasGroup>();
        var card = root.Get<Rect>()!.Column(gap: 0).Padded(14, 3);
        label.ground = card.Object.Add<Image>();
        label.ground.Corner = 16;
        label.ground.TakesPointer = false;
        label.ground.EdgeWidth = 2.5f;
        label.name = card.Label(TextLook.Number with { Size = 24, LeastSize = 0 });
        var line = card.Row(gap: 10);
        label.signs = line.Child().Sized(70, 20).Object.Add<RaritySigns>();
        label.signs.Radius = 8;
        label.level = line.Label(TextLook.Number with { Size = 19, LeastSize = 0 });
        label.weaponLine = line.Object;
        return root;
    });

    Vector2 Size => ground.Rect.Size / UnitsPerMetre;

    Vector2 SizeInPicture => Size / distance;

    public static DropLabel Create() => template.Create(SceneReferences.WorldCanvas);

    protected override void Enabled()
    {
        (since, raised, group.Alpha) = (Time.Now, 0, 0);
        Object.LocalScale = default;
        shown.Value.Add(this);
    }

    protected override void Disabled() => shown.Value.Remove(this);

    public void Show(string text, Rarity rarity, ItemWeapon? weapon = null)
    {
        name.Text = text;
        var look = RarityLook.Of(rarity);
        ground.Color = look.Light * 0.8f;
        ground.Foot = look.Deep;
        ground.Edge = look.Edge;
        weaponLine.Active = weapon != null;
        if (weapon == null) return;
        (signs.Rarity, signs.Lit) = (weapon.rarity, weapon.GetLimitBreakCount());
        level.Text = $"{LocalizedUIText.GetString("lvl_short")} {weapon.itemLevel}";
    }

    /// <summary>Places the label above its drop, and above earlier labels that are in the way. Call this in every frame.</summary>
    public void Follow(Vector3 drop)
    {
        var eye = CameraController.Eye;
        var at = InPicture.Hold(drop + Vector3.UnitY * Height, Size.X);
        (place, distance) = InPicture.Find(at);
        thing = drop;
        isHidden = !InPicture.Shows(drop) || IsRepeated();
        var lift = FindFreeHeight() * distance;
        var age = Time.Now - since - AppearsAfter;
        // The label moves slowly, unless it would lie over another label meanwhile.
        raised += (lift - raised) * Math.Min(Time.Delta * Pace, 1);
        if (FindCovered(raised / distance) != null) raised = lift;
        place.Y += raised / distance;
        Object.Rotation = eye.Rotation;
        Object.Position = at + eye.Up * raised;
        Object.LocalScale = new(Ease.OutBack.Evaluate(Math.Clamp(age / AppearSeconds, 0, 1)));
        var opacity = isHidden ? 0 : InPicture.Covers(SceneReferences.Player, Object.Position, Size) ? InPicture.OverFighter : 1;
        group.Alpha += (opacity - group.Alpha) * Math.Min(Time.Delta * Pace, 1);
    }

    /// <summary>Whether a part of the interface covers a label that the player could read otherwise.</summary>
    public static bool IsUnder(Rect part)
    {
        if (Camera.Main is not { } eye) return false;
        var (least, most) = (part.ToScreen(part.Min), part.ToScreen(part.Max));
        foreach (var label in shown.Value)
        {
            if (label.isHidden) continue;
            var half = (eye.Object.Right * label.Size.X + eye.Object.Up * label.Size.Y) / 2;
            var (low, high) = (eye.WorldToScreen(label.Object.Position - half).AsVector2(), eye.WorldToScreen(label.Object.Position + half).AsVector2());
            if (Vector2.LessThanAll(low, most) && Vector2.LessThanAll(least, high)) return true;
        }
        return false;
    }

    bool IsRepeated()
    {
        if (weaponLine.Active) return false;
        foreach (var other in shown.Value)
        {
            if (other == this) break;
            if (!other.isHidden && other.name.Text == name.Text && Vector3.Distance(other.thing, thing) < Together) return true;
        }
        return false;
    }

    float FindFreeHeight()
    {
        var lift = 0f;
        for (var pass = 0; pass < shown.Value.Count && FindCovered(lift) is { } other; pass++)
            lift = other.place.Y - place.Y + (other.SizeInPicture.Y + SizeInPicture.Y) / 2;
        return lift;
    }

    /// <summary>Returns an earlier label that this one would cover if it were raised so far.</summary>
    DropLabel? FindCovered(float lift)
    {
        foreach (var other in shown.Value)
        {
            if (other == this) break;
            if (other.isHidden) continue;
            var (apart, room) = (other.place - place, (other.SizeInPicture + SizeInPicture) / 2);
            if (MathF.Abs(apart.X) < room.X && MathF.Abs(apart.Y - lift) < room.Y - Touching) return other;
        }
        return null;
    }
}
