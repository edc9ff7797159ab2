namespace Game;

/// <summary>How this game introduces itself to the kit.</summary>
public static class CorvaneApp
{
    // Set by whoever runs servers for the game. Without them everything works on this machine alone.
    const string KeySetting = "QUELLMARK_KIT_KEY";
    const string HostSetting = "QUELLMARK_KIT_HOST";

    /// <summary>Runs when the program has loaded.</summary>
    public static void init() => Corvane.init(new()
    {
        appKey = Environment.GetEnvironmentVariable(KeySetting) ?? "",
        host = Environment.GetEnvironmentVariable(HostSetting) ?? "",
        nativePingFlag = true,
        attributionWaitEnabled = true,
    });
}
