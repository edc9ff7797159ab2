namespace Game;

/// <summary>
/// How long ago something was. A stored moment that is later than now reads as now, and goes on from there: the clock was ahead then, or is
/// behind at present. So the player waits at most the full time, and only once. Nothing is written over: when the clock is right again, all
/// is as it was.
/// </summary>
public static class StoredTime
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Data? data;
    }

    [StoredAs("TIMES_AHEAD")]
    public sealed class Data
    {
        /// <summary>For each moment that was later than now, when that was first seen.</summary>
        public Dictionary<int, int>? readAs;
    }

    /// <summary>By the server's clock; 0 while the time is not known.</summary>
    public static int SecondsSince(int moment) => SecondsSince(moment, Utils.GetTimestamp());

    /// <param name="moment">a stored time; 0 or less is long ago</param>
    /// <param name="now">by the clock that has written it</param>
    public static int SecondsSince(int moment, int now)
    {
        if (now < 1) return 0;
        while (moment > now) moment = ReadAhead(moment, now);
        return now - moment;
    }

    static int ReadAhead(int moment, int now)
    {
        var data = state.Value.data ??= GameStorage.LoadOrNew<Data>();
        var known = data.readAs ??= [];
        if (known.TryGetValue(moment, out var seen)) return seen;
        foreach (var past in known.Keys.Where(past => past <= now).ToList()) known.Remove(past);
        known[moment] = now;
        GameStorage.Save(data);
        return now;
    }
}
