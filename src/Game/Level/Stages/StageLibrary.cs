using System.Collections.Concurrent;
using System.Globalization;

namespace Game;

/// <summary>All stages of the game by their numbers. Their files are read once, when they are first wanted.</summary>
public static class StageLibrary
{
    static readonly Lazy<int[]> ids = new(FindIds);
    static readonly ConcurrentDictionary<int, StageText> texts = [];

    /// <summary>In ascending order.</summary>
    public static IReadOnlyList<int> Ids => ids.Value;

    static string Folder => Path.Combine(ContentLibrary.Game.Root, "stages");

    public static StageText Get(int id) => texts.GetOrAdd(id, static id => StageText.Read(Path.Combine(Folder, $"{id}.txt")));

    static int[] FindIds() => [.. Directory.GetFiles(Folder, "*.txt")
        .Select(file => int.Parse(Path.GetFileNameWithoutExtension(file), CultureInfo.InvariantCulture)).Order()];
}
