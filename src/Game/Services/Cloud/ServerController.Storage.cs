using System.Text.RegularExpressions;
using static Game.CloudController;

namespace Game;

public static partial class ServerController
{
    /// <param name="before">the metadata that this device last read</param>
    /// <param name="lacking">the keys of records that the account must not keep</param>
    /// <returns>false if the server's metadata has changed since; then nothing is stored</returns>
    public static async Task<bool> SaveData(List<SaveEntry> entries, Metadata metadata, Metadata? before, ServerSession? otherAccount = null,
        List<string>? lacking = null)
    {
        List<ServerObject> objects =
            [.. entries.Select(static entry => new ServerObject { collection = SERVER_DATA_COLLECTION, key = entry.key, value = entry.data })];
        foreach (var key in lacking ?? []) objects.Add(new() { collection = SERVER_DATA_COLLECTION, key = key });
        objects.Add(MetadataObject(PlainJson.Write(metadata)));
        return await Server.Write(otherAccount ?? await NeedSession(), objects, MetadataObject(before?.text));
    }

    /// <summary>Loads the account's records with these keys. The list leaves out records that the server does not have.</summary>
    public static async Task<List<SaveEntry>> LoadSaveData(List<string> keys, ServerSession? otherAccount = null) =>
        [.. from stored in await Server.Read(otherAccount ?? await NeedSession(), SERVER_DATA_COLLECTION, keys)
            select new SaveEntry { key = stored.key, data = RemoveBlanks(stored.value!) }];

    /// <summary>Loads the metadata of the account's save, or returns null if the server has no save yet.</summary>
    public static async Task<Metadata?> LoadMetadata(ServerSession? otherAccount = null)
    {
        if (await Server.Read(otherAccount ?? await NeedSession(), METADATA_COLLECTION, [METADATA_KEY]) is not [var stored, ..]) return null;
        try
        {
            var metadata = PlainJson.Read<Metadata>(stored.value) ?? new();
            metadata.text = stored.value;
            // Older versions of the game did not number their uploads. For their saves, the timestamp serves as the upload number.
            metadata.uploads ??= new() { [""] = metadata.timestamp };
            return metadata;
        }
        catch (Exception error) when (GameStorage.IsDamage(error))
        {
            // The save may have any progress. So it counts as the upload of an unknown device, and the player is asked.
            return new() { text = stored.value, uploads = new() { [$"{CloudController.ComputeChecksum(stored.value!)}"] = 1 } };
        }
    }

    static ServerObject MetadataObject(string? text) => new() { collection = METADATA_COLLECTION, key = METADATA_KEY, value = text };

    static async Task<ServerSession> NeedSession() => await CreateSessionIfNeed() ? GetSession()! : throw new ServerException("Not logged in.");

    /// <summary>Removes the spaces and line breaks that a server may have added to a JSON text. They would change the text's checksum.</summary>
    static string RemoveBlanks(string json) => Blanks().Replace(json, "$1");

    [GeneratedRegex("""("[^"\\]*(?:\\.[^"\\]*)*")|\s+""")]
    private static partial Regex Blanks();
}
