namespace Game;

/// <summary>The hand of a clock that ticks a quarter further every second.</summary>
public sealed class CircleClock : Component
{
    const float Pause = 0.5f, Turn = 0.5f;

    public Rect clockArrow = null!;

    public void PlayClockArrowAnim()
    {
        StopClockArrowAnim();
        var ticking = Tween.Sequence(owner: clockArrow).Call(() => clockArrow.Object.LocalRotation = Quaternion.Identity);
        for (var quarter = 1; quarter <= 4; quarter++)
            ticking.Wait(Pause).Append(clockArrow.Object.TurnLocalTo(new(0, 0, -90 * quarter), Turn).With(Ease.OutBack.Overshoot(2)));
        ticking.Repeat();
    }

    /// <summary>The hand stays where it is.</summary>
    public void StopClockArrowAnim() => Tween.Kill(clockArrow);
}
