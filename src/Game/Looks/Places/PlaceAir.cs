namespace Game;

/// <summary>
/// What hangs in the air of a place: motes in its light, and its <c>Drift</c>, the leaves, blossom or paper that come down there.
/// They are only made where the camera looks.
/// </summary>
public sealed class PlaceAir : Component
{
    public static SceneObject Build(PlaceLook look)
    {
        var air = new SceneObject("Air");
        air.Add<PlaceAir>();
        air.Add<Particles>().Style = Motes(look.signal * 0.55f, look.sun * 0.5f);
        var drift = $"{look.world}.Drift";
        if (GameModels.All.Has(drift))
            new SceneObject("Drift") { Parent = air, LocalPosition = new(0, 2.5f, 0) }.Add<Particles>().Style = Falling(GameModels.Get(drift).Mesh);
        return air;
    }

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
        if (ahead.Y < -0.1f) Object.Position = eye + ahead * ((eye.Y - 1.2f) / -ahead.Y);
    }
}
