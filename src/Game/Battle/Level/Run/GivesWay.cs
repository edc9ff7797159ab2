namespace Game;

/// <summary>Fades a part of the battle's interface while it hides something important, such as the agent.</summary>
public sealed class GivesWay : Component
{
    const float Seen = 0.3f, FadeSeconds = 0.2f, Margin = 60;

    /// <summary>The part comes back slowly, so that it does not flicker while fighters run to and fro under it.</summary>
    const float ReturnSeconds = 1;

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
        var change = Covers() ? -1 / FadeSeconds : 1 / ReturnSeconds;
        group.Alpha = Math.Clamp(group.Alpha + change * Time.RealDelta, Seen, 1);
    }

    bool Covers()
    {
        if (SceneReferences.SeeThrough is not { } sight || SceneReferences.Player is not { } player) return false;
        if (Covers(player.targetPoint.Position, Player.NoticeHeight)) return true;
        foreach (var place in sight.Watched)
            if (Covers(place)) return true;
        if (SceneReferences.LevelController?.currentStage is not { state: StageState.STARTED } stage) return false;
        foreach (var enemy in stage.enemies)
            if (enemy.Exists() && enemy.alive && Covers(enemy.targetPoint.Position, enemy.Get<Crown>()?.Height ?? 0)) return true;
        return false;
    }

    /// <summary>Whether the part hides something that reaches from this place up to the given height.</summary>
    bool Covers(Vector3 place, float height = 0)
    {
        if (Camera.Main is not { } eye) return false;
        var (foot, top) = (eye.WorldToScreen(place), eye.WorldToScreen(place with { Y = MathF.Max(place.Y, height) }));
        var (low, high) = (area.FromScreen(new(foot.X, foot.Y)), area.FromScreen(new(top.X, top.Y)));
        return low.X > area.Min.X - Margin && low.X < area.Max.X + Margin && high.Y > area.Min.Y - Margin && low.Y < area.Max.Y + Margin;
    }
}
