namespace Game;

public sealed class ConstantRotation : Component
{
    /// <summary>Null for the component's own object.</summary>
    public SceneObject? target;

    /// <summary>Degrees a second about each of the object's own axes.</summary>
    public Vector3 rotation;

    /// <summary>Whether the object goes on turning while the game is paused.</summary>
    public bool useUnscaledDelta;

    protected override void Started() => target ??= Object;

    protected override void Frame()
    {
        if (target.Exists()) target.LocalRotation *= Rotations.Euler(rotation * (useUnscaledDelta ? Time.RealDelta : Time.Delta));
    }
}
