namespace Game;

/// <summary>
/// The server's time in whole Unix seconds, so that no timer of the game can be moved by the device's clock. It is taken once a run
/// and goes on with real time.
/// </summary>
public static class ServerClock
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public bool isSynchronised;
        public int serverTime;
        public int syncRealtime;
    }

    /// <summary>Whether the server's time is known; asking tries to take it.</summary>
    public static bool IsSynchronised
    {
        get
        {
            if (!state.Value.isSynchronised) Sync();
            return state.Value.isSynchronised;
        }
    }

    /// <summary>The time now, or -1 while it is not known.</summary>
    public static int Get()
    {
        if (!IsSynchronised) return -1;
        return state.Value.serverTime + (int)Time.RealNow - state.Value.syncRealtime;
    }

    public static void Sync()
    {
        var clock = state.Value;
        clock.serverTime = Marrowind.GetServerTime();
        if (clock.serverTime < 1) return;
        clock.isSynchronised = true;
        clock.syncRealtime = (int)Time.RealNow;
    }
}
