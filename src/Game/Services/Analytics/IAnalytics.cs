namespace Game;

/// <summary>
/// An event: its source, its name, and the player's state. The meaning of the numbers and texts depends on the event.
/// </summary>
public readonly record struct KitEvent(
    string AppKey, string? AdvertisingId, string DeviceId, string OperatingSystem, string DeviceModel, string AppVersion, int Segment,
    string Name, int Value1, int Value2, string Extra, int Value3, int Value4, string Tag1, string Tag2,
    int Level, int SoftCurrency, int HardCurrency);

/// <summary>A service that receives the game's events. Its methods must not block or throw.</summary>
public interface IAnalytics
{
    void init(string appKey, string kitVersion, string configVersion, int trackWaterfall);
    void trackFull(in KitEvent happened);
}

/// <summary>Stands in for an analytics service: keeps the newest events, for tests and testers. Nothing leaves this machine.</summary>
public sealed class KeptAnalytics : IAnalytics
{
    const int Most = 500;

    readonly Queue<KitEvent> events = new();

    /// <summary>Oldest first.</summary>
    public IReadOnlyCollection<KitEvent> Events => events;

    public string ConfigVersion { get; private set; } = "";

    public void init(string appKey, string kitVersion, string configVersion, int trackWaterfall) => ConfigVersion = configVersion;

    public void trackFull(in KitEvent happened) => events.Keep(happened, Most);
}
