/*
 * Reads and writes whole text files in a data folder; a missing file reads as null, and Write
 * replaces an existing one.
 */
namespace Game;

static class DataFolderExtras
{
    public static string? ReadText(this DataFolder folder, string name) =>
        File.Exists(Path.Combine(folder.Path, name)) ? File.ReadAllText(Path.Combine(folder.Path, name)) : null;

    public static void Write(this DataFolder folder, string name, string text) => File.WriteAllText(Path.Combine(folder.Path, name), text);
}
