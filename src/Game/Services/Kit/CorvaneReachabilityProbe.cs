/*
 * Sends one short request to the configured host and keeps the result for isDone and isReachable.
 */
namespace Game;

/// <summary>Tries once, when the kit starts, whether its servers can be reached.</summary>
public static class CorvaneReachabilityProbe
{
    const float TimeOut = 3;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public bool isDone, isReachable;
    }

    public static bool isDone => state.Value.isDone;
    public static bool isReachable => state.Value.isReachable;

    public static async Task Run()
    {
        if (Corvane.config.host is { Length: > 0 } host)
        {
            var reply = await Web.Get($"{host}/runtime", TimeOut);
            // Status 0 means that no reply came. An error status such as 404 still shows that the
            // server can be reached.
            state.Value.isReachable = reply.Status != 0;
            if (!isReachable) Log.Warning($"Corvane: DownloadAvailableDatabaseList NetworkError: {reply.Error}");
        }
        // Set last, so whoever sees isDone finds the final result. An empty host ends here too, as
        // not reachable.
        state.Value.isDone = true;
    }
}
