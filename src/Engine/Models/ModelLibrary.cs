using System.Collections.Concurrent;

namespace Engine;

/// <summary>All models of a folder. Each is built when it is first needed, and then kept.</summary>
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

    /// <summary>The names of all models, except those that can only be parts of other models.</summary>
    public IEnumerable<string> Names => models.Values.Where(model => model.Colors.Count == 0).Select(model => model.Name);

    public bool Has(string name) => models.ContainsKey(name);

    /// <param name="detail">how finely the model is built: 1 for a battle, 2 for things near the camera</param>
    public Model Get(string name, float detail = 1) => built.GetOrAdd((name, detail), key => Build(key.Item1, key.Item2));

    /// <summary>Builds a new copy of a model at each call. <see cref="Get"/> builds it once, and then returns the same copy.</summary>
    /// <param name="paints">new colours for the model, by name; shapes whose colour is null are left out</param>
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
                if (!models.TryAdd(model.Name, model)) throw line.Wrong($"Another model is already called {model.Name}.");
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

/// <param name="Colors">the names of the colours that another model must set when it uses this model</param>
sealed record ModelText(string Name, List<string> Colors)
{
    public readonly List<TextLine> Lines = [];
}
