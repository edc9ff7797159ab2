namespace Game;

/// <summary>Swells and shrinks along a curve, over and over.</summary>
public sealed class ConstantScale : Component
{
    /// <summary>The object itself when none is set.</summary>
    public SceneObject? target;

    /// <summary>Goes on while the game stands.</summary>
    public bool useUnscaledDelta;

    /// <summary>The size from 0 to 1 of each round.</summary>
    public Curve curve = new(new(0, 1), new(1, 1));

    /// <summary>Rounds a second.</summary>
    public float speedMultiplier = 1;

    float phase;

    protected override void Started() => target ??= Object;

    protected override void Frame()
    {
        phase += (useUnscaledDelta ? Time.RealDelta : Time.Delta) * speedMultiplier;
        if (phase > 1) phase -= MathF.Floor(phase);
        if (target.Exists()) target.LocalScale = new(curve.At(phase));
    }
}
