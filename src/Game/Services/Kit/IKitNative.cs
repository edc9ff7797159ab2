namespace Game;

/// <summary>The calls from the publisher's kit to the platform.</summary>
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
