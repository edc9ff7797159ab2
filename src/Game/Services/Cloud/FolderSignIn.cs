using System.Security.Cryptography;
using System.Text;

namespace Game;

/// <summary>
/// Stands in for a platform's sign-in: the player enters a name. Computers with the same <see cref="CloudFolder"/> know the same players.
/// </summary>
public sealed class FolderSignIn : IPlayerSignIn
{
    Player? player;

    [StoredAs("SIGNED_IN_PLAYER")]
    public sealed class Data
    {
        public string? name;
    }

    public sealed class Player
    {
        public string name = "";

        /// <summary>A secret text that proves the player's name to servers.</summary>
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
        else
        {
            var names = await CloudFolder.Use(ReadNames);
            // The player may have begun a fight meanwhile.
            if (CloudController.Implementation.MayInterrupt() && await SignInCard.Show(names) is { } chosen)
            {
                player = await CloudFolder.Use(folder => Find(folder, chosen) ?? Create(folder, chosen));
                GameStorage.Save(new Data { name = player.name });
            }
        }
        return player == null ? "The player did not sign in." : null;
    }

    public void SignOut()
    {
        player = null;
        GameStorage.Save(new Data());
    }

    /// <summary>Returns the name of the player with this token. Throws a <see cref="ServerException"/> if there is none.</summary>
    internal static string Check(string folder, string token) =>
        ReadAll(folder).Find(player => player.token == token)?.name ?? throw new ServerException("No player has this token.");

    /// <summary>Returns the names of all players with an account in this folder. The most recently changed account comes first.</summary>
    static List<string> ReadNames(string folder) =>
        [.. ReadAll(folder).Select(player => (player.name, lastPlayed: FolderServer.GetLastWrite(folder, player)))
            .Where(static known => known.lastPlayed != null)
            .OrderByDescending(static known => known.lastPlayed).Select(static known => known.name).DistinctBy(Normalize)];

    /// <summary>Reads the files of all players. Skips unreadable files: they may be incomplete copies from another computer.</summary>
    internal static List<Player> ReadAll(string folder) =>
        !Directory.Exists(Players(folder)) ? [] : [.. Directory.GetFiles(Players(folder), "*.json").Select(TryRead).OfType<Player>()];

    static Player? TryRead(string file)
    {
        try
        {
            return Read(file) is { name.Length: > 0, token.Length: > 0 } player ? player : null;
        }
        catch (Exception error) when (GameStorage.IsDamage(error))
        {
            return null;
        }
    }

    static Player? Find(string folder, string name) => File.Exists(FileOf(folder, name)) ? TryRead(FileOf(folder, name)) : null;

    static Player Create(string folder, string name)
    {
        var created = new Player { name = name, token = RandomNumberGenerator.GetHexString(64, lowercase: true) };
        DataFolder.Swap(FileOf(folder, name), Encoding.UTF8.GetBytes(GameStorage.Serialize(created)));
        return created;
    }

    static Player Read(string file) => GameStorage.Deserialize<Player>(CloudFolder.ReadText(file));

    static string Players(string folder) => Path.Combine(folder, "players");

    static string FileOf(string folder, string name) => Path.Combine(Players(folder), CloudFolder.NameOf(Normalize(name)) + ".json");

    internal static string Normalize(string name) => name.Trim().ToUpperInvariant();
}
