namespace Game;

/// <summary>
/// The server's time in whole Unix seconds. The game's timers use it, because the player can change the device's clock. After an answer of
/// the server, the game counts the seconds itself. After the computer has slept, the game asks the server again.
/// </summary>
public static class ServerClock
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        /// <summary>The server's time at the first frame; null while it is not known.</summary>
        public int? beginning;
        public int secondsSlept;
    }

    /// <summary>Reading this asks the server if necessary.</summary>
    public static bool IsSynchronised => Get() > 0;

    /// <summary>-1 while the time is unknown.</summary>
    public static int Get()
    {
        Sync();
        return state.Value.beginning + (int)Time.RealNow ?? -1;
    }

    /// <summary>How many seconds the game has stood still since it began, for example because the computer slept.</summary>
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
        // Rounding can change the beginning by one second.
        if (clock.beginning != null && Math.Abs(leap) < 2) return;
        (clock.beginning, clock.secondsSlept) = (beginning, clock.secondsSlept + leap);
    }
}
