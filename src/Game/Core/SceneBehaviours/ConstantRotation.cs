/*
 * Turns the target, or its own object if none is set, a little further in each frame.
 */
namespace Game;

public sealed class ConstantRotation : Component
{
    public SceneObject? target;

    /// <summary>Degrees a second about each axis.</summary>
    public Vector3 rotation;

    public bool useUnscaledDelta;

    protected override void Started() => target ??= Object;

    protected override void Frame()
    {
        // Scaling by the frame's length keeps the pace even: 90 degrees a second over 0.02 seconds
        // gives 1.8 degrees.
        if (target.Exists()) target.LocalRotation *= Rotations.Euler(rotation * (useUnscaledDelta ? Time.RealDelta : Time.Delta));
    }
}
