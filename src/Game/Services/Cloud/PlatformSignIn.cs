using LoginType = Game.ServerController.LoginType;

namespace Game;

/// <summary>Signs the player in on the platform, and reports it to analytics.</summary>
public static class PlatformSignIn
{
    static IPlayerSignIn Platform => PlayerSignIn.Provider;

    public static bool IsAuthenticated() => Platform.IsAuthenticated;

    /// <summary>Signs the player out. The next sign-in asks for a name again.</summary>
    public static void SignOut() => Platform.SignOut();

    public static async Task<bool> Login()
    {
        if (IsAuthenticated() || await Platform.Authenticate(silently: true) == null) return true;
        if (await Platform.Authenticate(silently: false) is not { } reason) return true;
        AnalyticsEvents.SendEvent_auth_fail(LoginType.Social, reason);
        return false;
    }

    /// <summary>Signs the player in, and returns a token that proves the player's identity. If the sign-in fails, the token is empty.</summary>
    public static async Task<string> GetIdToken()
    {
        AnalyticsEvents.SendEvent_auth_start(LoginType.Social);
        if (!await Login()) return "";
        AnalyticsEvents.SendEvent_auth_success(LoginType.Social);
        AnalyticsEvents.SendEvent_auth_token(LoginType.Social);
        return Platform.IdToken;
    }
}
