namespace Game;

/// <summary>
/// Keeps the accounts of players, and what the game stores in them. Every answer takes at least one frame. Calls fail with a
/// <see cref="ServerException"/> when the server can't be reached.
/// </summary>
public interface IGameServer
{
    /// <summary>Whether the server can be reached, as far as is known now.</summary>
    bool IsReachable { get; }

    /// <param name="create">makes an account when the login leads to none</param>
    /// <param name="username">the name for a new account; without one the server chooses a name</param>
    /// <returns>null when the login leads to no account</returns>
    Task<ServerSession?> Authenticate(ServerLogin login, bool create = false, string? username = null);

    Task Link(ServerSession session, ServerLogin login);

    /// <summary>Whether a player can log into the session's account with the platform's sign-in.</summary>
    Task<bool> HasPlatformLogin(ServerSession session);

    /// <summary>Stores all objects, or none.</summary>
    /// <param name="known">
    /// One object as the caller knows it. If the server's object differs, nothing is stored.
    /// A null <see cref="ServerObject.value"/> stands for a missing object.
    /// </param>
    /// <returns>whether the objects were stored</returns>
    Task<bool> Write(ServerSession session, IReadOnlyList<ServerObject> objects, ServerObject? known = null);

    /// <summary>Keys that the account lacks are left out.</summary>
    Task<List<ServerObject>> Read(ServerSession session, string collection, IReadOnlyList<string> keys);
}

/// <summary>A login that opens an account. It is secret: never show or log it.</summary>
/// <param name="Type">whether the secret was made by a device, or is a token of the platform's sign-in</param>
public readonly record struct ServerLogin(ServerController.LoginType Type, string Secret)
{
    public override string ToString() => $"{Type}";
}

/// <summary>The right to use an account for a while.</summary>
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
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public IGameServer provider = new FolderServer();
    }

    public static IGameServer Provider
    {
        get => state.Value.provider;
        set => state.Value.provider = value;
    }
}
