/*
 * Spin fixes the start, end and duration, then Frame moves the angle along the ease until progress
 * reaches 1 and raises OnSpinFinished.
 */
namespace Game;

/// <summary>Spins its object several times and stops it at <see cref="targetDegrees"/>.</summary>
public sealed class WheelSpinner : Component
{
    public float targetDegrees;

    /// <summary>A spin takes a random time between X and Y, in seconds.</summary>
    public Vector2 spinTime = new(3, 4);
    public int wheelRotations = 5;
    public Ease ease = Ease.OutSine;

    float spinDuration;
    float spinProgress;
    float startAngle;
    float endAngle;
    bool spinning, hastens;
    int startFrame;

    public event Action? OnSpinFinished;

    public void Spin()
    {
        startAngle = (Object.LocalEulerAngles.Z + 360) % 360;
        // With target 90 and 5 rotations the end is -1710; from 270 the wheel turns 1980 degrees
        // clockwise, five and a half turns.
        endAngle = targetDegrees - 360 * wheelRotations;
        spinDuration = RandomSource.Range(spinTime.X, spinTime.Y);
        spinProgress = 0;
        spinning = true;
        hastens = false;
        startFrame = Time.FrameCount;
    }

    protected override void Frame()
    {
        if (!spinning) return;
        // Once asked for, haste lasts until the next Spin.
        hastens |= Haste.IsAsked(startFrame);
        spinProgress = Math.Min(spinProgress + Time.Delta / spinDuration * (hastens ? Haste.Speed : 1), 1);
        // Cleared before the event, so a handler can call Spin again.
        spinning = spinProgress < 1;
        Object.LocalEulerAngles = new(0, 0, startAngle + (endAngle - startAngle) * ease.Evaluate(spinProgress, spinDuration));
        if (!spinning) OnSpinFinished?.Invoke();
    }
}
