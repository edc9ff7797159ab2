using System.Security.Cryptography;

namespace Game;

/// <summary>All calls to the game's server go through here.</summary>
public static partial class ServerController
{
    /// <summary>The length of the secret with which a device logs in.</summary>
    public const int SecretLength = 64;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public ServerSession? session;
    }

    /// <summary>Ways into an account.</summary>
    public enum LoginType
    {
        /// <summary>The device logs in with a secret of its own.</summary>
        AccountId = 0,

        /// <summary>The player logs in with the platform's sign-in.</summary>
        Social = 1,
    }

    static IGameServer Server => GameServer.Provider;

    /// <summary>Whether the server can be reached, as far as is known now.</summary>
    public static bool HasInternetConnection() => Server.IsReachable;

    /// <summary>Also true if the session has expired.</summary>
    public static bool IsLoggedIn() => GetSession() != null;

    public static bool IsSessionExpired() => GetSession() is { HasExpired: true };

    public static ServerSession? GetSession() => state.Value.session;

    public static void OverrideSession(ServerSession? session) => state.Value.session = session;

    /// <summary>Null when the secret leads to no account. The present session does not change.</summary>
    public static Task<ServerSession?> TryAuthenticateCustom(string secret) => Server.Authenticate(new(LoginType.AccountId, secret));

    /// <summary>Logs this device in, unless it is logged in already.</summary>
    /// <returns>whether there is a valid session</returns>
    public static async Task<bool> CreateSessionIfNeed()
    {
        if (IsLoggedIn() && !IsSessionExpired()) return true;
        if (CloudController.GetData().secret is not { Length: > 0 } secret || await TryAuthenticateCustom(secret) is not { } session) return false;
        OverrideSession(session);
        return true;
    }

    /// <summary>Signs the player in on the platform. Creates an account if the player has none.</summary>
    /// <returns>a new session; null if the sign-in fails</returns>
    public static async Task<ServerSession?> CreateAccount() =>
        await GetPlatformLogin() is { } login ? await Server.Authenticate(login, create: true) : null;

    /// <summary>Creates an account that holds a copy of a save. To get the save back, the player signs in with the account's name.</summary>
    public static async Task<ServerSession> CreateBackupAccount(string username) =>
        (await Server.Authenticate(new(LoginType.AccountId, NewSecret()), create: true, username))!;

    /// <returns>the secret with which this device logs in</returns>
    public static async Task<string> LinkDevice(ServerSession session)
    {
        var secret = NewSecret();
        await Server.Link(session, new(LoginType.AccountId, secret));
        return secret;
    }

    /// <summary>Connects the account with the player's sign-in, so that the player can use it on every device.</summary>
    public static async Task LinkPlatformID()
    {
        if (await GetPlatformLogin() is { } login) await Server.Link(GetSession()!, login);
    }

    public static Task<bool> HasAccountPlatformID() => Server.HasPlatformLogin(GetSession()!);

    /// <summary>Signs the player in on the platform. Never creates an account.</summary>
    /// <returns>a new session; null if the sign-in fails or the player has no account</returns>
    public static async Task<ServerSession?> TryAuthenticatePlatform() =>
        await GetPlatformLogin() is { } login ? await Server.Authenticate(login) : null;

    static async Task<ServerLogin?> GetPlatformLogin() =>
        await PlatformSignIn.GetIdToken() is { Length: > 0 } token ? new(LoginType.Social, token) : null;

    /// <summary>A random name that no other device has.</summary>
    public static string NewName() => RandomNumberGenerator.GetHexString(16, lowercase: true);

    static string NewSecret() => RandomNumberGenerator.GetHexString(SecretLength, lowercase: true);
}
