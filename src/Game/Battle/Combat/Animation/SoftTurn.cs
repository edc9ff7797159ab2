namespace Game;

/// <summary>Turns a figure within a moment where its fighter turns at once.</summary>
public sealed class SoftTurn : Component
{
    /// <summary>How fast it follows: the larger, the sooner.</summary>
    public float sharpness = 35;

    Quaternion shown;

    protected override void Enabled() => shown = Object.Parent!.Rotation;

    protected override void LateFrame()
    {
        shown = Quaternion.Slerp(shown, Object.Parent!.Rotation, 1 - MathF.Exp(-sharpness * Time.Delta));
        Object.Rotation = shown;
    }
}
