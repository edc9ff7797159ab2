using System.Security.Cryptography;
using System.Text;

namespace Game;

/// <summary>Stands in for the game's server: each account is a file in the <see cref="CloudFolder"/>.</summary>
public sealed class FolderServer : IGameServer
{
    const int SessionHours = 1;

    /// <summary>A damaged file may be half of a copy that is still arriving from another computer. After this time it is not.</summary>
    static readonly TimeSpan timeToArrive = TimeSpan.FromMinutes(5);

    readonly Dictionary<string, string> accountIdsByToken = [];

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
        if (await Use(folder => Find(folder, login) ?? (create ? Create(folder, login, username) : null)) is not { } account) return null;
        var session = new ServerSession(account.id, account.username, Clock.UtcNow.AddHours(SessionHours), NewId());
        accountIdsByToken[session.Token] = account.id;
        return session;
    }

    public Task Link(ServerSession session, ServerLogin login) => Change(session, (folder, account) =>
    {
        account.hasPlatformLogin |= login.Type == ServerController.LoginType.Social;
        DataFolder.Swap(LoginFile(folder, login), Encoding.UTF8.GetBytes(account.id));
        return true;
    });

    public async Task<bool> HasPlatformLogin(ServerSession session)
    {
        var id = GetAccountId(session);
        return await Use(folder => Read(folder, id).hasPlatformLogin);
    }

    public Task<bool> Write(ServerSession session, IReadOnlyList<ServerObject> objects, ServerObject? known = null) => Change(session, (_, account) =>
    {
        if (known is { } before && account.objects.Find(one => IsSame(one, before.collection, before.key)).value != before.value) return false;
        account.objects.RemoveAll(old => objects.Any(other => IsSame(old, other.collection, other.key)));
        account.objects.AddRange(objects.Where(static one => one.value != null));
        return true;
    });

    public async Task<List<ServerObject>> Read(ServerSession session, string collection, IReadOnlyList<string> keys)
    {
        var id = GetAccountId(session);
        var account = await Use(folder => Read(folder, id));
        return account.objects.FindAll(one => keys.Any(key => IsSame(one, collection, key)));
    }

    static bool IsSame(ServerObject one, string collection, string key) => one.collection == collection && one.key == key;

    string GetAccountId(ServerSession session) =>
        !session.HasExpired && accountIdsByToken.TryGetValue(session.Token, out var id) ? id : throw new ServerException("The session is over.");

    /// <param name="change">returns whether to store the account</param>
    async Task<bool> Change(ServerSession session, Func<string, Account, bool> change)
    {
        var id = GetAccountId(session);
        return await Use(folder =>
        {
            var account = Read(folder, id);
            if (!change(folder, account)) return false;
            Save(folder, account);
            return true;
        });
    }

    static Account? Find(string folder, ServerLogin login) =>
        FindId(folder, login) is { } id && File.Exists(AccountFile(folder, id)) ? Read(folder, id) : null;

    /// <summary>Whether a computer with this secret can log in to an account of this folder.</summary>
    internal static bool IsKnown(string folder, string? secret) =>
        secret != null && FindId(folder, new(ServerController.LoginType.AccountId, secret)) != null;

    static string? FindId(string folder, ServerLogin login)
    {
        var file = LoginFile(folder, login);
        if (File.Exists(file) && CloudFolder.ReadText(file) is var id && IsId(id)) return id;
        return login.Type == ServerController.LoginType.Social ? IdOf(FolderSignIn.Check(folder, login.Secret)) : null;
    }

    static Account Create(string folder, ServerLogin login, string? username)
    {
        var isPlatformLogin = login.Type == ServerController.LoginType.Social;
        if (isPlatformLogin) username = FolderSignIn.Check(folder, login.Secret);
        else if (username != null) username = FindFreeName(folder, username);
        var id = username == null ? NewId() : IdOf(username);
        var account = new Account { id = id, username = username ?? id, hasPlatformLogin = username != null };
        Save(folder, account);
        if (!isPlatformLogin) DataFolder.Swap(LoginFile(folder, login), Encoding.UTF8.GetBytes(id));
        return account;
    }

    /// <summary>Adds a number to the name if there is already an account with this name.</summary>
    static string FindFreeName(string folder, string username) => Enumerable.Range(2, int.MaxValue - 2).Select(number => $"{username}-{number}")
        .Prepend(username).First(name => IsFree(folder, IdOf(name)));

    static bool IsFree(string folder, string id) => !File.Exists(AccountFile(folder, id)) || TryRead(folder, id) is { objects.Count: 0 };

    /// <summary>Returns the time of the last change to the player's account, or null if the player has no account.</summary>
    internal static DateTime? GetLastWrite(string folder, FolderSignIn.Player player) =>
        FindId(folder, new(ServerController.LoginType.Social, player.token)) is { } id && File.Exists(AccountFile(folder, id))
            ? File.GetLastWriteTimeUtc(AccountFile(folder, id)) : null;

    static Account Read(string folder, string id) =>
        TryRead(folder, id) ?? throw new DamagedAccountException(id, File.GetLastWriteTimeUtc(AccountFile(folder, id)));

    /// <returns>null if the file is damaged</returns>
    static Account? TryRead(string folder, string id)
    {
        try
        {
            var account = GameStorage.Deserialize<Account>(CloudFolder.ReadText(AccountFile(folder, id)));
            var isWhole = account.id == id
                && account.objects?.TrueForAll(static one => one is { collection: not null, key: not null, value: not null }) == true;
            return isWhole ? account : null;
        }
        catch (Exception error) when (GameStorage.IsDamage(error))
        {
            return null;
        }
    }

    sealed class DamagedAccountException(string id, DateTime writtenAt) : FormatException("The file of the account is damaged.")
    {
        public string Id => id;
        public DateTime WrittenAt => writtenAt;
    }

    /// <summary>Uses the folder. If an account stays damaged for some minutes, its file is put aside, and the account begins anew.</summary>
    static async Task<T> Use<T>(Func<string, T> work)
    {
        try
        {
            return await CloudFolder.Use(work);
        }
        catch (ServerException error) when (error.InnerException is DamagedAccountException damaged
            && (Clock.UtcNow - damaged.WrittenAt).Duration() > timeToArrive)
        {
            var player = GameStorage.LoadOrNew<FolderSignIn.Data>().name;
            if (await CloudFolder.Use(folder => BeginAnew(folder, damaged.Id, player))) SaveNotices.Add("notice_damaged_account");
            return await Use(work);
        }
    }

    /// <returns>false if another computer has repaired the account meanwhile</returns>
    static bool BeginAnew(string folder, string id, string? player)
    {
        if (TryRead(folder, id) != null) return false;
        var names = FolderSignIn.ReadAll(folder).Select(static known => known.name).Prepend(player ?? "");
        var username = names.FirstOrDefault(name => IdOf(name) == id) ?? id;
        var file = AccountFile(folder, id);
        DataFolder.Swap($"{file}.damaged {File.GetLastWriteTimeUtc(file):yyyy-MM-dd HH.mm.ss}", File.ReadAllBytes(file));
        Save(folder, new() { id = id, username = username, hasPlatformLogin = true });
        return true;
    }

    static void Save(string folder, Account account) =>
        DataFolder.Swap(AccountFile(folder, account.id), Encoding.UTF8.GetBytes(GameStorage.Serialize(account)));

    /// <summary>Returns the path of an account's file. Throws for an id such as "../x", which would lead out of the folder.</summary>
    static string AccountFile(string folder, string id) =>
        IsId(id) ? Path.Combine(folder, "accounts", id + ".json") : throw new FormatException("This is no account's id.");

    static bool IsId(string id) => id.All(char.IsAsciiHexDigit);

    static string LoginFile(string folder, ServerLogin login) => Path.Combine(folder, "logins", CloudFolder.NameOf($"{login.Type} {login.Secret}"));

    /// <summary>Makes the id of an account from the player's name, so that the id is the same on every computer.</summary>
    static string IdOf(string username) => CloudFolder.NameOf(FolderSignIn.Normalize(username));

    static string NewId() => RandomNumberGenerator.GetHexString(32, lowercase: true);
}
