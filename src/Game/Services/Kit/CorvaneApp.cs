namespace Game;

/// <summary>Starts <see cref="Corvane"/>, the publisher's kit, with this game's settings.</summary>
public static class CorvaneApp
{
    /// <summary>The id of this game in the platform's store.</summary>
    public const string PackageId = "quellmark";

    public static void init() => Corvane.init(new()
    {
        appKey = Read("QUELLMARK_KIT_KEY"),
        appSecret = Read("QUELLMARK_KIT_SECRET"),
        host = Read("QUELLMARK_KIT_HOST"),
        storePage = Read("QUELLMARK_STORE_PAGE"),
    });

    static string Read(string variable) => Environment.GetEnvironmentVariable(variable) ?? "";
}

public sealed class SdkConfigRecord
{
    public string appKey = "";

    public string appSecret = "";

    public string host = "";

    /// <summary>The beginning of a store page's address. To open the page of a game, the game's id is added to it.</summary>
    public string storePage = "";
}
