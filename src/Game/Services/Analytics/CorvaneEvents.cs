using System.Runtime.InteropServices;

namespace Game;

/// <summary>
/// Every event passes through here. This class adds the source and the player's state. Events that come before the kit knows the device are left out.
/// </summary>
public static partial class CorvaneEvents
{
    const string LevelKey = "CORVANE_ANALYTIC_LEVEL", SoftKey = "CORVANE_ANALYTIC_SCURRENCY", HardKey = "CORVANE_ANALYTIC_HCURRENCY";
    const string StartCountKey = "CORVANE_ANALYTIC_START_COUNT";

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public IAnalytics service = new KeptAnalytics();
        public int? soft, hard;
    }

    public static IAnalytics Service
    {
        get => state.Value.service;
        set => state.Value.service = value;
    }

    /// <summary>Oldest first; empty if a service sends the events elsewhere.</summary>
    public static IReadOnlyCollection<KitEvent> Events => (Service as KeptAnalytics)?.Events ?? [];

    static KeyValueStore Store => GameProcess.Current.Store;
    static bool IsOpen => RuntimeInfoManager.initialized;

    /// <summary>Called once for each start of the program.</summary>
    public static void init(string appKey, string kitVersion, string configVersion, int trackWaterfall)
    {
        Store.Set(StartCountKey, Store.GetInt(StartCountKey) + 1);
        Service.init(appKey, kitVersion, configVersion, trackWaterfall);
    }

    // Events

    public static void trackEvent(string name, int value1 = 0, int value2 = 0, string extra = "", int value3 = 0, int value4 = 0,
        string tag1 = "", string tag2 = "")
    {
        var info = RuntimeInfoManager.info;
        if (IsOpen) Send(info.operatingSystem, info.deviceModel, info.appVersion, name, value1, value2, extra, value3, value4, tag1, tag2);
    }

    /// <summary>For events that can't wait until the kit knows the device.</summary>
    public static void trackEventWithoutInit(string name, string extra) =>
        Send(RuntimeInformation.OSDescription, RuntimeInformation.OSArchitecture.ToString(), Application.Version, name, 0, 0, extra, 0, 0, "", "");

    static void Send(string system, string model, string version,
        string name, int value1, int value2, string extra, int value3, int value4, string tag1, string tag2)
    {
        var info = RuntimeInfoManager.info;
        Service.trackFull(new(Corvane.config.appKey, info.advertisingId, info.deviceId, system, model, version, Corvane.remoteConfig.runtime.segment,
            name, value1, value2, extra, value3, value4, tag1, tag2, getLevel(), getSoftCurrency(), getHardCurrency()));
        if (!GameStorage.IsStagePlayed) KeepBalances();
    }

    // The player's state, which is part of every event.

    public static int getLevel() => Store.GetInt(LevelKey);
    public static int getSoftCurrency() => state.Value.soft ??= Store.GetInt(SoftKey);
    public static int getHardCurrency() => state.Value.hard ??= Store.GetInt(HardKey);
    public static void setLevel(int level) => Store.Set(LevelKey, level);

    static void KeepBalances()
    {
        Store.Set(SoftKey, getSoftCurrency());
        Store.Set(HardKey, getHardCurrency());
    }

    // The parameter "balance" is the balance before the change.

    public static void trackSoftIncome(string name, int amount, int balance, string source) =>
        TrackCurrency(ref state.Value.soft, name, amount, balance, balance + amount, source);
    public static void trackSoftOutcome(string name, int amount, int balance, string source) =>
        TrackCurrency(ref state.Value.soft, name, amount, balance, balance - amount, source);
    public static void trackHardIncome(string name, int amount, int balance, string source) =>
        TrackCurrency(ref state.Value.hard, name, amount, balance, balance + amount, source);
    public static void trackHardOutcome(string name, int amount, int balance, string source) =>
        TrackCurrency(ref state.Value.hard, name, amount, balance, balance - amount, source);

    static void TrackCurrency(ref int? held, string name, int amount, int balance, int after, string source)
    {
        held = after;
        trackEvent(name, amount, balance, source);
    }

    // The program

    /// <summary>When the program was started, in Unix seconds.</summary>
    static int Start => CorvaneClock.now() - (int)Time.RealNow;

    public static void trackApplicationLoaded() => trackEvent("app_loaded", CorvaneClock.now() - Start, Store.GetInt(StartCountKey));

    public static void trackKitLoaded()
    {
        var now = CorvaneClock.now();
        Log.Info($"CorvaneTest: {Start} ||| now: {now} ||| duration: {now - Start}");
        trackEvent("corvane_loaded", now - Start, Store.GetInt(StartCountKey));
    }

    /// <summary>Reports each earlier crash of the program once.</summary>
    public static void trackCrashReports()
    {
        while (GameProcess.Current.CrashReports.TryDequeue(out var report))
        {
            CorvaneLog.log($"tracking crash {report.At}");
            trackEvent("crash_report", extra: report.Text);
        }
    }

    static string Write(Dictionary<string, object>? parameters) => parameters == null ? "" : PlainJson.Write(parameters);
}
