namespace Game;

/// <summary>
/// The kit of services around the game, as the game sees it: here its configuration and its texts, which are there from the first
/// moment; in the services its start, its events, and its ads.
/// </summary>
public static partial class Corvane
{
    static readonly PerProcess<Configuration> configuration = new();

    sealed class Configuration
    {
        public RemoteConfig current = new();
    }

    public static RemoteConfig remoteConfig => configuration.Value.current;

    /// <summary>The balance of the game. Ask for it when it is needed: a newer one may have come.</summary>
    public static CorvaneGameConfig gameConfig => remoteConfig.game_settings;

    /// <summary>The game's version, and the group of players when there is one.</summary>
    internal static string buildVersion =>
        remoteConfig.runtime.segment is not 0 and var segment ? $"{Application.Version}.{segment}" : Application.Version;

    /// <summary>"{1}" to "{5}" in the text give way to the arguments. A text that does not exist is its own code.</summary>
    public static string getLocalizedString(string code, params ReadOnlySpan<object?> arguments) =>
        remoteConfig.getLocalizedTuple(code, arguments).Text;

    public static void changeLanguage(CorvaneLanguage language) => remoteConfig.changeLanguage(language);
}
