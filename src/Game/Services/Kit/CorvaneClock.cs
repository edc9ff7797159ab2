namespace Game;

public static class CorvaneClock
{
    /// <summary>The seconds since 1970 by the device's clock.</summary>
    public static int now() => (int)Math.Round((Clock.UtcNow - DateTime.UnixEpoch).TotalSeconds);
}
