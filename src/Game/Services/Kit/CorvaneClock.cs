namespace Game;

public static class CorvaneClock
{
    /// <summary>Whole seconds since 1970 by the device's clock, to the nearest one.</summary>
    public static int now() => (int)Math.Round((Clock.UtcNow - DateTime.UnixEpoch).TotalSeconds);
}
