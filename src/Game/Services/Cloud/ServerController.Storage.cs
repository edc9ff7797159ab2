using System.Text.RegularExpressions;
using static Game.CloudController;

namespace Game;

public static partial class ServerController
{
    /// <summary>Stores the records and what is to be known of them, in one.</summary>
    public static async Task SaveData(List<SaveEntry> entries, Metadata metadata, ServerSession? forceSession = null)
    {
        List<ServerObject> objects = [.. entries.Select(static entry => new ServerObject { collection = SERVER_DATA_COLLECTION, key = entry.key, value = entry.data })];
        objects.Add(new() { collection = METADATA_COLLECTION, key = METADATA_KEY, value = PlainJson.Write(metadata) });
        await Server.Write(forceSession ?? await NeedSession(), objects);
    }

    /// <summary>Those of the records that the account has.</summary>
    /// <param name="keys">of the records</param>
    /// <param name="forceSession">of another account than this device's</param>
    public static async Task<List<SaveEntry>> LoadSaveData(List<string> keys, ServerSession? forceSession = null) =>
        [.. from stored in await Server.Read(forceSession ?? await NeedSession(), SERVER_DATA_COLLECTION, keys)
            select new SaveEntry { key = stored.key, data = Compact(stored.value) }];

    /// <summary>One object of the account as a record; none when the account hasn't got it.</summary>
    public static async Task<T?> LoadJsonData<T>(string key, string collection, ServerSession? forceSession = null) where T : class
    {
        if (await Server.Read(forceSession ?? await NeedSession(), collection, [key]) is not [var stored, ..]) return null;
        try
        {
            return PlainJson.Read<T>(stored.value);
        }
        catch (Exception error) when (GameStorage.IsDamage(error))
        {
            throw new ServerException($"The server's {key} can't be read.", error);
        }
    }

    static async Task<ServerSession> NeedSession() => await CreateSessionIfNeed() ? GetSession()! : throw new ServerException("Nobody is logged in.");

    /// <summary>A server may store a text with blanks between its parts. Ours has none, and is compared letter by letter.</summary>
    static string Compact(string json) => Blanks().Replace(json, "$1");

    [GeneratedRegex("""("[^"\\]*(?:\\.[^"\\]*)*")|\s+""")]
    private static partial Regex Blanks();
}
