/*
 * Starts the kit and holds the configuration that its other classes read. init does the local work
 * at once, then leaves StartUp running, which waits for the runtime info and walks through the
 * InitStep values in order. Enter sets each step and polls until its condition holds. The step
 * only moves forward, and isInitialized turns true at Done.
 */
namespace Game;

// The kit starts step by step while the first screens are shown.
public static partial class Corvane
{
    const int KitVersion = 2021072200;
    const float SecondsPerCheck = 0.1f;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public SdkConfigRecord config = new();
        public AppInfo runtimeInfo = new();
        public InitStep step;
    }

    public enum InitStep
    {
        None = 0,
        Platform = 1,
        RemoteConfig = 2,
        IDFA = 3,
        Gdpr = 4,
        Done = 5,
    }

    public static SdkConfigRecord config => state.Value.config;
    public static AppInfo runtimeInfo => state.Value.runtimeInfo;
    public static bool isInitialized => state.Value.step == InitStep.Done;
    public static int GetVersion() => KitVersion;

    public static void init(SdkConfigRecord config)
    {
        CorvaneLog.init();
        // The step leaves None before any work begins, so a second call stops here and nothing is
        // started twice.
        if (state.Value.step != InitStep.None)
        {
            CorvaneLog.log("Corvane init was started earlier.");
            return;
        }
        (state.Value.step, state.Value.config) = (InitStep.Platform, config);
        ImpressionStateChecker.init();
        RemoteConfigManager.initLocal(config.appKey, Application.Version);
        // Makes the cached or packaged configuration available before init returns, without
        // waiting for a server.
        refreshRemoteConfig();
        // Try reads Corvane.config, so it must come after the assignment above.
        KitServers.Try().Forget();
        RuntimeInfoManager.initRoutine().Forget();
        StartUp().Forget();
    }

    static async Task StartUp()
    {
        while (!RuntimeInfoManager.initialized) await Wait.RealSeconds(SecondsPerCheck);
        state.Value.runtimeInfo = RuntimeInfoManager.info;
        // The request carries the device id and language, so it has to wait for the runtime info.
        RemoteConfigManager.initRoutine().Forget();
        await Enter(InitStep.RemoteConfig, until: () => RemoteConfigManager.ready);

        // initRoutine may have put a new configuration object in place, and the steps below should
        // use that one.
        refreshRemoteConfig();
        await Enter(InitStep.IDFA);

        AdsManager.initRoutine().Forget();
        CorvaneEvents.init(config.appKey, $"{KitVersion}", buildVersion, remoteConfig.ads_settings?.track_waterfall ?? 0);
        trackEvent("app_start", KitVersion);
        trackEvent("language", runtimeInfo.language);
        trackEvent("engine_version", $"{Environment.Version}");
        CorvaneEvents.trackCrashReports();
        await Enter(InitStep.Gdpr);

        state.Value.step = InitStep.Done;
        AdsManager.watchdogRoutine().Forget();
        CorvaneFpsSampler.Start();
        CorvaneScreenFpsSampler.Start();
        CorvanePromo.init();
        AndroidNativeBridge.startAdNetworks();
        AttributionManager.RunAttribution();
        CorvaneEvents.trackKitLoaded();
        CorvaneEvents.trackSDKVersions();
        CorvaneEvents.trackFirebaseId();
    }

    /// <summary>
    /// Waits at least one interval of 0.1 seconds, even if the condition already holds. Without a
    /// condition, the comparison of null with false ends the loop after that single wait.
    /// </summary>
    static async Task Enter(InitStep step, Func<bool>? until = null)
    {
        state.Value.step = step;
        do await Wait.RealSeconds(SecondsPerCheck);
        while (until?.Invoke() == false);
    }

    /// <summary>
    /// RemoteConfigManager replaces its whole object when it loads, so this reference must be
    /// fetched again after each load.
    /// </summary>
    public static void refreshRemoteConfig() => configuration.Value.current = RemoteConfigManager.config;

    public static bool showCustomRateAppPopup() => AndroidNativeBridge.claimCustomRateAppPopup();
}
