namespace Game;

/// <summary>
/// The kit of services around the game, seen from the game: its configuration, its texts, and an ear for what happens. It starts by
/// itself when the program loads; nothing waits for it for long.
/// </summary>
public static partial class Corvane
{
    const int KitVersion = 2021072200;

    /// <summary>Real seconds between two looks at whether the next step can begin.</summary>
    const float Pace = 0.1f;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public SdkConfigRecord config = new();
        public AppInfo runtimeInfo = new();
        public RemoteConfig remoteConfig = new();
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
    public static RemoteConfig remoteConfig => state.Value.remoteConfig;

    /// <summary>The balance of the game. Ask for it when it is needed: a newer one may have come.</summary>
    public static CorvaneGameConfig gameConfig => remoteConfig.game_settings;

    public static bool isInitialized => state.Value.step == InitStep.Done;

    public static float initializedProgress => (int)state.Value.step / (float)InitStep.Done;

    public static int GetVersion() => KitVersion;

    /// <summary>The game's version, and the group of players when there is one.</summary>
    internal static string buildVersion =>
        remoteConfig.runtime.segment is not 0 and var segment ? $"{Application.Version}.{segment}" : Application.Version;

    public static void init(SdkConfigRecord config)
    {
        CorvaneLog.init();
        if (state.Value.step != InitStep.None)
        {
            CorvaneLog.log("Corvane init was started earlier.");
            return;
        }
        state.Value.step = InitStep.Platform;
        state.Value.config = config;
        RemoteConfigManager.initLocal(config.appKey, Application.Version);
        refreshRemoteConfig();
        RuntimeInfoManager.initRoutine().Forget();
        StartUp().Forget();
    }

    static async Task StartUp()
    {
        await Step(() => RuntimeInfoManager.initialized, InitStep.RemoteConfig);
        state.Value.runtimeInfo = RuntimeInfoManager.info;
        RemoteConfigManager.initRoutine().Forget();
        await Step(() => RemoteConfigManager.ready, InitStep.IDFA);
        refreshRemoteConfig();
        await Step(() => RuntimeInfoManager.idfaReady, InitStep.Gdpr);
        trackEvent("app_start", KitVersion);
        trackEvent("language", runtimeInfo.language);
        await Step(() => true, InitStep.Done);
    }

    static async Task Step(Func<bool> mayGoOn, InitStep next)
    {
        do await Wait.RealSeconds(Pace);
        while (!mayGoOn());
        state.Value.step = next;
    }

    public static void refreshRemoteConfig() => state.Value.remoteConfig = RemoteConfigManager.config;

    /// <summary>Asks whether an installation that came from another version needs a fresh configuration at once.</summary>
    public static void requestConfigMigration(string sourceVersion) => RemoteConfigManager.ReloadConfigManually(sourceVersion).Forget();

    /// <summary>"{1}" to "{5}" in the text give way to the arguments. A text that does not exist is its own code.</summary>
    public static string getLocalizedString(string code, params ReadOnlySpan<object?> arguments) =>
        remoteConfig.getLocalizedTuple(code, arguments).Text;

    public static bool hasLocalizedMessage(string code) => remoteConfig.hasLocalizedMessage(code);
    public static CorvaneLanguage getCurrentLanguage() => AndroidNativeBridge.currentLanguage;
    public static void changeLanguage(CorvaneLanguage language) => remoteConfig.changeLanguage(language);

    /// <summary>True once for an installation: the game may now ask what the player thinks of it.</summary>
    public static bool showCustomRateAppPopup() => AndroidNativeBridge.claimCustomRateAppPopup();
    public static bool isPremium() => KitStorage.instance.isPremium;
}

/// <summary>What the kit starts with. Keys are no part of the program: without one, nothing is asked of the kit's servers.</summary>
public sealed class SdkConfigRecord
{
    public string appKey = "";

    /// <summary>Address of the kit's servers.</summary>
    public string host = "";

    /// <summary>Called when a configuration came that nobody in the game asked for.</summary>
    public Action? onConfigUpdated;
}
