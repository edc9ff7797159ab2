namespace Game;

/// <summary>
/// The part of the kit that belongs to the platform. The game waits only for the advertising id; the other methods return nothing.
/// </summary>
public interface IKitNative
{
    /// <summary>Null on platforms without such an id.</summary>
    Task<string?>? RequestAdvertisingId();

    /// <summary>Asks the player for a rating, as the platform's shop does it.</summary>
    void showRateAppPopup();

    /// <summary>Reports anything else to the platform.</summary>
    void Tell(string method, params ReadOnlySpan<object> arguments);
}

/// <summary>Used on computers, which have no such part: there is no advertising id, and reports only go to the kit's log.</summary>
public sealed class NoKitNative : IKitNative
{
    public Task<string?>? RequestAdvertisingId() => null;

    public void showRateAppPopup() => Tell(nameof(showRateAppPopup));

    public void Tell(string method, params ReadOnlySpan<object> arguments) => CorvaneLog.log($"{method} {string.Join(", ", arguments!)}");
}
