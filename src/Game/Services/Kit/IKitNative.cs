namespace Game;

/// <summary>
/// The kit's own part of a platform. The game needs only the answers to its two questions. The other methods report something and return nothing.
/// </summary>
public interface IKitNative
{
    /// <summary>Null on platforms without such an id.</summary>
    Task<string?>? RequestAdvertisingId();

    /// <summary>Asks the player for a rating, as the platform's shop does it.</summary>
    void showRateAppPopup();

    /// <summary>Any other thing that the kit lets its platform know.</summary>
    void Tell(string method, params ReadOnlySpan<object> arguments);
}

/// <summary>A desk has no such part: there is no advertising id, and what is told stands in the kit's log.</summary>
public sealed class NoKitNative : IKitNative
{
    public Task<string?>? RequestAdvertisingId() => null;

    public void showRateAppPopup() => Tell(nameof(showRateAppPopup));

    public void Tell(string method, params ReadOnlySpan<object> arguments) => CorvaneLog.log($"{method} {string.Join(", ", arguments!)}");
}
