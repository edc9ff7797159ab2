/*
 * Replaces the web, the game server and the sign-in with versions that answer at once and never
 * reach out, so that the game's offline behaviour can be played. They fail in different ways: Line
 * and SignIn return the reason as an ordinary result, while Server returns tasks that carry an
 * exception.
 */
namespace Robot;

/// <summary>Simulates a missing network: every request to a service outside the game fails.</summary>
static class NoNetwork
{
    const string Reason = "There is no network.";

    public sealed class Line : IWeb
    {
        /// <summary>
        /// The task itself succeeds. The caller learns of the failure from the status 0 and the
        /// reason in the reply.
        /// </summary>
        public Task<WebReply> Send(string address, string? body, float timeOut) => Task.FromResult(new WebReply(0, "", Reason));
    }

    public sealed class Server : IGameServer
    {
        public bool IsReachable => false;

        public Task<ServerSession?> Authenticate(ServerLogin login, bool create, string? username) => Fail<ServerSession?>();
        public Task Link(ServerSession session, ServerLogin login) => Fail<bool>();
        public Task<bool> HasPlatformLogin(ServerSession session) => Fail<bool>();
        public Task<bool> Write(ServerSession session, IReadOnlyList<ServerObject> objects, ServerObject? known) => Fail<bool>();
        public Task<List<ServerObject>> Read(ServerSession session, string collection, IReadOnlyList<string> keys) => Fail<List<ServerObject>>();

        /// <summary>
        /// The exception lies in the task, so it appears when the caller awaits, not at the call.
        /// </summary>
        static Task<T> Fail<T>() => Task.FromException<T>(new ServerException(Reason));
    }

    /// <summary>An earlier sign-in stays valid, but a new one fails.</summary>
    public sealed class SignIn(IPlayerSignIn platform) : IPlayerSignIn
    {
        public bool IsAuthenticated => platform.IsAuthenticated;
        public string IdToken => platform.IdToken;

        public Task<string?> Authenticate(bool silently) => Task.FromResult<string?>(Reason);

        public void SignOut() => platform.SignOut();
    }
}
