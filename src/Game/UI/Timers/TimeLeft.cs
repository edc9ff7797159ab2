namespace Game;

/// <summary>How long something is still there, beside a clock that ticks.</summary>
public sealed class TimeLeft : Component
{
    public UITextTimer timer = null!;
    public CircleClock clock = null!;

    public event Action OnTimeUp
    {
        add => timer.OnTimerUp += value;
        remove => timer.OnTimerUp -= value;
    }

    public void Show(int seconds)
    {
        timer.InitTimer(seconds);
        clock.PlayClockArrowAnim();
    }
}

public static class TimesLeft
{
    extension(Rect rect)
    {
        /// <param name="size">of the numbers</param>
        public TimeLeft TimeLeft(float size = 54)
        {
            var time = rect.Row(gap: size * 0.25f).Padded(size * 0.45f, size * 0.15f).Object.Add<TimeLeft>();
            var face = time.Object.Add<Image>();
            (face.Color, face.Foot, face.Corner, face.TakesPointer) = (Theme.WellTop, Theme.WellFoot, size * 0.75f, false);
            (face.Edge, face.EdgeWidth) = (Theme.PanelEdge, 4);
            time.clock = CircleClock.AddTo(time.Rect, size * 1.15f);
            time.timer = time.Rect.Label(TextLook.Number with { Size = size }).Object.Add<UITextTimer>();
            (time.timer.format, time.timer.formattingString) = (TimerFormat.MAJOR_MINOR, "[MJ] [MN]");
            return time;
        }
    }
}
