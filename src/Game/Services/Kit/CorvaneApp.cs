namespace Game;

/// <summary>Starts the publisher's kit with this game's settings.</summary>
public static class CorvaneApp
{
    /// <summary>The game's name in the platform's store.</summary>
    public const string PackageId = "quellmark";

    /// <summary>Called before the first scene.</summary>
    public static void init() => Corvane.init(new()
    {
        appKey = Read("QUELLMARK_KIT_KEY"),
        appSecret = Read("QUELLMARK_KIT_SECRET"),
        host = Read("QUELLMARK_KIT_HOST"),
        storePage = Read("QUELLMARK_STORE_PAGE"),
    });

    static string Read(string setting) => Environment.GetEnvironmentVariable(setting) ?? "";
}

/// <summary>The settings with which the kit starts. The program contains no keys. Without a key the kit's servers are not asked.</summary>
public sealed class SdkConfigRecord
{
    public string appKey = "";

    /// <summary>The secret that proves to the kit's servers that a request comes from this game. It is sent nowhere else.</summary>
    public string appSecret = "";

    public string host = "";

    /// <summary>The start of a store page's address. The application's id is added at the end.</summary>
    public string storePage = "";
}
