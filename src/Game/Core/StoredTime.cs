namespace Game;

/// <summary>
/// Tells how many seconds have passed since a stored time. If the clock was wrong, a stored time can lie in the future.
/// Then the first call returns 0, and the seconds count from that call. So the player never waits longer than the full time.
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
        /// <summary>For each stored time that lay in the future, the time when the game first saw it.</summary>
        public Dictionary<int, int>? readAs;

        /// <summary>The clock's time when <see cref="readAs"/> was last brought up to date.</summary>
        public int lastNow;
    }

    /// <summary>The latest known time: now, or a stored time in the future.</summary>
    public static int Latest => Math.Max(Utils.GetTimestamp(), state.Value.data?.readAs?.Keys.DefaultIfEmpty().Max() ?? 0);

    public static void Clear() => state.Value.data = null;

    /// <summary>0 while the server's time is unknown.</summary>
    public static int SecondsSince(int moment) => SecondsSince(moment, Utils.GetTimestamp());

    /// <param name="moment">a stored time; 0 or less is long ago</param>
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

    /// <summary>For purchases and daily gifts, because <see cref="SecondsSince(int)"/> can return up to a day too much.</summary>
    public static int LeastSecondsSince(int moment)
    {
        var (since, plain) = (SecondsSince(moment), Utils.GetTimestamp() - moment);
        return plain >= 0 && since - plain < Day ? plain : since;
    }

    /// <summary>Removes an entry after a year, or when a leap of a day or more shows that the clock was behind.</summary>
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
