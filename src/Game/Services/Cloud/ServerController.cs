using System.Security.Cryptography;

namespace Game;

/// <summary>Logs this device into the player's account. All calls to the game's server go through this class.</summary>
public static partial class ServerController
{
    public const int SecretLength = 64;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public ServerSession? session;
    }

    public enum LoginType
    {
        /// <summary>The device logs in with a secret that it keeps.</summary>
        AccountId = 0,

        /// <summary>The player signs in on the platform.</summary>
        Social = 1,
    }

    static IGameServer Server => GameServer.Provider;

    public static bool HasInternetConnection() => Server.IsReachable;

    /// <summary>Whether the device has a session, even an expired one.</summary>
    public static bool IsLoggedIn() => GetSession() != null;

    public static bool IsSessionExpired() => GetSession() is { HasExpired: true };

    public static ServerSession? GetSession() => state.Value.session;

    public static void OverrideSession(ServerSession? session) => state.Value.session = session;

    public static Task<ServerSession?> TryAuthenticateCustom(string secret) => Server.Authenticate(new(LoginType.AccountId, secret));

    /// <returns>whether the device has a valid session now</returns>
    public static async Task<bool> CreateSessionIfNeed()
    {
        if (IsLoggedIn() && !IsSessionExpired()) return true;
        if (CloudController.GetData().secret is not { Length: > 0 } secret || await TryAuthenticateCustom(secret) is not { } session) return false;
        OverrideSession(session);
        return true;
    }

    /// <summary>Lets the player sign in, and creates an account if the player has none.</summary>
    public static async Task<ServerSession?> CreateAccount() =>
        await GetPlatformLogin() is { } login ? await Server.Authenticate(login, create: true) : null;

    /// <summary>Creates an account that keeps a copy of a save. To get the copy back, the player signs in as <paramref name="username"/>.</summary>
    public static async Task<ServerSession> CreateBackupAccount(string username) =>
        (await Server.Authenticate(new(LoginType.AccountId, NewSecret()), create: true, username))!;

    /// <returns>the secret with which this device can now log in to the account</returns>
    public static async Task<string> LinkDevice(ServerSession session)
    {
        var secret = NewSecret();
        await Server.Link(session, new(LoginType.AccountId, secret));
        return secret;
    }

    /// <summary>Lets the player sign in to this account on other devices too.</summary>
    public static async Task LinkPlatformID()
    {
        if (await GetPlatformLogin() is { } login) await Server.Link(GetSession()!, login);
    }

    public static Task<bool> HasAccountPlatformID() => Server.HasPlatformLogin(GetSession()!);

    /// <summary>Lets the player sign in, but never creates an account.</summary>
    public static async Task<ServerSession?> TryAuthenticatePlatform() =>
        await GetPlatformLogin() is { } login ? await Server.Authenticate(login) : null;

    static async Task<ServerLogin?> GetPlatformLogin() =>
        await PlatformSignIn.GetIdToken() is { Length: > 0 } token ? new(LoginType.Social, token) : null;

    public static string NewName() => RandomNumberGenerator.GetHexString(16, lowercase: true);

    static string NewSecret() => RandomNumberGenerator.GetHexString(SecretLength, lowercase: true);
}
