/*
 * Builds a round clock face with one hand and turns the hand in an endless tween, which the hand's
 * Rect owns so that stopping can find it.
 */
namespace Game;

/// <summary>A small clock whose hand makes a quarter of a turn every second.</summary>
public sealed class CircleClock : Component
{
    const float Pause = 0.5f, Turn = 0.5f;

    public Rect clockArrow = null!;

    public static CircleClock AddTo(Rect line, float size)
    {
        var face = line.Child("Clock").Sized(size, size).Ground(Theme.Ink, size / 2).Edged(Theme.Better, size * 0.14f);
        var clock = face.Object.Add<CircleClock>();
        clock.clockArrow = face.Rect.Child("Hand").Sized(size, size);
        // The bar spans from 0.05 of the size below the centre to 0.31 above it.
        clock.clockArrow.Child().Sized(size * 0.13f, size * 0.36f).Pin(Align.Center, 0, size * 0.13f).Ground(Color.White, size * 0.065f);
        return clock;
    }

    public void PlayClockArrowAnim()
    {
        StopClockArrowAnim();
        // The turns aim at absolute angles, -90 to -360, so each round must begin at zero.
        var ticking = Tween.Sequence(owner: clockArrow).Call(() => clockArrow.Object.LocalRotation = Quaternion.Identity);
        for (var quarter = 1; quarter <= 4; quarter++)
            ticking.Wait(Pause).Append(clockArrow.Object.TurnLocalTo(new(0, 0, -90 * quarter), Turn).With(Ease.OutBack.Overshoot(2)));
        ticking.Repeat();
    }

    public void StopClockArrowAnim() => Tween.Kill(clockArrow);
}
