namespace Game;

/// <summary>
/// An analytics event, with the device that it comes from and the player's state.
/// The event's name tells what <c>Value1</c> or <c>Extra</c> means.
/// </summary>
public readonly record struct KitEvent(
    string AppKey, string? AdvertisingId, string DeviceId, string OperatingSystem, string DeviceModel, string AppVersion, int Segment,
    string Name, int Value1, int Value2, string Extra, int Value3, int Value4, string Tag1, string Tag2,
    int Level, int SoftCurrency, int HardCurrency);

/// <summary>Receives the game's analytics events. Its methods must not block or throw.</summary>
public interface IAnalytics
{
    void init(string appKey, string kitVersion, string configVersion, int trackWaterfall);
    void trackFull(in KitEvent happened);
}

/// <summary>Sends nothing, but keeps the newest events for tests and testers.</summary>
public sealed class KeptAnalytics : IAnalytics
{
    const int Most = 500;

    readonly Queue<KitEvent> events = new();

    /// <summary>The newest events, in the order in which they happened.</summary>
    public IReadOnlyCollection<KitEvent> Events => events;

    public void init(string appKey, string kitVersion, string configVersion, int trackWaterfall) { }

    public void trackFull(in KitEvent happened) => events.Keep(happened, Most);
}
