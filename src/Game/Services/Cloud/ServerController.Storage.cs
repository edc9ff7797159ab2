using System.Text.RegularExpressions;
using static Game.CloudController;

namespace Game;

public static partial class ServerController
{
    /// <param name="before">the account's metadata as this device last read it</param>
    /// <returns>false if nothing was stored, because the save on the server has changed</returns>
    public static async Task<bool> SaveData(List<SaveEntry> entries, Metadata metadata, Metadata? before, ServerSession? forceSession = null)
    {
        List<ServerObject> objects =
            [.. entries.Select(static entry => new ServerObject { collection = SERVER_DATA_COLLECTION, key = entry.key, value = entry.data })];
        objects.Add(MetadataObject(PlainJson.Write(metadata)));
        return await Server.Write(forceSession ?? await NeedSession(), objects, MetadataObject(before?.text));
    }

    /// <summary>Keys that the account lacks are left out.</summary>
    /// <param name="forceSession">a session of another account; null for this device's own account</param>
    public static async Task<List<SaveEntry>> LoadSaveData(List<string> keys, ServerSession? forceSession = null) =>
        [.. from stored in await Server.Read(forceSession ?? await NeedSession(), SERVER_DATA_COLLECTION, keys)
            select new SaveEntry { key = stored.key, data = Compact(stored.value!) }];

    /// <summary>Null if nothing is saved yet.</summary>
    public static async Task<Metadata?> LoadMetadata(ServerSession? forceSession = null)
    {
        if (await Server.Read(forceSession ?? await NeedSession(), METADATA_COLLECTION, [METADATA_KEY]) is not [var stored, ..]) return null;
        try
        {
            var metadata = PlainJson.Read<Metadata>(stored.value) ?? new();
            metadata.text = stored.value;
            // Older versions of the game counted no uploads.
            metadata.uploads ??= new() { [""] = metadata.timestamp };
            return metadata;
        }
        catch (Exception error) when (GameStorage.IsDamage(error))
        {
            throw new ServerException("The metadata of the cloud save can't be read.", error);
        }
    }

    static ServerObject MetadataObject(string? text) => new() { collection = METADATA_COLLECTION, key = METADATA_KEY, value = text };

    static async Task<ServerSession> NeedSession() => await CreateSessionIfNeed() ? GetSession()! : throw new ServerException("Not logged in.");

    /// <summary>Removes blanks between the parts of a JSON text: a server may add them, but the game compares texts letter by letter.</summary>
    static string Compact(string json) => Blanks().Replace(json, "$1");

    [GeneratedRegex("""("[^"\\]*(?:\\.[^"\\]*)*")|\s+""")]
    private static partial Regex Blanks();
}
