namespace Game;

// Times are whole seconds since 1970 in UTC; -1 while the server's time is not known. A reset at 0 or before has never been.
public static partial class Utils
{
    /// <summary>The server's time.</summary>
    public static int GetTimestamp() => ServerClock.Get();

    /// <summary>The device's clock, which a player may set.</summary>
    public static int GetTimestampOffline() => (int)Clock.UnixSeconds;

    /// <summary>The server's time; the device's while that is not known.</summary>
    public static int GetLikelyTimestamp() => ServerClock.IsSynchronised ? GetTimestamp() : GetTimestampOffline();

    public static DateTime TimestampToDateTime(int timestamp) => DateTime.UnixEpoch.AddSeconds(timestamp);

    /// <summary>Whether a reset is due. Resets keep to their grid, however late it is asked for.</summary>
    /// <param name="timestamp">The last reset; moved to the latest point of the grid when one is due.</param>
    /// <param name="interval">Seconds between two resets.</param>
    /// <param name="currentTime">The server's time when it is 0 or less.</param>
    /// <param name="force">Resets now, without moving the grid.</param>
    public static bool TestResetTimestampSequential(ref int timestamp, int interval, int currentTime = -1, bool force = false)
    {
        if (currentTime <= 0) currentTime = GetTimestamp();
        if (timestamp <= 0)
        {
            timestamp = currentTime;
            return true;
        }
        var elapsed = StoredTime.SecondsSince(timestamp, currentTime);
        if (elapsed < interval && !force) return false;
        timestamp = currentTime - elapsed % interval;
        return true;
    }

    /// <summary>Whether a reset is due. The next interval starts with this moment.</summary>
    public static bool TestResetTimestampInstant(ref int timestamp, int interval, int currentTime = -1)
    {
        if (currentTime <= 0) currentTime = GetTimestamp();
        if (StoredTime.SecondsSince(timestamp, currentTime) < interval) return false;
        timestamp = currentTime;
        return true;
    }

    /// <summary>Whether the next multiple of the interval lies inside the step.</summary>
    public static bool IntervalTimeStep(float timeLast, float delta, float interval)
    {
        var place = timeLast - MathF.Floor(timeLast / interval) * interval;
        return place < interval && place + delta > interval;
    }
}
