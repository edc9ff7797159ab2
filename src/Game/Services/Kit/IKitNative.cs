namespace Game;

/// <summary>
/// The kit's own part of a platform. The game asks it for little, and relies only on the two questions being answered: the rest is
/// told, not waited for.
/// </summary>
public interface IKitNative
{
    /// <summary>None at all where devices have no such id.</summary>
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
