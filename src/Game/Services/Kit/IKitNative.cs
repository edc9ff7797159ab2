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

/// <summary>Used on computers, whose system has nothing for the kit: there is no advertising id, and reports only go to the kit's log.</summary>
public sealed class NoKitNative : IKitNative
{
    public Task<string?>? RequestAdvertisingId() => null;

    public void showRateAppPopup() => Tell(nameof(showRateAppPopup));

    public void Tell(string method, params ReadOnlySpan<object> arguments) => CorvaneLog.log($"{method} {string.Join(", ", arguments!)}");
}
