/*
 * Fills the air of a place with particles and keeps them in view. Build makes one object with
 * motes and adds children for drift, haze and rain if the place has them. In each LateFrame that
 * object moves to the point the camera looks at, and the children follow. Stir is independent of
 * this: it ties endless effects to fixed points of a model.
 */
namespace Game;

/// <summary>Leaves, rain and other particles in the air of a place, only where the camera looks.</summary>
public sealed class PlaceAir : Component
{
    /// <summary>Metres over the floor.</summary>
    const float AirHeight = 1.2f, HazeHeight = 0.3f;

    public static SceneObject Build(PlaceLook look)
    {
        var air = new SceneObject("Air");
        air.Add<PlaceAir>();
        air.Add<Particles>().Style = Motes(look.signal * 0.55f, look.sun * 0.5f);
        // Drift depends only on whether a model with this name exists, while haze and rain depend
        // on colours in the look.
        var drift = $"{look.world}.Drift";
        if (GameModels.All.Has(drift))
            new SceneObject("Drift") { Parent = air, LocalPosition = new(0, 2.5f, 0) }.Add<Particles>().Style = Falling(GameModels.Get(drift).Mesh);
        // The parent is kept at AirHeight, so the offset of 0.3 - 1.2 = -0.9 brings the haze to
        // 0.3 metres. The small y scale flattens it into a layer.
        if (look.haze is { } haze)
            new SceneObject("Haze") { Parent = air, LocalPosition = new(0, HazeHeight - AirHeight, 0), LocalEulerAngles = new(0, 90, 0),
                LocalScale = new(1, 0.02f, 1) }
                .Add<Particles>().Style = Low(haze, look.wind);
        // The drops start 4 metres above the air's point, at 5.2 metres, and the turn of 90
        // degrees about x aims them down. Stream uses -90 to aim up.
        if (look.rain is { } rain)
            new SceneObject("Rain") { Parent = air, LocalPosition = new(0, 4, 0), LocalEulerAngles = new(90, 0, 0) }.Add<Particles>()
                .Style = Rain(rain);
        return air;
    }

    /// <summary>Adds an endless effect at each point of the model that is named "bubbles", "sand" or "ripples".</summary>
    public static void Stir(SceneObject root, Model model, Matrix4x4 place)
    {
        if (model.HasPoint("bubbles")) Stream(model.Point("bubbles"), Bubbles);
        if (model.HasPoint("sand")) Stream(model.Point("sand"), Sand);
        if (model.HasPoint("ripples")) Stream(model.Point("ripples"), Ripples);

        // Transform takes the point from the model's coordinates to those of the root, so place
        // must be the model's matrix relative to the root.
        void Stream(Vector3 at, ParticleStyle style) =>
            new SceneObject("Stream") { Parent = root, LocalPosition = Vector3.Transform(at, place),
                LocalEulerAngles = new(-90, 0, 0) }.Add<Particles>().Style = style;
    }

    static ParticleStyle Bubbles => new()
    {
        Kind = EffectKind.Halo, Burst = 3, Rate = 2.2f, Life = new(0.9f, 1.5f), Speed = new(0.1f, 0.3f), Spread = 20, Size = new(0.05f, 0.11f),
        Grows = 1.5f,
        Radius = 0.7f, FromDisc = true, Gravity = -0.5f, Color = Color.Hex("#C8FFE0") * 0.7f,
    };

    static ParticleStyle Sand => new()
    {
        Kind = EffectKind.Smoke, Burst = 4, Rate = 7, Life = new(0.5f, 0.8f), Speed = new(0, 0.15f), Size = new(0.05f, 0.09f), Grows = 1.8f,
        Radius = 0.12f, Gravity = 4, Color = Color.Hex("#E8CC98").WithAlpha(0.8f), Cover = 0.8f, LandsOnFloor = true,
    };

    static ParticleStyle Ripples => new()
    {
        Kind = EffectKind.Wave, Burst = 2, Rate = 0.6f, Life = new(2.4f, 3.6f), Speed = default, Size = new(0.5f, 0.7f), Grows = 3, Radius = 0.1f,
        FromDisc = true, Color = Color.Hex("#A4D4EC") * 0.22f,
    };

    /// <summary>
    /// Wind decides the kind of haze. With a wind of 2, narrow streaks move at 1.4 to 2 metres a
    /// second. With 0, large puffs of smoke stay where they appear.
    /// </summary>
    static ParticleStyle Low(Color paint, float wind) => new()
    {
        Kind = wind > 0 ? EffectKind.LightShaft : EffectKind.Smoke, Burst = 12, Rate = 3.5f, Life = new(3, 4.5f), Speed = new(wind * 0.7f, wind),
        Spread = wind > 0 ? 4 : 180,
        Size = wind > 0 ? new(0.15f, 0.32f) : new(0.7f, 1.3f), Grows = 1.4f, Radius = 8, Stretch = 1.6f, Color = paint, Cover = 0.3f,
    };

    static ParticleStyle Rain(Color paint) => new()
    {
        Kind = EffectKind.LightShaft, Burst = 30, Rate = 90, Life = new(0.3f, 0.55f), Speed = new(9, 12), Spread = 2, Size = new(0.012f, 0.02f),
        Grows = 1,
        Radius = 9, FromDisc = true, Stretch = 0.06f, Color = paint,
    };

    public static ParticleStyle Motes(Color paint, Color orPaint) => new()
    {
        Kind = EffectKind.Glow, Burst = 24, Rate = 5, Life = new(4, 7), Speed = new(0.05f, 0.3f), Size = new(0.025f, 0.055f), Grows = 0.6f,
        Radius = 9, Gravity = -0.02f, Color = paint, OrColor = orPaint,
    };

    static ParticleStyle Falling(Mesh thing) => new()
    {
        Mesh = thing, Burst = 16, Rate = 3.5f, Life = new(5, 7), Speed = new(0.2f, 0.7f), Size = new(0.8f, 1.2f), Grows = 1, Radius = 8,
        Gravity = 0.7f, Drag = 0.7f, Spin = 120, LandsOnFloor = true,
    };

    protected override void LateFrame()
    {
        if (Camera.Main is not { } camera) return;
        var (eye, ahead) = (camera.Object.Position, camera.Object.Forward);
        // Follows the view down to AirHeight: from a height of 11.2 with ahead.Y at -0.5, the
        // factor is 10 / 0.5 = 20. If the camera looks level or up, that point would be very far
        // away or behind it, so the air stays where it was.
        if (ahead.Y < -0.1f) Object.Position = eye + ahead * ((eye.Y - AirHeight) / -ahead.Y);
    }
}
