namespace Game;

/// <summary>Reports every 20 seconds how many frames a second the player has seen.</summary>
public static class CorvaneFpsSampler
{
    const float Every = 20;

    /// <summary>The available memory is reported at every third interval.</summary>
    const int MemoryEvery = 3;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public int frames, ticks;
        public float since, next;
    }

    public static void Start()
    {
        (state.Value.since, state.Value.next) = (Time.Now, Time.RealNow + Every);
        GameProcess.Current.On(FrameStep.End, OnFrame);
    }

    static void OnFrame()
    {
        var counted = state.Value;
        counted.frames++;
        if (Time.RealNow < counted.next) return;
        counted.next = Time.RealNow + Every;
        var seconds = Time.Now - counted.since;
        // If the game's time has hardly advanced, the count goes on until the next report.
        if (seconds > 1)
        {
            CorvaneEvents.trackEvent("fps", (int)(counted.frames / seconds));
            (counted.frames, counted.since) = (0, Time.Now);
        }
        if (++counted.ticks % MemoryEvery == 0) CorvaneEvents.trackAvailableMemory();
    }
}
