namespace Engine;

/// <summary>The device's clock. After a test has set the time, only the game's frames move it forward.</summary>
public static class Clock
{
    public static DateTime UtcNow => GameProcess.Current.Clock.UtcNow;

    public static long UnixSeconds => (long)Math.Floor((UtcNow - DateTime.UnixEpoch).TotalSeconds);

    public static void Set(DateTime utc) => GameProcess.Current.Clock.Set(utc);
}

sealed class ProcessClock
{
    DateTime? set;

    public ProcessClock(DateTime? startsAt) => set = startsAt?.ToUniversalTime();

#pragma warning disable RS0030 // the one place that asks the system
    public DateTime UtcNow => set ?? DateTime.UtcNow;
#pragma warning restore RS0030

    public void Set(DateTime utc) => set = utc;

    public void Advance(float realSeconds) => set = set?.AddSeconds(realSeconds);
}
