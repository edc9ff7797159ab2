namespace Game;

/// <summary>The server's time. The game's timers use it, because players can change the device's clock.</summary>
public static class ServerClock
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        /// <summary>The server's time minus <see cref="Time.RealNow"/>, or null until the server's time is known.</summary>
        public int? beginning;
        public int secondsSlept;
    }

    public static bool IsSynchronised => Get() > 0;

    /// <summary>Returns the server's time in Unix seconds, or -1 until it is known.</summary>
    public static int Get()
    {
        Sync();
        return state.Value.beginning + (int)Time.RealNow ?? -1;
    }

    /// <summary>How many seconds the computer has slept since the game began.</summary>
    public static int SecondsSlept
    {
        get
        {
            Sync();
            return state.Value.secondsSlept;
        }
    }

    public static void Sync()
    {
        var (clock, time) = (state.Value, Marrowind.GetServerTime());
        if (time < 1) return;
        var beginning = time - (int)Time.RealNow;
        var leap = beginning - (clock.beginning ?? beginning);
        // Ignores a leap of one second, because rounding can cause it.
        if (clock.beginning != null && Math.Abs(leap) < 2) return;
        (clock.beginning, clock.secondsSlept) = (beginning, clock.secondsSlept + leap);
    }
}
