namespace Game;

/// <summary>Makes an agent's sudden turns look smooth. The agent turns at once, and its figure follows a moment later.</summary>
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
