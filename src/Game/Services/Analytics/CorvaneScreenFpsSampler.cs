namespace Game;

/// <summary>Reports the screens on which the game was slow for more than a few seconds.</summary>
public static class CorvaneScreenFpsSampler
{
    const int SlowFps = 20, BearableSeconds = 5;
    const float Smoothing = 0.1f;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public float averageFrame, nextCheck;
        public string screen = "";
        public int since, slowSeconds;
    }

    public static void Start()
    {
        state.Value.nextCheck = Time.RealNow + 1;
        GameProcess.Current.On(FrameStep.End, OnFrame);
    }

    /// <summary>Called when the player comes to a screen. Reports the previous screen if the game was slow there.</summary>
    public static void Show(string screen)
    {
        var (last, now) = (state.Value, CorvaneClock.now());
        if (last.screen.Length > 0 && last.slowSeconds > BearableSeconds)
            CorvaneEvents.trackEvent("fps_screen", last.slowSeconds, now - last.since, last.screen);
        last.screen = screen;
        last.since = now;
        last.slowSeconds = 0;
    }

    static void OnFrame()
    {
        var seen = state.Value;
        seen.averageFrame += (Time.RealDelta - seen.averageFrame) * Smoothing;
        if (Time.RealNow < seen.nextCheck) return;
        seen.nextCheck = Time.RealNow + 1;
        if (MathF.Round(1 / seen.averageFrame) <= SlowFps) seen.slowSeconds++;
    }
}
