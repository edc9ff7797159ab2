namespace Game;

// Timestamps are Unix seconds.
public static partial class Utils
{
    /// <summary>The server's time; -1 while it is unknown.</summary>
    public static int GetTimestamp() => ServerClock.Get();

    /// <summary>The device's clock, which a player may set.</summary>
    public static int GetTimestampOffline() => (int)Clock.UnixSeconds;

    public static int GetLikelyTimestamp() => ServerClock.IsSynchronised ? GetTimestamp() : GetTimestampOffline();

    public static DateTime TimestampToDateTime(int timestamp) => DateTime.UnixEpoch.AddSeconds(timestamp);

    /// <summary>Returns true if a reset is due, such as that of the daily offers. A late reset does not delay the next one.</summary>
    /// <param name="timestamp">the time when the last reset was due; updated when the method returns true</param>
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

    /// <summary>Returns true if a reset is due. The next reset is then due one full interval from now, even if this reset is late.</summary>
    public static bool TestResetTimestampInstant(ref int timestamp, int interval, int currentTime = -1)
    {
        if (currentTime <= 0) currentTime = GetTimestamp();
        if (StoredTime.SecondsSince(timestamp, currentTime) < interval) return false;
        timestamp = currentTime;
        return true;
    }

    /// <summary>Whether a new interval begins between timeLast and timeLast + delta. The first interval begins at 0.</summary>
    public static bool IntervalTimeStep(float timeLast, float delta, float interval)
    {
        var place = timeLast - MathF.Floor(timeLast / interval) * interval;
        return place < interval && place + delta > interval;
    }
}
