namespace Game;

/// <summary>Lets a figure follow the sudden turns of its fighter smoothly.</summary>
public sealed class SoftTurn : Component
{
    public float sharpness = 35;

    Quaternion shown;

    protected override void Enabled() => shown = Object.Parent!.Rotation;

    protected override void LateFrame()
    {
        shown = Quaternion.Slerp(shown, Object.Parent!.Rotation, 1 - MathF.Exp(-sharpness * Time.Delta));
        Object.Rotation = shown;
    }
}
