namespace Game;

/// <summary>
/// Whoever has fallen sits there with a plaster, in warm light, while everything else stands still and blue. The eye comes near, and round
/// him lies a clock.
/// </summary>
public sealed class FallenAgent
{
    const float EyeDistance = 9.5f, ComesNear = 0.5f, ClockRadius = 1.6f, LightReach = 4;

    static readonly Color light = Color.Hex("#FFD9A0");

    public readonly TickRing clock;

    readonly SceneObject root;
    readonly List<Visual> hidden;
    readonly Atmosphere air = Atmosphere.Current;
    readonly SceneObject? eye = SceneReferences.CameraController?.cam.Object;
    readonly Vector3 eyePlace, viewPlace;

    public static FallenAgent Show(Player player) => new(player);

    FallenAgent(Player player)
    {
        hidden = [.. player.visual.AllInChildren<Visual>().Where(static visual => visual.IsEnabled)];
        foreach (var visual in hidden) visual.IsEnabled = false;

        root = new("Fallen agent") { LocalPosition = player.Object.Position };
        OfficeRoof.Friend(root, player.GetActiveAgent().GetSkinData()?.look ?? nameof(AgentId.VANGUARD), "Rest", default, 180);
        root.Mark(EffectKind.GroundLight, ClockRadius * 1.5f, light.WithAlpha(0.55f), new(0, 0.02f, 0)).LightReach = LightReach;
        clock = new SceneObject("Clock") { Parent = root, LocalPosition = new(0, 0.06f, 0) }.Add<TickRing>();
        (clock.Radius, clock.Lit, clock.Out) = (ClockRadius, SignalColors.Agency, Theme.DimTop.WithAlpha(0.8f));
        Scenes.Active.Add(root).Wake();

        Atmosphere.Current = air with
        {
            Sun = Color.Hex("#7F93FF"), SunStrength = air.SunStrength * 0.45f, Sky = Color.Hex("#4C5CD8"), SkyStrength = 0.4f,
            Ground = Color.Hex("#2A2F8C"), Tint = Color.Hex("#C9D2FF"),
        };
        if (eye == null) return;
        var view = SceneReferences.CameraController!.Object;
        (eyePlace, viewPlace) = (eye.LocalPosition, view.Position);
        Tween.Complete(eye);
        eye.MoveLocalTo(Vector3.Normalize(eyePlace) * EyeDistance, ComesNear).With(Ease.InOutSine).RealTime();
        view.MoveTo(player.Object.Position, ComesNear).With(Ease.InOutSine).RealTime();
    }

    /// <summary>The colours come back, and the eye goes where it was.</summary>
    public void End()
    {
        foreach (var visual in hidden)
            if (visual.Exists()) visual.IsEnabled = true;
        Atmosphere.Current = air;
        root.Destroy();
        if (!eye.Exists()) return;
        Tween.Kill(eye, SceneReferences.CameraController!.Object);
        eye.MoveLocalTo(eyePlace, ComesNear).With(Ease.InOutSine);
    }
}

/// <summary>A clock that lies on the ground: ticks in a ring, which go out one by one.</summary>
public sealed class TickRing : Visual
{
    const int Ticks = 60;
    const float Width = 0.34f, Gap = 0.25f;

    public float Radius = 1;

    /// <summary>What is left of the time, 0 to 1.</summary>
    public float Left = 1;

    public Color Lit = Color.White;
    public Color Out = Color.Black;

    public override void Draw(SceneDrawing drawing)
    {
        var half = MathF.PI * Radius / Ticks * (1 - Gap);
        for (var i = 0; i < Ticks; i++)
        {
            // From the far side on, as the hand of a clock goes.
            var (sin, cos) = MathF.SinCos(MathF.Tau * (i + 0.5f) / Ticks);
            var way = new Vector3(sin, 0, cos);
            var color = i >= Ticks * (1 - Left) ? Lit : Out;
            drawing.AddRibbon([new(Object.Position + way * (Radius - Width / 2), half, color), new(Object.Position + way * (Radius + Width / 2), half, color)]);
        }
    }
}
