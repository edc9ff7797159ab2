namespace Game;

/// <summary>How this game introduces itself to the kit.</summary>
public static class CorvaneApp
{
    /// <summary>The game's name in the platform's store.</summary>
    public const string PackageId = "quellmark";

    // Set by whoever runs servers for the game. Without them everything works on this machine alone.
    const string KeySetting = "QUELLMARK_KIT_KEY";
    const string SecretSetting = "QUELLMARK_KIT_SECRET";
    const string HostSetting = "QUELLMARK_KIT_HOST";
    const string StorePageSetting = "QUELLMARK_STORE_PAGE";

    /// <summary>Runs when the program has loaded.</summary>
    public static void init() => Corvane.init(new()
    {
        appKey = Environment.GetEnvironmentVariable(KeySetting) ?? "",
        appSecret = Environment.GetEnvironmentVariable(SecretSetting) ?? "",
        host = Environment.GetEnvironmentVariable(HostSetting) ?? "",
        storePage = Environment.GetEnvironmentVariable(StorePageSetting) ?? "",
        nativePingFlag = true,
        attributionWaitEnabled = true,
    });
}
