namespace Game;

/// <summary>Fades a part of the battle's interface while it hides something important, such as the agent.</summary>
public sealed class GivesWay : Component
{
    const float Seen = 0.3f, FadeSeconds = 0.2f, Margin = 60;

    public Rect area = null!;

    public CanvasGroup group = null!;

    /// <summary>Adds a part to the screen on a layer of its own, so that the part can fade alone.</summary>
    public static Rect AddLayer(Rect screen, Func<Rect, Rect> addPart)
    {
        var layer = screen.Cover();
        layer.FillsWindow = true;
        var area = addPart(layer);
        AddTo(layer, area);
        return area;
    }

    public static void AddTo(Rect part, Rect area)
    {
        var gives = part.Object.Add<GivesWay>();
        (gives.group, gives.area) = (part.Object.Add<CanvasGroup>(), area);
    }

    protected override void LateFrame()
    {
        var step = Time.RealDelta / FadeSeconds;
        group.Alpha = Math.Clamp(group.Alpha + (Covers() ? -step : step), Seen, 1);
    }

    bool Covers()
    {
        if (SceneReferences.SeeThrough is not { } sight || Camera.Main is not { } eye) return false;
        foreach (var place in sight.Watched)
        {
            var at = eye.WorldToScreen(place);
            var inside = area.FromScreen(new(at.X, at.Y));
            if (inside.X > area.Min.X - Margin && inside.X < area.Max.X + Margin && inside.Y > area.Min.Y - Margin && inside.Y < area.Max.Y + Margin)
                return true;
        }
        return false;
    }
}
