namespace Game;

// Times are whole seconds since 1970 in UTC, or -1 while the server's time is unknown.
public static partial class Utils
{
    /// <summary>The server's time.</summary>
    public static int GetTimestamp() => ServerClock.Get();

    /// <summary>The device's clock, which a player may set.</summary>
    public static int GetTimestampOffline() => (int)Clock.UnixSeconds;

    /// <summary>The server's time, or the device's clock while the server's time is unknown.</summary>
    public static int GetLikelyTimestamp() => ServerClock.IsSynchronised ? GetTimestamp() : GetTimestampOffline();

    public static DateTime TimestampToDateTime(int timestamp) => DateTime.UnixEpoch.AddSeconds(timestamp);

    /// <summary>Whether it is time to reset something, such as the daily offers. A late reset does not delay the next one.</summary>
    /// <param name="timestamp">The time of the last reset; 0 or less if there was none yet. It changes if a reset is due.</param>
    /// <param name="interval">Seconds between two resets.</param>
    /// <param name="currentTime">The present time; 0 or less stands for the server's time.</param>
    /// <param name="force">Returns true even if no reset is due.</param>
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

    /// <summary>Whether a reset is due. If it is, the next interval starts now.</summary>
    public static bool TestResetTimestampInstant(ref int timestamp, int interval, int currentTime = -1)
    {
        if (currentTime <= 0) currentTime = GetTimestamp();
        if (StoredTime.SecondsSince(timestamp, currentTime) < interval) return false;
        timestamp = currentTime;
        return true;
    }

    /// <summary>Whether a multiple of the interval lies between timeLast and timeLast + delta.</summary>
    public static bool IntervalTimeStep(float timeLast, float delta, float interval)
    {
        var place = timeLast - MathF.Floor(timeLast / interval) * interval;
        return place < interval && place + delta > interval;
    }
}
