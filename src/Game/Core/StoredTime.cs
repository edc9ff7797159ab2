namespace Game;

/// <summary>
/// How long ago something was. A stored moment that is later than now reads as now, and goes on from there: the clock was ahead then, or is
/// behind at present. So the player waits at most the full time, and only once. No record is changed: when a clock that was behind is right
/// again, all is as it was.
/// </summary>
public static class StoredTime
{
    public const string KEY = "TIMES_AHEAD";

    const int Step = 600, Day = 86400, Year = 365 * Day;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Data? data;
    }

    [StoredAs(KEY)]
    public sealed class Data
    {
        /// <summary>For each moment that was later than now, when that was first seen.</summary>
        public Dictionary<int, int>? readAs;

        /// <summary>The latest answer of the clock, some minutes old at most.</summary>
        public int lastNow;
    }

    /// <summary>The latest moment that any record is known to hold: while the clock is behind, nothing that happens now was before it.</summary>
    public static int Latest => Math.Max(Utils.GetTimestamp(), state.Value.data?.readAs?.Keys.DefaultIfEmpty().Max() ?? 0);

    /// <summary>The next question reads the record again.</summary>
    public static void Clear() => state.Value.data = null;

    /// <summary>By the server's clock; 0 while the time is not known.</summary>
    public static int SecondsSince(int moment) => SecondsSince(moment, Utils.GetTimestamp());

    /// <param name="moment">a stored time; 0 or less is long ago</param>
    /// <param name="now">the server's time</param>
    public static int SecondsSince(int moment, int now)
    {
        if (now < 1) return 0;
        var data = state.Value.data ??= GameStorage.LoadOrNew<Data>();
        var known = data.readAs ??= [];
        if (known.Count > 0 && now - data.lastNow is < 0 or > Step) GoOn(data, now);
        while (known.TryGetValue(moment, out var seen) && seen < moment) moment = seen;
        if (moment <= now) return now - moment;
        (known[moment], data.lastNow) = (now, now);
        GameStorage.Save(data);
        return 0;
    }

    /// <summary>
    /// For what was paid for, and what comes once a day. Where the clock was wrong by less than a day, a night without the game hides which
    /// of two times is true: <see cref="SecondsSince(int)"/> lets no player wait longer than that, and this takes the later one.
    /// </summary>
    public static int LeastSecondsSince(int moment)
    {
        var (since, plain) = (SecondsSince(moment), Utils.GetTimestamp() - moment);
        return plain >= 0 && since - plain < Day ? plain : since;
    }

    /// <summary>
    /// The clock reaches moments that lay ahead. If it has come there day by day, they were wrong and stay what they were read as. If it
    /// has leapt as far as they lay ahead, and that is more than a night, it was behind until now, and they are true.
    /// </summary>
    static void GoOn(Data data, int now)
    {
        var leap = now - data.lastNow;
        foreach (var (moment, seen) in data.readAs!.ToList())
            if (moment > data.lastNow && moment <= now && moment - seen >= Day && leap + Step >= moment - seen || now - moment > Year)
                data.readAs!.Remove(moment);
        data.lastNow = now;
        GameStorage.Save(data);
    }
}
