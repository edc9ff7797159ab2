namespace Game;

/// <summary>Regularly reports the frame rate and the available memory.</summary>
public static class CorvaneFpsSampler
{
    const float ReportSeconds = 20;
    const int ReportsPerMemoryReport = 3;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public int frames, reports;
        public float since, next;
    }

    public static void Start()
    {
        (state.Value.since, state.Value.next) = (Time.Now, Time.RealNow + ReportSeconds);
        GameProcess.Current.On(FrameStep.End, OnFrame);
    }

    static void OnFrame()
    {
        var counted = state.Value;
        // Game time stands still during a pause, so the frames of a pause are not counted.
        if (Time.Delta > 0) counted.frames++;
        if (Time.RealNow < counted.next) return;
        counted.next = Time.RealNow + ReportSeconds;
        var seconds = Time.Now - counted.since;
        if (seconds > 1)
        {
            CorvaneEvents.trackEvent("fps", (int)(counted.frames / seconds));
            (counted.frames, counted.since) = (0, Time.Now);
        }
        if (++counted.reports % ReportsPerMemoryReport == 0) CorvaneEvents.trackAvailableMemory();
    }
}
