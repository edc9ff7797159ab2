namespace Game;

/// <summary>
/// The part of the kit that belongs to the platform. The game waits only for the advertising id; the other methods return nothing.
/// </summary>
public interface IKitNative
{
    /// <summary>The advertising id; null on platforms without one.</summary>
    Task<string?>? RequestAdvertisingId();

    /// <summary>Lets the platform ask the player to rate the game.</summary>
    void showRateAppPopup();

    /// <summary>Reports anything else to the platform.</summary>
    void Tell(string method, params ReadOnlySpan<object> arguments);
}

/// <summary>Used on computers, whose system has nothing for the kit: there is no advertising id, and reports only go to the kit's log.</summary>
public sealed class NoKitNative : IKitNative
{
    public Task<string?>? RequestAdvertisingId() => null;

    public void showRateAppPopup() => Tell(nameof(showRateAppPopup));

    public void Tell(string method, params ReadOnlySpan<object> arguments) => CorvaneLog.log($"{method} {string.Join(", ", arguments!)}");
}
