namespace Game.Tests.Online;

/// <summary>A connection to a server. A test can cut it, and see what was sent.</summary>
sealed class CountingLine(IGameServer server) : IGameServer
{
    public bool IsCut;

    /// <summary>If true, writes reach the server, but the caller gets an exception instead of the answer.</summary>
    public bool LosesAnswers;

    /// <summary>Called before a write is sent.</summary>
    public Action? Writes;

    /// <summary>Called before a save is read.</summary>
    public Action? Reads;

    public readonly List<string> Written = [];

    public bool IsReachable => true;

    public Task<ServerSession?> Authenticate(ServerLogin login, bool create, string? username) =>
        Send(() => server.Authenticate(login, create, username));

    public Task Link(ServerSession session, ServerLogin login) => server.Link(session, login);

    public Task<bool> HasPlatformLogin(ServerSession session) => Send(() => server.HasPlatformLogin(session));

    public async Task<bool> Write(ServerSession session, IReadOnlyList<ServerObject> objects, ServerObject? known)
    {
        Writes?.Invoke();
        var isWritten = await Send(() => server.Write(session, objects, known));
        if (LosesAnswers) throw new ServerException("The line broke.");
        if (isWritten) Written.AddRange(objects.Where(static one => one.value != null).Select(static one => one.key));
        return isWritten;
    }

    public Task<List<ServerObject>> Read(ServerSession session, string collection, IReadOnlyList<string> keys)
    {
        Reads?.Invoke();
        return Send(() => server.Read(session, collection, keys));
    }

    Task<T> Send<T>(Func<Task<T>> question) => IsCut ? Task.FromException<T>(new ServerException("The line is cut.")) : question();
}
