/*
 * Starts the studio's event reporting and holds the state that the rest of Marrowind shares. Init
 * loads the saved settings, makes sure that there is a device id, and leaves the remaining work to
 * InitRoutine. That waits for the app's version, reports the start and begins to count frames. A
 * return after a long absence runs Begin again.
 */
namespace Game;

/// <summary>The device's id, and the level and stage that were begun last.</summary>
public sealed class MarrowindSavedSettings
{
    /// <summary>
    /// Empty until the first Init, which fills and saves it, so that later starts report the same
    /// id.
    /// </summary>
    public string deviceId = "";

    public int level;
    public int stage;
}

public static partial class Marrowind
{
    const string SettingsFile = "MarrowindSettings.json";
    const string ApplicationId = "278";

    const string HostVariable = "QUELLMARK_STUDIO_HOST", TokenVariable = "QUELLMARK_STUDIO_TOKEN";

    /// <summary>When the player leaves the game for at least this many seconds, the return is reported as a new start.</summary>
    const int LongAbsence = 120;

    static readonly PerProcess<Kit> kit = new();

    sealed class Kit
    {
        public IStudioNative native = new KeptStudioEvents();
        public MarrowindSavedSettings settings = new();
        public string appVersion = "", appToken = "";
        /// <summary>
        /// Unix time in seconds at which the game last lost the focus, or 0 if it has not lost it
        /// yet.
        /// </summary>
        public int backgroundTime;
        /// <summary>
        /// Set and cleared by the start and end of a level. The frame counter uses it to keep the
        /// two kinds of play apart.
        /// </summary>
        public bool inLevel;
    }

    public static IStudioNative Native
    {
        get => kit.Value.native;
        set => kit.Value.native = value;
    }

    /// <summary>The reported events that are kept in memory for tests and testers, oldest first.</summary>
    public static IReadOnlyCollection<StudioEvent> Events => (Native as KeptStudioEvents)?.Events ?? [];

    static MarrowindSavedSettings Settings => kit.Value.settings;

    public static void Init()
    {
        kit.Value.settings = KitFile.Read<MarrowindSavedSettings>(SettingsFile, "Marrowind save file was invalid! ");
        if (Settings.deviceId.Length == 0)
        {
            Settings.deviceId = KitStorage.instance.idfv;
            SaveSettings();
        }
        (kit.Value.appVersion, kit.Value.appToken) = (Application.Version, Environment.GetEnvironmentVariable(TokenVariable) ?? "");
        // Needs the token from the line above. Without a host, TimeServer stays as it is.
        if (Environment.GetEnvironmentVariable(HostVariable) is { Length: > 0 } host) TimeServer = new StudioTimeServer(host, kit.Value.appToken);
        Application.FocusChanged += OnFocusChanged;
        InitRoutine().Forget();
    }

    static async Task InitRoutine()
    {
        await Wait.Until(static () => Corvane.runtimeInfo.appVersion.Length > 0);
        // Version "1.4" in segment 3 becomes "1.4.3". This must precede Begin, whose event already
        // carries the version.
        kit.Value.appVersion = $"{Corvane.runtimeInfo.appVersion}.{Corvane.remoteConfig.runtime.segment}";
        Begin();
        StartCountingFrames();
    }

    /// <summary>
    /// Can run several times in one process, so Native must accept repeated calls of Init.
    /// </summary>
    static void Begin()
    {
        Native.Init(kit.Value.appToken, ApplicationId);
        SendEvent("app_start", "");
    }

    static void OnFocusChanged(bool focused)
    {
        var (now, left) = ((int)Clock.UnixSeconds, kit.Value.backgroundTime);
        // Leaving at 1000 and returning at 1120 counts as a new start, but returning at 1119 does
        // not.
        if (!focused) kit.Value.backgroundTime = now;
        else if (left > 0 && now - left >= LongAbsence) Begin();
    }

    static void SaveSettings() => KitFile.Write(SettingsFile, Settings);
}
