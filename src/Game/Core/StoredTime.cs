namespace Game;

/// <summary>
/// Counts the seconds that have passed since a stored time. If the clock was wrong, a stored time can lie in the future.
/// For such a time, the seconds are counted from the first call of <see cref="SecondsSince(int)"/>.
/// </summary>
public static class StoredTime
{
    public const string KEY = "TIMES_AHEAD";

    const int CheckInterval = 600, Day = 86400, Year = 365 * Day;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Data? data;
    }

    [StoredAs(KEY)]
    public sealed class Data
    {
        /// <summary>For each stored time in the future, the time that is used instead.</summary>
        public Dictionary<int, int>? readAs;

        /// <summary>When <see cref="readAs"/> was last checked or changed.</summary>
        public int lastNow;
    }

    /// <summary>The present time, or the latest stored time if that lies in the future.</summary>
    public static int Latest => Math.Max(Utils.GetTimestamp(), state.Value.data?.readAs?.Keys.DefaultIfEmpty().Max() ?? 0);

    public static void Clear() => state.Value.data = null;

    /// <summary>Returns how many seconds ago a stored time was, or 0 while the server's time is unknown.</summary>
    public static int SecondsSince(int moment) => SecondsSince(moment, Utils.GetTimestamp());

    public static int SecondsSince(int moment, int now)
    {
        if (now < 1) return 0;
        var data = state.Value.data ??= GameStorage.LoadOrNew<Data>();
        var known = data.readAs ??= [];
        if (known.Count > 0 && now - data.lastNow is < 0 or > CheckInterval) RemoveOldEntries(data, now);
        while (known.TryGetValue(moment, out var seen) && seen < moment) moment = seen;
        if (moment <= now) return now - moment;
        (known[moment], data.lastNow) = (now, now);
        GameStorage.Save(data);
        return 0;
    }

    /// <summary>
    /// Counts like <see cref="SecondsSince(int)"/>. But if the stored time was less than a day in the future, the count starts again from 0
    /// when that time comes.
    /// </summary>
    public static int LeastSecondsSince(int moment)
    {
        var (since, plain) = (SecondsSince(moment), Utils.GetTimestamp() - moment);
        var wasFarInFuture = since - plain >= Day;
        return plain < 0 || wasFarInFuture ? since : plain;
    }

    /// <summary>Removes the entries in <see cref="Data.readAs"/> that are no longer needed.</summary>
    static void RemoveOldEntries(Data data, int now)
    {
        var leap = now - data.lastNow;
        foreach (var (moment, seen) in data.readAs!.ToList())
        {
            // A clock that was behind leaps forward when it is corrected, and then the stored time is right after all.
            var wasClockBehind = moment > data.lastNow && moment <= now && moment - seen >= Day && leap + CheckInterval >= moment - seen;
            if (wasClockBehind || now - moment > Year) data.readAs!.Remove(moment);
        }
        data.lastNow = now;
        GameStorage.Save(data);
    }
}
