namespace Game;

/// <summary>Motes that hang in the light of a place. They are only made where the camera looks.</summary>
public sealed class PlaceAir : Component
{
    public static SceneObject Build(PlaceLook look)
    {
        var air = new SceneObject("Air");
        air.Add<PlaceAir>();
        air.Add<Particles>().Style = Motes(look.signal * 0.55f, look.sun * 0.5f);
        return air;
    }

    public static ParticleStyle Motes(Color paint, Color orPaint) => new()
    {
        Kind = EffectKind.Glow, Burst = 24, Rate = 5, Life = new(4, 7), Speed = new(0.05f, 0.3f), Size = new(0.025f, 0.055f), Grows = 0.6f,
        Radius = 9, Gravity = -0.02f, Color = paint, OrColor = orPaint,
    };

    protected override void LateFrame()
    {
        if (Camera.Main is not { } camera) return;
        var (eye, ahead) = (camera.Object.Position, camera.Object.Forward);
        if (ahead.Y < -0.1f) Object.Position = eye + ahead * ((eye.Y - 1.2f) / -ahead.Y);
    }
}
