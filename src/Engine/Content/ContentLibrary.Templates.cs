/*
 * Finds templates by name and builds their objects. FindTemplate caches a template made with a
 * build delegate; when that delegate is called, Build gets the file and its ancestors from
 * Lineage, calls the recipe, and lays the sections of each file over the result. Faults in the
 * sections go to a list for this one build, while faults in records go to the library's own list,
 * which ReadAll throws. Lookups and builds hold the gate, which the same thread can enter again
 * when a section names another template.
 */
using System.Numerics;
using System.Text.Json;

namespace Engine;

// Each template is a JSON file. Its "recipe" is the name of the method that builds the object. The sections then change the object's components:
// each section has the name of a component class, and sets the fields of that component. If the object has no such component, the section adds it.
// Only classes marked [AddOn] can be added.
public sealed partial class ContentLibrary
{
    const string TemplateFolder = "templates";
    const string Recipe = "recipe";
    const string Scale = "scale";

    readonly Dictionary<(string Name, Type Type), Template> templates = [];
    /// <summary>
    /// Null means that the folder must be searched again; TakeUp resets it after a file is saved.
    /// </summary>
    Dictionary<string, string>? templateFiles;

    public Template Template(string name) => FindTemplate(name) ?? throw new KeyNotFoundException($"There is no template {name}.");

    public Template<T> Template<T>(string name) where T : Component =>
        (Template<T>?)FindTemplate(name, typeof(Template<T>)) ?? throw new KeyNotFoundException($"There is no template {name}.");

    public Template? FindTemplate(string? name) => name == null ? null : (Template?)FindTemplate(name, typeof(Template));

    public IReadOnlyCollection<string> TemplateNames => TemplateFiles.Keys;

    /// <summary>
    /// The key is the file name without folder or extension. Names must therefore be unique across
    /// subfolders, because ToDictionary throws on a duplicate key.
    /// </summary>
    Dictionary<string, string> TemplateFiles => templateFiles ??= Directory.Exists(Path.Combine(root, TemplateFolder))
        ? Directory.GetFiles(Path.Combine(root, TemplateFolder), "*.json", SearchOption.AllDirectories)
            .ToDictionary(file => Path.GetFileNameWithoutExtension(file), file => Path.GetRelativePath(root, file).Replace('\\', '/'))
        : [];

    /// <summary>Always returns the same template for the same name and type: pools rely on it.</summary>
    internal object? FindTemplate(string name, Type type)
    {
        lock (gate)
        {
            if (templates.TryGetValue((name, type), out var known)) return known;
            // An unknown name is not cached, so it can be found once its file exists and the file
            // list is renewed.
            if (!TemplateFiles.ContainsKey(name)) return null;
            Func<SceneObject> build = () => Build(name);
            return templates[(name, type)] = (Template)Activator.CreateInstance(type, name, build)!;
        }
    }

    SceneObject Build(string name)
    {
        var faults = new List<ContentProblem>();
        lock (gate)
        {
            var made = Build(name, faults);
            // Sections may have named records that are still unread, so these are filled before
            // the object is handed out.
            ReadAll();
            return faults.Count == 0 ? made : throw new ContentException(faults);
        }
    }

    SceneObject Build(string name, List<ContentProblem> faults)
    {
        var layers = Lineage(TemplateFiles[name], faults).ConvertAll(Parse).OfType<ContentSection>().ToList();
        // Parents come first in the layers, so the last recipe wins: the file's own, or else that
        // of its nearest ancestor.
        var recipe = layers.Select(layer => layer.Text(Recipe)).LastOrDefault(named => named != null);
        if (recipe == null || RecipesAttribute.Find(recipe) is not { } build)
            throw new ContentException([.. faults, new($"content/{TemplateFiles[name]}", 0, $"There is no recipe {recipe}.")]);
        var made = build();
        made.Name = name;
        foreach (var layer in layers) Fill(made, layer, faults);
        return made;
    }

    internal void FillOrThrow(object target, ContentSection section)
    {
        var faults = new List<ContentProblem>();
        lock (gate)
        {
            // Fields without faults are already set when this method throws.
            new ContentJson(faults, this).Fill(target, section);
            ReadAll();
        }
        if (faults.Count > 0) throw new ContentException(faults);
    }

    void Fill(SceneObject made, ContentSection layer, List<ContentProblem> faults)
    {
        var reader = new ContentJson(faults, this);
        // Listed anew for each layer, after earlier layers have added their components.
        var components = made.AllInChildren<Component>(inactiveToo: true);
        foreach (var (name, section) in layer.Members)
        {
            if (name is Recipe or Inherits) continue;
            // A scale that is no number falls through to the branches below.
            if (name == Scale && section.Kind == JsonValueKind.Number) made.LocalScale = new Vector3(section.Value.GetSingle());
            else if (section.Kind == JsonValueKind.Object && OfClassOrSubclass(components, name) is { Count: > 0 } named)
                named.ForEach(component => reader.Fill(component, section));
            else if (section.Kind == JsonValueKind.Object && AddOnAttribute.Find(name) is { } addOn)
                reader.Fill(made.Add(addOn), section);
            else reader.Report(section, $"The recipe makes no {name}.");
        }
    }

    /// <summary>
    /// Subclasses count only if no component has exactly this class. If B derives from A, a section
    /// "A" changes just the A components when there are any, and otherwise the B ones.
    /// </summary>
    static List<Component> OfClassOrSubclass(List<Component> components, string name) =>
        components.FindAll(component => component.GetType().Name == name) is { Count: > 0 } exactly ? exactly
            : components.FindAll(component =>
            {
                var type = component.GetType().BaseType;
                while (type != null && type.Name != name) type = type.BaseType;
                return type != null;
            });
}
