namespace Game;

/// <summary>The publisher's kit. It gives the game its configuration and texts, shows ads, and reports events.</summary>
public static partial class Corvane
{
    static readonly PerProcess<Configuration> configuration = new();

    sealed class Configuration
    {
        public RemoteConfig current = new();
    }

    public static RemoteConfig remoteConfig => configuration.Value.current;

    /// <summary>The numbers of the game's balance, such as prices. Don't keep this object, because a new configuration replaces it.</summary>
    public static CorvaneGameConfig gameConfig => remoteConfig.game_settings;

    /// <summary>The game's version, such as 1.0.0. For a player in group 3, this is 1.0.0.3.</summary>
    internal static string buildVersion =>
        remoteConfig.runtime.segment is not 0 and var segment ? $"{Application.Version}.{segment}" : Application.Version;

    /// <summary>Returns the text with this code, or the code itself if there is no such text. The first argument replaces {1}.</summary>
    public static string getLocalizedString(string code, params ReadOnlySpan<object?> arguments) =>
        remoteConfig.getLocalizedTuple(code, arguments).Text;

    public static void changeLanguage(CorvaneLanguage language) => remoteConfig.changeLanguage(language);
}
