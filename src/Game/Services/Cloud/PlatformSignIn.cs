using LoginType = Game.ServerController.LoginType;

namespace Game;

/// <summary>The platform's sign-in as the game uses it. Only unknown players are asked for a name, and every step is reported.</summary>
public static class PlatformSignIn
{
    static IPlayerSignIn Platform => PlayerSignIn.Provider;

    public static bool IsAuthenticated() => Platform.IsAuthenticated;

    /// <summary>Also forgets a player whom the platform only remembers: the next sign-in asks for a name.</summary>
    public static void SignOut() => Platform.SignOut();

    /// <summary>Signs the player in, first without a question.</summary>
    public static async Task<bool> Login()
    {
        if (IsAuthenticated() || await Platform.Authenticate(silently: true) == null) return true;
        if (await Platform.Authenticate(silently: false) is not { } reason) return true;
        AnalyticsEvents.SendEvent_auth_fail(LoginType.Social, reason);
        return false;
    }

    /// <summary>The token that proves to the game's server which player has signed in; empty without a player.</summary>
    public static async Task<string> GetIdToken()
    {
        AnalyticsEvents.SendEvent_auth_start(LoginType.Social);
        if (!await Login()) return "";
        AnalyticsEvents.SendEvent_auth_success(LoginType.Social);
        AnalyticsEvents.SendEvent_auth_token(LoginType.Social);
        return Platform.IdToken;
    }
}
