namespace Game;

/// <summary>Reports the screens on which the game was slow for more than a few seconds.</summary>
public static class CorvaneScreenFpsSampler
{
    /// <summary><c>Slow</c> is in frames a second, <c>Bearable</c> in seconds.</summary>
    const int Slow = 20, Bearable = 5;

    const float Smoothing = 0.1f;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public float frame, next;
        public string screen = "";
        public int since, slowSeconds;
    }

    public static void Start()
    {
        state.Value.next = Time.RealNow + 1;
        GameProcess.Current.On(FrameStep.End, OnFrame);
    }

    /// <summary>Called when the player comes to another screen.</summary>
    public static void Show(string screen)
    {
        var (last, now) = (state.Value, CorvaneClock.now());
        if (last.screen.Length > 0 && last.slowSeconds > Bearable)
            CorvaneEvents.trackEvent("fps_screen", last.slowSeconds, now - last.since, last.screen);
        last.screen = screen;
        last.since = now;
        last.slowSeconds = 0;
    }

    static void OnFrame()
    {
        var seen = state.Value;
        seen.frame += (Time.RealDelta - seen.frame) * Smoothing;
        if (Time.RealNow < seen.next) return;
        seen.next = Time.RealNow + 1;
        if (MathF.Round(1 / seen.frame) <= Slow) seen.slowSeconds++;
    }
}
