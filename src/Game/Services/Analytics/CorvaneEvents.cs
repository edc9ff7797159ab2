/*
 * Builds complete events and hands them to the current Service. trackEvent checks that the device
 * is known, then Send adds the ids, level and balances. The balances live in memory, are read from
 * the store on first use, and are written back after an event that is sent outside a stage. The
 * currency methods change the balance in memory before they report it, so the event already
 * carries the new one.
 */
using System.Runtime.InteropServices;

namespace Game;

/// <summary>
/// Sends events to the analytics service, and adds the app, the device and the player's level and money to each.
/// Until the publisher's kit knows the device, most events are dropped.
/// </summary>
public static partial class CorvaneEvents
{
    /// <summary>
    /// These keys name values saved on the device. Under another key, a player's saved level and
    /// balances would no longer be found.
    /// </summary>
    const string LevelKey = "CORVANE_ANALYTIC_LEVEL", SoftKey = "CORVANE_ANALYTIC_SCURRENCY", HardKey = "CORVANE_ANALYTIC_HCURRENCY";
    const string StartCountKey = "CORVANE_ANALYTIC_START_COUNT";

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        /// <summary>
        /// Until another service is set, events stay in memory and are sent nowhere.
        /// </summary>
        public IAnalytics service = new KeptAnalytics();
        /// <summary>
        /// Null means not read from the store yet, which differs from a balance of 0.
        /// </summary>
        public int? soft, hard;
    }

    public static IAnalytics Service
    {
        get => state.Value.service;
        // Set this before init is called, because init reaches only the service that is held at
        // that moment.
        set => state.Value.service = value;
    }

    /// <summary>The newest events, in the order in which they happened. Empty if the service does not keep events.</summary>
    public static IReadOnlyCollection<KitEvent> Events => (Service as KeptAnalytics)?.Events ?? [];

    static KeyValueStore Store => GameProcess.Current.Store;
    static bool IsOpen => RuntimeInfoManager.initialized;

    public static void init(string appKey, string kitVersion, string configVersion, int trackWaterfall)
    {
        // The first start gives 1. The events for the loaded app and the loaded kit report this
        // count, so init must run before them to include the current start.
        Store.Set(StartCountKey, Store.GetInt(StartCountKey) + 1);
        Service.init(appKey, kitVersion, configVersion, trackWaterfall);
    }

    public static void trackEvent(string name, int value1 = 0, int value2 = 0, string extra = "", int value3 = 0, int value4 = 0,
        string tag1 = "", string tag2 = "")
    {
        var info = RuntimeInfoManager.info;
        // An event that comes too early is dropped, not queued.
        if (IsOpen) Send(info.operatingSystem, info.deviceModel, info.appVersion, name, value1, value2, extra, value3, value4, tag1, tag2);
    }

    /// <summary>Sends an event even if the publisher's kit does not know the device yet.</summary>
    public static void trackEventWithoutInit(string name, string extra) =>
        Send(RuntimeInformation.OSDescription, RuntimeInformation.OSArchitecture.ToString(), Application.Version, name, 0, 0, extra, 0, 0, "", "");

    /// <summary>
    /// The system, model and version are parameters because trackEventWithoutInit takes them from
    /// the runtime instead of from the publisher's kit. The other device data come from
    /// RuntimeInfoManager in both cases.
    /// </summary>
    static void Send(string system, string model, string version,
        string name, int value1, int value2, string extra, int value3, int value4, string tag1, string tag2)
    {
        var info = RuntimeInfoManager.info;
        Service.trackFull(new(Corvane.config.appKey, info.advertisingId, info.deviceId, system, model, version, Corvane.remoteConfig.runtime.segment,
            name, value1, value2, extra, value3, value4, tag1, tag2, getLevel(), getSoftCurrency(), getHardCurrency()));
        // During a stage, the balances include its loot, which must not be saved before the stage ends.
        if (!GameStorage.IsStagePlayed) SaveBalances();
    }

    // The player's state

    public static int getLevel() => Store.GetInt(LevelKey);
    /// <summary>
    /// Reads the store once and then answers from memory, so a later change of the stored value
    /// alone is not seen.
    /// </summary>
    public static int getSoftCurrency() => state.Value.soft ??= Store.GetInt(SoftKey);
    public static int getHardCurrency() => state.Value.hard ??= Store.GetInt(HardKey);
    /// <summary>
    /// Saved at once, even during a stage, unlike the balances.
    /// </summary>
    public static void setLevel(int level) => Store.Set(LevelKey, level);

    static void SaveBalances()
    {
        // The getter loads a balance that was not read yet, so saving never replaces a stored
        // balance with a missing one.
        Store.Set(SoftKey, getSoftCurrency());
        Store.Set(HardKey, getHardCurrency());
    }

    /// <summary>
    /// Expects the balance before the change: 100 with an income of 50 makes 150 the held balance,
    /// while the event reports 50 and 100.
    /// </summary>
    public static void trackSoftIncome(string name, int amount, int balanceBefore, string source) =>
        TrackCurrency(ref state.Value.soft, name, amount, balanceBefore, balanceBefore + amount, source);
    public static void trackSoftOutcome(string name, int amount, int balanceBefore, string source) =>
        TrackCurrency(ref state.Value.soft, name, amount, balanceBefore, balanceBefore - amount, source);
    public static void trackHardIncome(string name, int amount, int balanceBefore, string source) =>
        TrackCurrency(ref state.Value.hard, name, amount, balanceBefore, balanceBefore + amount, source);
    public static void trackHardOutcome(string name, int amount, int balanceBefore, string source) =>
        TrackCurrency(ref state.Value.hard, name, amount, balanceBefore, balanceBefore - amount, source);

    /// <summary>
    /// Takes the balance by reference, so that the same steps serve soft and hard currency.
    /// </summary>
    static void TrackCurrency(ref int? held, string name, int amount, int balanceBefore, int balanceAfter, string source)
    {
        // Set before the event is sent, so that the event's player state shows the new balance
        // next to the old one in its second value. The balance also changes if the event itself is
        // dropped.
        held = balanceAfter;
        trackEvent(name, amount, balanceBefore, source);
    }

    // The program

    static int ProgramStart => CorvaneClock.now() - (int)Time.RealNow;

    public static void trackApplicationLoaded() => trackEvent("app_loaded", CorvaneClock.now() - ProgramStart, Store.GetInt(StartCountKey));

    public static void trackKitLoaded()
    {
        var now = CorvaneClock.now();
        Log.Info($"CorvaneTest: {ProgramStart} ||| now: {now} ||| duration: {now - ProgramStart}");
        trackEvent("corvane_loaded", now - ProgramStart, Store.GetInt(StartCountKey));
    }

    public static void trackCrashReports()
    {
        // A report leaves the queue before it is sent, and trackEvent drops events while IsOpen is
        // false. Call this only once the publisher's kit knows the device.
        while (GameProcess.Current.CrashReports.TryDequeue(out var report))
        {
            CorvaneLog.log($"tracking crash {report.At}");
            trackEvent("crash_report", extra: report.Text);
        }
    }

    /// <summary>
    /// No dictionary gives an empty tag, but an empty dictionary is still written as JSON.
    /// </summary>
    static string Write(Dictionary<string, object>? parameters) => parameters == null ? "" : PlainJson.Write(parameters);
}
