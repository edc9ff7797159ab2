namespace Game;

/// <summary>
/// Keeps the players' accounts with their saves. A call takes at least one frame, and throws a <see cref="ServerException"/> if it fails.
/// </summary>
public interface IGameServer
{
    /// <summary>Whether the server was reachable when the game last tried. Reading this does not wait for the server.</summary>
    bool IsReachable { get; }

    /// <param name="create">whether to create an account if the login has none</param>
    /// <param name="username">for a new account; the server adds a number if another account has this name; null lets the server choose</param>
    /// <returns>null if there is no account</returns>
    Task<ServerSession?> Authenticate(ServerLogin login, bool create = false, string? username = null);

    /// <summary>Lets this login open the session's account. The account's other logins stay valid.</summary>
    Task Link(ServerSession session, ServerLogin login);

    Task<bool> HasPlatformLogin(ServerSession session);

    /// <summary>
    /// Stores the objects, and deletes those whose value is null. If <paramref name="known"/> has changed on the server since the caller read it,
    /// nothing is stored or deleted.
    /// </summary>
    /// <param name="known">an object as the caller last read it; its value is null if the server did not have the object</param>
    /// <returns>whether the objects were stored</returns>
    Task<bool> Write(ServerSession session, IReadOnlyList<ServerObject> objects, ServerObject? known = null);

    /// <summary>Returns the objects with these keys. Those that the server does not have are left out.</summary>
    Task<List<ServerObject>> Read(ServerSession session, string collection, IReadOnlyList<string> keys);
}

/// <summary>What a device or a player needs to log in to an account. Never show or log the secret, because it opens the account.</summary>
public readonly record struct ServerLogin(ServerController.LoginType Type, string Secret)
{
    public override string ToString() => $"{Type}";
}

public sealed record ServerSession(string UserId, string Username, DateTime ExpiresAt, string Token)
{
    public bool HasExpired => Clock.UtcNow >= ExpiresAt;

    public override string ToString() => Username;
}

public struct ServerObject
{
    public string collection;
    public string key;
    public string? value;
}

public sealed class ServerException(string message, Exception? cause = null) : Exception(message, cause);

public static class GameServer
{
    static readonly PerProcess<IGameServer> provider = new(static () => new FolderServer());

    public static IGameServer Provider
    {
        get => provider.Value;
        set => provider.Value = value;
    }
}
