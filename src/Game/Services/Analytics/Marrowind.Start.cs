namespace Game;

/// <summary>Saved on the device for the studio's analytics.</summary>
public sealed class MarrowindSavedSettings
{
    public string deviceId = "";

    // The level and stage that were begun last.
    public int level;
    public int stage;
}

// How the studio's kit starts, and starts again after a long absence.
public static partial class Marrowind
{
    const string SettingsFile = "MarrowindSettings.json";
    const string ApplicationId = "278";

    // The environment variables for the studio's time server and its token. Without a server the game uses the device's clock.
    const string HostSetting = "QUELLMARK_STUDIO_HOST", TokenSetting = "QUELLMARK_STUDIO_TOKEN";

    /// <summary>The kit starts anew when the player comes back after this many seconds.</summary>
    const int Absence = 120;

    static readonly PerProcess<Kit> kit = new();

    sealed class Kit
    {
        public IStudioNative native = new KeptStudioEvents();
        public MarrowindSavedSettings settings = new();
        public string appVersion = "", appToken = "";
        public int backgroundTime;
        public bool inLevel;
    }

    public static IStudioNative Native
    {
        get => kit.Value.native;
        set => kit.Value.native = value;
    }

    /// <summary>The events that are kept on this machine, oldest first.</summary>
    public static IReadOnlyCollection<StudioEvent> Events => (Native as KeptStudioEvents)?.Events ?? [];

    static MarrowindSavedSettings Settings => kit.Value.settings;

    /// <summary>Called before the first scene, while the publisher's kit is starting.</summary>
    public static void Init()
    {
        kit.Value.settings = KitFile.Read<MarrowindSavedSettings>(SettingsFile, "Marrowind save file was invalid! ");
        if (Settings.deviceId.Length == 0)
        {
            Settings.deviceId = KitStorage.instance.idfv;
            SaveSettings();
        }
        (kit.Value.appVersion, kit.Value.appToken) = (Application.Version, Environment.GetEnvironmentVariable(TokenSetting) ?? "");
        if (Environment.GetEnvironmentVariable(HostSetting) is { Length: > 0 } host) TimeServer = new StudioTimeServer(host, kit.Value.appToken);
        Application.FocusChanged += OnFocusChanged;
        InitRoutine().Forget();
    }

    static async Task InitRoutine()
    {
        await Wait.Until(static () => Corvane.runtimeInfo.appVersion.Length > 0);
        kit.Value.appVersion = $"{Corvane.runtimeInfo.appVersion}.{Corvane.remoteConfig.runtime.segment}";
        Begin();
        StartCountingFrames();
    }

    static void Begin()
    {
        Native.Init(kit.Value.appToken, ApplicationId);
        SendEvent("app_start", "");
    }

    static void OnFocusChanged(bool focused)
    {
        var (now, left) = ((int)Clock.UnixSeconds, kit.Value.backgroundTime);
        if (!focused) kit.Value.backgroundTime = now;
        else if (left > 0 && now - left >= Absence) Begin();
    }

    static void SaveSettings() => KitFile.Write(SettingsFile, Settings);
}
