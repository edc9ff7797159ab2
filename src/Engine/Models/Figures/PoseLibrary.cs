namespace Engine;

/// <summary>Poses and clips for figures, read from text files.</summary>
public sealed class PoseLibrary
{
    readonly Dictionary<string, PoseClip> clips = [];

    /// <summary>Reads all files of a folder, in the order of their names, because a file may copy poses from earlier files.</summary>
    public static PoseLibrary Read(string folder)
    {
        var library = new PoseLibrary();
        foreach (var file in Directory.EnumerateFiles(folder, "*.pose", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            library.Add(Path.GetFileName(file), File.ReadAllLines(file));
        return library;
    }

    public void Add(string file, string[] lines) => PoseText.Read(file, lines, clips);

    public bool Has(string clip) => clips.ContainsKey(clip);

    public PoseClip this[string clip] => clips.TryGetValue(clip, out var known) ? known
        : throw new KeyNotFoundException($"There is no pose or clip {clip}.");
}
