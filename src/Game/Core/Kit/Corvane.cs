namespace Game;

/// <summary>The publisher's kit. This part has its configuration and texts, the others its start, events and ads.</summary>
public static partial class Corvane
{
    static readonly PerProcess<Configuration> configuration = new();

    sealed class Configuration
    {
        public RemoteConfig current = new();
    }

    public static RemoteConfig remoteConfig => configuration.Value.current;

    /// <summary>Don't keep this object, because new configurations replace it.</summary>
    public static CorvaneGameConfig gameConfig => remoteConfig.game_settings;

    /// <summary>Ends with the number of the player's group, if any.</summary>
    internal static string buildVersion =>
        remoteConfig.runtime.segment is not 0 and var segment ? $"{Application.Version}.{segment}" : Application.Version;

    /// <summary>Returns the code if it has no text.</summary>
    public static string getLocalizedString(string code, params ReadOnlySpan<object?> arguments) =>
        remoteConfig.getLocalizedTuple(code, arguments).Text;

    public static void changeLanguage(CorvaneLanguage language) => remoteConfig.changeLanguage(language);
}
