/*
 * Joins a text countdown and a ticking clock in one row. TimesLeft builds both and sets the
 * fields, which Show and OnTimeUp need. The clock runs on its own: the end of the countdown does
 * not stop the hand, only StopClock does.
 */
namespace Game;

/// <summary>The time until something ends, beside a ticking clock.</summary>
public sealed class TimeLeft : Component
{
    public UITextTimer timer = null!;
    public CircleClock clock = null!;

    public event Action OnTimeUp
    {
        add => timer.OnTimerUp += value;
        remove => timer.OnTimerUp -= value;
    }

    /// <summary>
    /// May be called again to restart both. The label changes in the timer's next frame; with 0
    /// seconds, OnTimeUp is raised then too.
    /// </summary>
    public void Show(int seconds)
    {
        timer.InitTimer(seconds);
        clock.PlayClockArrowAnim();
    }

    public void StopClock() => clock.StopClockArrowAnim();
}

public static class TimesLeft
{
    extension(Rect rect)
    {
        /// <param name="size">the size of the numbers</param>
        public TimeLeft TimeLeft(float size = 54)
        {
            var row = rect.Row(gap: size * 0.25f).Padded(size * 0.45f, size * 0.15f);
            row.Ground(Theme.WellTop, Theme.WellFoot, size * 0.75f).Edged(Theme.PanelEdge, 4);
            return row.EndWithTimeLeft(TextLook.Number with { Size = size }, size * 1.15f);
        }

        public TimeLeft EndWithTimeLeft(TextLook numbers, float clockSize)
        {
            var time = rect.Object.Add<TimeLeft>();
            // Added before the label, so it comes first in the row.
            time.clock = CircleClock.AddTo(rect, clockSize);
            time.timer = rect.Label(numbers).Object.Add<UITextTimer>();
            (time.timer.format, time.timer.formattingString) = (TimerFormat.MAJOR_MINOR, "[MJ] [MN]");
            return time;
        }
    }
}
