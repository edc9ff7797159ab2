using System.Collections;
using System.Reflection;

namespace Engine;

/// <summary>
/// The authored records of a folder. All records of a kind are read when the first is wanted, together with the records that they name. Never change
/// a record: all runs of the game share the records.
/// </summary>
/// <param name="root">the folder "content"</param>
public sealed partial class ContentLibrary(string root)
{
    const string Inherits = "inherits", Class = "class";

    readonly Lock gate = new();
    readonly Dictionary<Type, Shelf> shelves = [];
    readonly Queue<Entry> unread = new();
    readonly Dictionary<string, ContentSection?> texts = [];
    readonly List<ContentProblem> problems = [];

    sealed class Shelf(IList records)
    {
        public readonly IList records = records;
        public readonly Dictionary<string, object> byName = [];

        /// <summary>The names of files that only exist to be inherited by other files.</summary>
        public readonly HashSet<string> parents = [];
    }

    sealed record Entry(object Record, Shelf Shelf, string File, IComparable Order);

    /// <summary>The content beside the program. In a debug build this is the project's own folder: see <see cref="Watch"/>.</summary>
    public static ContentLibrary Game { get; } = new(FindFolder());

    public string Root => root;

    /// <summary>The values that a <see cref="ContentRuleAttribute"/> checks, from all records read so far.</summary>
    internal List<(ContentRuleAttribute Rule, ContentSection Value)> Ruled { get; } = [];

    /// <summary>Sorted by file name. If an enum lists the names, the records have the order of the enum.</summary>
    public List<T> All<T>() where T : class, new()
    {
        lock (gate)
        {
            var shelf = Open(typeof(T));
            ReadAll();
            return (List<T>)shelf.records;
        }
    }

    public T? Get<T>(string name) where T : class, new()
    {
        lock (gate)
        {
            var found = Find(typeof(T), name);
            ReadAll();
            return (T?)found;
        }
    }

    /// <summary>For a kind that has a single file.</summary>
    public T One<T>() where T : class, new() => All<T>()[0];

    /// <summary>For a file that holds no record.</summary>
    public string? ReadText(string path) => File.Exists(Path.Combine(root, path)) ? File.ReadAllText(Path.Combine(root, path)) : null;

    /// <summary>Returns the faults of the content instead of throwing them.</summary>
    public List<ContentProblem> Check(IEnumerable<Type> kinds)
    {
        lock (gate)
        {
            foreach (var kind in kinds) Open(kind);
            ReadNamed();
            return [.. problems, .. Ruled.SelectMany(static ruled => ruled.Rule.Check(ruled.Value))];
        }
    }

    /// <summary>While the content is being read, the record may still be empty.</summary>
    internal object? Find(Type type, string name) => Open(type).byName.GetValueOrDefault(name);

    void ReadNamed()
    {
        while (unread.TryDequeue(out var entry))
        {
            Read(entry);
            read.Add(entry);
        }
    }

    void ReadAll()
    {
        ReadNamed();
        if (problems.Count > 0) throw new ContentException([.. problems]);
    }

    /// <summary>Creates empty records. They are filled later, because they may refer to each other.</summary>
    Shelf Open(Type type)
    {
        if (shelves.TryGetValue(type, out var known)) return known;
        var place = type.GetCustomAttribute<ContentOfAttribute>() ?? throw new ArgumentException($"{type.Name} has no [ContentOf].");
        var shelf = shelves[type] = new((IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(type))!);
        var nameField = type.GetFields().FirstOrDefault(field => field.IsDefined(typeof(FileNameAttribute)));
        string[] files = place.IsFile ? [place.Path] : [.. Directory.GetFiles(Path.Combine(root, place.Path), "*.json")
            .Select(file => $"{place.Path}/{Path.GetFileName(file)}").Order(StringComparer.Ordinal)];
        var named = new List<Entry>();
        foreach (var file in files)
        {
            var name = Path.GetFileNameWithoutExtension(file);
            object id = name;
            if (nameField is { FieldType.IsEnum: true } && !Enum.TryParse(nameField.FieldType, name, out id!))
            {
                shelf.parents.Add(name);
                continue;
            }
            var record = Activator.CreateInstance(ClassOf(file, type))!;
            nameField?.SetValue(record, id);
            shelf.byName[name] = record;
            named.Add(new(record, shelf, file, (IComparable)id));
        }
        foreach (var entry in named.OrderBy(entry => entry.Order))
        {
            shelf.records.Add(entry.Record);
            unread.Enqueue(entry);
        }
        foreach (var parent in shelf.parents)
            if (!named.Exists(entry => Parse(entry.File)?.Text(Inherits) == parent))
                problems.Add(new($"content/{place.Path}/{parent}.json", 0,
                    $"{parent} is not a {nameField!.FieldType.Name}, and no record inherits {parent}."));
        return shelf;
    }

    /// <summary>Reads the files that the record inherits, and its own file last.</summary>
    void Read(Entry entry)
    {
        foreach (var file in Lineage(entry.File, problems))
            if (Parse(file) is { } text) new ContentJson(problems, this).Fill(entry.Record, text, isHeader: name => name is Inherits or Class);
    }

    /// <summary>
    /// All files that a file inherits, beginning with the first ancestor, and then the file itself. Records inherit from their own folder, templates
    /// from any template.
    /// </summary>
    List<string> Lineage(string heir, List<ContentProblem> faults)
    {
        var files = new List<string> { heir };
        while (Parse(files[0])?.Text(Inherits) is { } parent)
        {
            var file = heir.StartsWith(TemplateFolder, StringComparison.Ordinal)
                ? TemplateFiles.GetValueOrDefault(parent) : $"{Path.GetDirectoryName(heir)}/{parent}.json";
            if (file == null || !File.Exists(Path.Combine(root, file))) return Fail($"There is no {parent} to inherit.");
            if (files.Contains(file)) return Fail("It inherits itself.");
            files.Insert(0, file);
        }
        return files;

        List<string> Fail(string why)
        {
            faults.Add(new($"content/{files[0]}", 0, why));
            return files;
        }
    }

    /// <summary>A file may name a subclass for its record: <c>"class": "CustomSoundEffect"</c>.</summary>
    Type ClassOf(string file, Type type)
    {
        if (Parse(file)?.Text(Class) is not { } name) return type;
        if (type.Assembly.GetType($"{type.Namespace}.{name}") is { } special && special.IsSubclassOf(type)) return special;
        problems.Add(new($"content/{file}", 0, $"{type.Name} has no subclass {name}."));
        return type;
    }

    /// <summary>If the file can't be read, reports the fault and returns null.</summary>
    ContentSection? Parse(string file)
    {
        if (texts.TryGetValue(file, out var known)) return known;
        try
        {
            return texts[file] = ContentSection.Parse($"content/{file}", File.ReadAllBytes(Path.Combine(root, file)));
        }
        catch (ContentException fault)
        {
            problems.AddRange(fault.Problems);
            return texts[file] = null;
        }
    }

    static string FindFolder()
    {
#if DEBUG
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (Directory.Exists(Path.Combine(folder.FullName, "src")) && Directory.Exists(Path.Combine(folder.FullName, "content")))
                return Path.Combine(folder.FullName, "content");
#endif
        return Path.Combine(AppContext.BaseDirectory, "content");
    }
}
