namespace Game;

/// <summary>
/// The part of the kit that belongs to the platform. The game waits only for the advertising id; the other methods return nothing.
/// </summary>
public interface IKitNative
{
    /// <summary>Null on platforms without an advertising id.</summary>
    Task<string?>? RequestAdvertisingId();

    void showRateAppPopup();

    void Tell(string method, params ReadOnlySpan<object> arguments);
}

/// <summary>Used on computers. There is no advertising id, and calls are only logged.</summary>
public sealed class NoKitNative : IKitNative
{
    public Task<string?>? RequestAdvertisingId() => null;

    public void showRateAppPopup() => Tell(nameof(showRateAppPopup));

    public void Tell(string method, params ReadOnlySpan<object> arguments) => CorvaneLog.log($"{method} {string.Join(", ", arguments!)}");
}
