using System.Collections.Concurrent;

namespace Engine;

/// <summary>All models that the texts of a folder describe. Each model is built when it is first wanted, and then kept.</summary>
public sealed class ModelLibrary
{
    readonly Dictionary<string, ModelText> models = [];
    readonly Dictionary<string, Color?> colors = [];
    readonly ConcurrentDictionary<(string, float), Model> built = new();

    public static ModelLibrary Read(string folder)
    {
        var library = new ModelLibrary();
        foreach (var file in Directory.EnumerateFiles(folder, "*.model", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            library.Add("content/models/" + Path.GetRelativePath(folder, file).Replace('\\', '/'), File.ReadAllLines(file));
        return library;
    }

    /// <summary>The models that can be built alone. Models that are only parts of others, and get their colours from them, are left out.</summary>
    public IEnumerable<string> Names => models.Values.Where(model => model.Colors.Count == 0).Select(model => model.Name);

    public bool Has(string name) => models.ContainsKey(name);

    /// <param name="detail">1 for the crowd of a battle; 2 for things near the camera</param>
    public Model Get(string name, float detail = 1) => built.GetOrAdd((name, detail), key => Build(key.Item1, key.Item2));

    /// <summary>Builds the model in other paints. Solids with a null paint are left out. The library does not keep the result.</summary>
    public Model Build(string name, float detail = 1, IReadOnlyDictionary<string, Color?>? paints = null) =>
        new ModelReader(this, detail).Read(Text(name), paints);

    public void Add(string file, string[] lines)
    {
        ModelText? model = null;
        for (var i = 0; i < lines.Length; i++)
        {
            var words = TextLine.Words(lines[i]);
            if (words.Length == 0) continue;
            var line = new TextLine(words, file, i + 1);
            if (words[0] == "model")
            {
                model = new(line.Word("the model's name"), []);
                while (!line.IsAtEnd) model.Colors.Add(line.Word("the name of a colour"));
                if (!models.TryAdd(model.Name, model)) throw line.Wrong($"There is another model {model.Name}.");
            }
            else if (model != null) model.Lines.Add(line);
            else if (words[0] == "color")
                colors[line.Word("a name")] = line.PaintOrNone(name => name == "none" ? null : colors[name]);
            else throw line.Wrong("Only colours may stand before the first model.");
        }
    }

    internal ModelText Text(string name) => models.TryGetValue(name, out var text) ? text
        : throw new KeyNotFoundException($"There is no model {name}.");

    internal bool Knows(string name, out Color? color) => colors.TryGetValue(name, out color);
}

/// <summary>The lines of one model, not yet read.</summary>
/// <param name="Colors">the names of the model's colour parameters</param>
sealed record ModelText(string Name, List<string> Colors)
{
    public readonly List<TextLine> Lines = [];
}
