using System.Collections.Concurrent;
using System.Globalization;

namespace Game;

/// <summary>All stages by their numbers. Each file is read when its stage is first wanted.</summary>
public static class StageLibrary
{
    static readonly ContentPart<Folder> stages = new("stages", path => new(path));

    /// <summary>In ascending order.</summary>
    public static IReadOnlyList<int> Ids => stages.Value.Ids;

    public static StageText Get(int id) => stages.Value.Get(id);

    sealed class Folder(string path)
    {
        readonly ConcurrentDictionary<int, StageText> texts = [];

        public readonly int[] Ids = [.. Directory.GetFiles(path, "*.txt")
            .Select(file => int.Parse(Path.GetFileNameWithoutExtension(file), CultureInfo.InvariantCulture)).Order()];

        public StageText Get(int id) => texts.GetOrAdd(id, id => StageText.Read(Path.Combine(path, $"{id}.txt")));
    }
}
