namespace Game;

/// <summary>Fades a part of the battle's interface while it hides something important, such as the agent or the name of a drop.</summary>
public sealed class GivesWay : Component
{
    public const float Seen = 0.3f;

    const float FadeSeconds = 0.2f, Margin = 60;

    /// <summary>The part comes back slowly, so that it does not flicker while fighters run to and fro under it.</summary>
    const float ReturnSeconds = 1;

    public Rect area = null!;

    public CanvasGroup group = null!;

    /// <summary>The opacity of the faded part.</summary>
    public float seen = Seen;

    /// <summary>Whether the part fades only over the names of drops.</summary>
    public bool onlyToNames;

    /// <summary>Adds a part to the screen on a layer of its own, so that the part can fade alone.</summary>
    public static Rect AddLayer(Rect screen, Func<Rect, Rect> addPart)
    {
        var layer = screen.Cover();
        layer.FillsWindow = true;
        var area = addPart(layer);
        AddTo(layer, area);
        return area;
    }

    public static GivesWay AddTo(Rect part, Rect area)
    {
        var gives = part.Object.Add<GivesWay>();
        (gives.group, gives.area) = (part.Object.Add<CanvasGroup>(), area);
        return gives;
    }

    protected override void LateFrame()
    {
        var change = Covers() ? -1 / FadeSeconds : 1 / ReturnSeconds;
        group.Alpha = Math.Clamp(group.Alpha + change * Time.RealDelta, seen, 1);
    }

    bool Covers()
    {
        if (DropLabel.IsUnder(area)) return true;
        if (onlyToNames) return false;
        var margin = new Vector2(Margin);
        var (least, most) = (area.ToScreen(area.Min) - margin, area.ToScreen(area.Max) + margin);
        foreach (var (foot, top) in SceneReferences.SeeThrough?.OnScreen ?? [])
            if (foot.X > least.X && foot.X < most.X && top.Y > least.Y && foot.Y < most.Y) return true;
        return false;
    }
}
