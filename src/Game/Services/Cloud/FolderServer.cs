using System.Security.Cryptography;
using System.Text;

namespace Game;

/// <summary>
/// Stands in for the game's server: accounts lie in the <see cref="CloudFolder"/>, a file each, so that whatever is written to one is
/// there as a whole or not at all.
/// </summary>
public sealed class FolderServer : IGameServer
{
    const int SessionHours = 1;

    static readonly string[] manners = ["brisk", "calm", "daring", "gentle", "honest", "merry", "plucky", "quiet", "sly", "stubborn", "sunny", "swift"];

    /// <summary>Accounts by the tokens of their sessions.</summary>
    readonly Dictionary<string, string> sessions = [];

    public sealed class Account
    {
        public string id = "";
        public string username = "";
        public bool hasPlatformLogin;
        public List<ServerObject> objects = [];
    }

    public bool IsReachable => CloudFolder.IsReachable;

    public async Task<ServerSession?> Authenticate(ServerLogin login, bool create = false, string? username = null)
    {
        if (await CloudFolder.Use(folder => Find(folder, login) ?? (create ? Create(folder, login, username) : null)) is not { } account) return null;
        var session = new ServerSession(account.id, account.username, Clock.UtcNow.AddHours(SessionHours), NewId());
        sessions[session.Token] = account.id;
        return session;
    }

    public Task Link(ServerSession session, ServerLogin login) => Change(session, (folder, account) =>
    {
        account.hasPlatformLogin |= login.Type == ServerController.LoginType.Social;
        DataFolder.Swap(LoginFile(folder, login), Encoding.UTF8.GetBytes(account.id));
    });

    public async Task<bool> HasPlatformLogin(ServerSession session)
    {
        var id = Check(session);
        return await CloudFolder.Use(folder => Read(folder, id).hasPlatformLogin);
    }

    public Task Write(ServerSession session, IReadOnlyList<ServerObject> objects) => Change(session, (_, account) =>
    {
        account.objects.RemoveAll(old => objects.Any(other => IsSame(old, other.collection, other.key)));
        account.objects.AddRange(objects);
    });

    public async Task<List<ServerObject>> Read(ServerSession session, string collection, IReadOnlyList<string> keys)
    {
        var id = Check(session);
        var account = await CloudFolder.Use(folder => Read(folder, id));
        return account.objects.FindAll(one => keys.Any(key => IsSame(one, collection, key)));
    }

    static bool IsSame(ServerObject one, string collection, string key) => one.collection == collection && one.key == key;

    /// <returns>the account that the session may use</returns>
    string Check(ServerSession session) =>
        !session.HasExpired && sessions.TryGetValue(session.Token, out var id) ? id : throw new ServerException("The session is over.");

    async Task Change(ServerSession session, Action<string, Account> change)
    {
        var id = Check(session);
        await CloudFolder.Use(folder =>
        {
            var account = Read(folder, id);
            change(folder, account);
            Save(folder, account);
            return true;
        });
    }

    static Account? Find(string folder, ServerLogin login)
    {
        var file = LoginFile(folder, login);
        if (!File.Exists(file)) return null;
        var id = File.ReadAllText(file);
        return File.Exists(AccountFile(folder, id)) ? Read(folder, id) : null;
    }

    static Account Create(string folder, ServerLogin login, string? username)
    {
        var id = NewId();
        var account = new Account { id = id, username = username ?? NewName(), hasPlatformLogin = login.Type == ServerController.LoginType.Social };
        Save(folder, account);
        DataFolder.Swap(LoginFile(folder, login), Encoding.UTF8.GetBytes(id));
        return account;
    }

    static Account Read(string folder, string id)
    {
        var account = GameStorage.Deserialize<Account>(File.ReadAllText(AccountFile(folder, id)));
        var isWhole = account.id == id && account.objects?.TrueForAll(static one => one is { collection: not null, key: not null, value: not null }) == true;
        return isWhole ? account : throw new FormatException("This is no account.");
    }

    static void Save(string folder, Account account) =>
        DataFolder.Swap(AccountFile(folder, account.id), Encoding.UTF8.GetBytes(GameStorage.Serialize(account)));

    /// <summary>Another computer may have written the id: it leads to no other place.</summary>
    static string AccountFile(string folder, string id) =>
        id.All(char.IsAsciiHexDigit) ? Path.Combine(folder, "accounts", id + ".json") : throw new FormatException("This is no account's id.");

    static string LoginFile(string folder, ServerLogin login) => Path.Combine(folder, "logins", CloudFolder.NameOf($"{login.Type} {login.Secret}"));

    /// <summary>Easily said on a telephone.</summary>
    static string NewName() => $"{manners[RandomNumberGenerator.GetInt32(manners.Length)]}-{RandomNumberGenerator.GetInt32(1000, 10000)}";

    static string NewId() => RandomNumberGenerator.GetHexString(32, lowercase: true);
}
