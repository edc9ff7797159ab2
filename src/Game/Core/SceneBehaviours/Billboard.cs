namespace Game;

/// <summary>Always turns its forward to where the main camera stands.</summary>
public sealed class Billboard : Component
{
    Camera? camera;
    Vector3 up = Vector3.UnitY;

    /// <summary>Sets which way it stands upright.</summary>
    public void SetReference(Vector3 reference) => up = reference;

    protected override void Started() => camera = Camera.Main;

    protected override void LateFrame()
    {
        if (!camera.Exists()) return;
        var way = camera.Object.Position - Object.Position;
        if (way.LengthSquared() > 1e-8f) Object.Rotation = Rotations.Look(way, up);
    }
}
