namespace Game;

/// <summary>Turns an object without end.</summary>
public sealed class ConstantRotation : Component
{
    /// <summary>The object that turns; null for the component's own.</summary>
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
