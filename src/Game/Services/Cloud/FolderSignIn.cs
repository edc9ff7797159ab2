using System.Security.Cryptography;
using System.Text;

namespace Game;

/// <summary>
/// Stands in for a platform's sign-in: players say who they are, and are known by that name on every computer that shares the
/// <see cref="CloudFolder"/>.
/// </summary>
public sealed class FolderSignIn : IPlayerSignIn
{
    Player? player;

    /// <summary>Who last signed in on this device, and has not signed out.</summary>
    [StoredAs("SIGNED_IN_PLAYER")]
    public sealed class Data
    {
        public string? name;
    }

    public sealed class Player
    {
        public string name = "";

        /// <summary>Shown to servers only.</summary>
        public string token = "";
    }

    public bool IsAuthenticated => player != null;

    public string IdToken => player?.token ?? "";

    public async Task<string?> Authenticate(bool silently)
    {
        var name = GameStorage.LoadOrNew<Data>().name;
        if (silently)
        {
            if (name != null) player = await CloudFolder.Use(folder => Find(folder, name));
        }
        else if (await SignInCard.Show(await CloudFolder.Use(ReadNames)) is { } chosen)
        {
            player = await CloudFolder.Use(folder => Find(folder, chosen) ?? Create(folder, chosen));
            GameStorage.Save(new Data { name = player.name });
        }
        return player == null ? "Nobody signed in." : null;
    }

    public void SignOut()
    {
        player = null;
        GameStorage.Save(new Data());
    }

    /// <summary>Whoever shares folders between computers may leave copies and halves of files in them.</summary>
    static List<string> ReadNames(string folder) => !Directory.Exists(Players(folder)) ? []
        : [.. Directory.GetFiles(Players(folder), "*.json").OrderByDescending(File.GetLastWriteTimeUtc).Select(TryReadName).OfType<string>().Distinct()];

    static string? TryReadName(string file)
    {
        try
        {
            return Read(file).name;
        }
        catch (Exception error) when (GameStorage.IsDamage(error))
        {
            return null;
        }
    }

    static Player? Find(string folder, string name) => File.Exists(FileOf(folder, name)) ? Read(FileOf(folder, name)) : null;

    static Player Create(string folder, string name)
    {
        var created = new Player { name = name, token = RandomNumberGenerator.GetHexString(64, lowercase: true) };
        DataFolder.Swap(FileOf(folder, name), Encoding.UTF8.GetBytes(GameStorage.Serialize(created)));
        return created;
    }

    static Player Read(string file) => GameStorage.Deserialize<Player>(File.ReadAllText(file));

    static string Players(string folder) => Path.Combine(folder, "players");

    /// <summary>Small letters and capitals are one.</summary>
    static string FileOf(string folder, string name) => Path.Combine(Players(folder), CloudFolder.NameOf(name.Trim().ToUpperInvariant()) + ".json");
}
