namespace Game.Tests.Online;

/// <summary>A line to a server that can be cut, and knows what went over it.</summary>
sealed class CountingLine(IGameServer server) : IGameServer
{
    public bool IsCut;

    /// <summary>What is written arrives, but nobody hears of it.</summary>
    public bool LosesAnswers;

    /// <summary>Happens while a write is on its way.</summary>
    public Action? Writes;

    /// <summary>The keys of all that was stored.</summary>
    public readonly List<string> Written = [];

    public bool IsReachable => true;

    public Task<ServerSession?> Authenticate(ServerLogin login, bool create, string? username) => Send(() => server.Authenticate(login, create, username));

    public Task Link(ServerSession session, ServerLogin login) => server.Link(session, login);

    public Task<bool> HasPlatformLogin(ServerSession session) => Send(() => server.HasPlatformLogin(session));

    public async Task Write(ServerSession session, IReadOnlyList<ServerObject> objects)
    {
        Writes?.Invoke();
        await Send(async () =>
        {
            await server.Write(session, objects);
            return true;
        });
        if (LosesAnswers) throw new ServerException("The line broke.");
        Written.AddRange(objects.Select(static one => one.key));
    }

    public Task<List<ServerObject>> Read(ServerSession session, string collection, IReadOnlyList<string> keys) => Send(() => server.Read(session, collection, keys));

    Task<T> Send<T>(Func<Task<T>> question) => IsCut ? Task.FromException<T>(new ServerException("The line is cut.")) : question();
}
