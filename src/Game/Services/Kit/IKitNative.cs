namespace Game;

/// <summary>The publisher's kit, <see cref="Corvane"/>, uses this interface to call functions of the phone or computer.</summary>
public interface IKitNative
{
    /// <summary>Asks the platform for the device's advertising id. Returns null instead of a task if the platform has no such ids.</summary>
    Task<string?>? RequestAdvertisingId();

    void showRateAppPopup();

    void Tell(string method, params ReadOnlySpan<object> arguments);
}

/// <summary>Used on computers. There is no advertising id, and <see cref="Tell"/> only writes to the log.</summary>
public sealed class NoKitNative : IKitNative
{
    public Task<string?>? RequestAdvertisingId() => null;

    public void showRateAppPopup() => Tell(nameof(showRateAppPopup));

    public void Tell(string method, params ReadOnlySpan<object> arguments) => CorvaneLog.log($"{method} {string.Join(", ", arguments!)}");
}
