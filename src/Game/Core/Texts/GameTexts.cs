using System.Collections.Frozen;

namespace Game;

/// <summary>All texts of the game, from the files in content/texts.</summary>
public static class GameTexts
{
    static readonly ContentPart<FrozenDictionary<string, string>> texts = new("texts", Read);

    public static IReadOnlyCollection<string> Keys => texts.Value.Keys;

    public static bool Has(string key) => texts.Value.ContainsKey(key);

    /// <summary>Returns the text with this key, or the key itself if there is no such text.</summary>
    public static string Find(string key) => texts.Value.GetValueOrDefault(key, key);

    static FrozenDictionary<string, string> Read(string folder)
    {
        var read = new Dictionary<string, string>();
        foreach (var file in Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal))
            foreach (var (key, text) in ContentSection.Parse($"content/texts/{Path.GetFileName(file)}", File.ReadAllBytes(file)).Members)
                if (!read.TryAdd(key, text.ToString())) throw new ContentException([new(text.File, text.Line, $"{key} has two texts.")]);
        return read.ToFrozenDictionary();
    }
}
