using System.Collections.Frozen;
using Newtonsoft.Json.Linq;

namespace Game;

/// <summary>Everything the game says, by key, from the files under content/texts. They are read once and never change.</summary>
public static class GameTexts
{
    static readonly FrozenDictionary<string, string> texts = Read(Path.Combine(ContentLibrary.Game.Root, "texts"));

    public static IReadOnlyCollection<string> Keys => texts.Keys;

    public static bool Has(string key) => texts.ContainsKey(key);

    /// <summary>The text, or the key itself where nobody has written one.</summary>
    public static string Find(string key) => texts.GetValueOrDefault(key, key);

    static FrozenDictionary<string, string> Read(string folder)
    {
        var read = new Dictionary<string, string>();
        foreach (var file in Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal))
            foreach (var (key, text) in JObject.Parse(File.ReadAllText(file)))
                if (!read.TryAdd(key, (string)text!)) throw new InvalidDataException($"{Path.GetFileName(file)} says {key} again.");
        return read.ToFrozenDictionary();
    }
}
