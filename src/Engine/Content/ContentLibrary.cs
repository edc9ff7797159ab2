using System.Collections;
using System.Reflection;

namespace Engine;

/// <summary>
/// The records that designers write: weapons, chests, sounds and many more. All records of a class are read when the first is needed. Every
/// <see cref="GameProcess"/> shares them, so never change one.
/// </summary>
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
        public readonly HashSet<string> onlyInherited = [];
    }

    sealed record Entry(object Record, string File, IComparable Order);

    public static ContentLibrary Game { get; } = new(FindFolder());

    public string Root => root;

    /// <summary>Values that must follow a rule, such as <see cref="AtLeastAttribute"/>. <see cref="Check"/> tests them.</summary>
    internal List<(ContentRuleAttribute Rule, ContentSection Value)> Ruled { get; } = [];

    /// <summary>Returns all records of a class, sorted by file name. If the names are values of an enum, the enum's order is used instead.</summary>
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

    /// <summary>Returns the only record of a class that has a single file.</summary>
    public T One<T>() where T : class, new() => All<T>()[0];

    public string? ReadText(string path) => File.Exists(Path.Combine(root, path)) ? File.ReadAllText(Path.Combine(root, path)) : null;

    public List<ContentProblem> Check(IEnumerable<Type> kinds)
    {
        lock (gate)
        {
            foreach (var kind in kinds) Open(kind);
            ReadNamed();
            return [.. problems, .. Ruled.SelectMany(static ruled => ruled.Rule.Check(ruled.Value))];
        }
    }

    /// <summary>Returns the record with this name, or null. The record may still be empty, because its file is read later.</summary>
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

    /// <summary>Returns the records of a class. At first the records are empty. <see cref="ReadNamed"/> reads their values from the files.</summary>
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
                shelf.onlyInherited.Add(name);
                continue;
            }
            var record = Activator.CreateInstance(ClassOf(file, type))!;
            nameField?.SetValue(record, id);
            shelf.byName[name] = record;
            named.Add(new(record, file, (IComparable)id));
        }
        foreach (var entry in named.OrderBy(entry => entry.Order))
        {
            shelf.records.Add(entry.Record);
            unread.Enqueue(entry);
        }
        foreach (var parent in shelf.onlyInherited)
            if (!Array.Exists(files, file => Parse(file)?.Text(Inherits) == parent))
                problems.Add(new($"content/{place.Path}/{parent}.json", 0,
                    $"This file is never used: its name is no {nameField!.FieldType.Name}, and no other file inherits it."));
        return shelf;
    }

    void Read(Entry entry)
    {
        foreach (var file in Lineage(entry.File, problems))
            if (Parse(file) is { } text) new ContentJson(problems, this).Fill(entry.Record, text, isHeader: name => name is Inherits or Class);
    }

    /// <summary>Returns a file and all files that it inherits, directly or through others. Each file comes after the one that it inherits.</summary>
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

    /// <summary>Returns the class of a file's record. This is the given type, or a subclass that the file names.</summary>
    Type ClassOf(string file, Type type)
    {
        if (Parse(file)?.Text(Class) is not { } name) return type;
        if (type.Assembly.GetType($"{type.Namespace}.{name}") is { } special && special.IsSubclassOf(type)) return special;
        problems.Add(new($"content/{file}", 0, $"{type.Name} has no subclass {name}."));
        return type;
    }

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
        // A debug build reads the project's own content folder, so that saved edits take effect immediately.
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (Directory.Exists(Path.Combine(folder.FullName, "src")) && Directory.Exists(Path.Combine(folder.FullName, "content")))
                return Path.Combine(folder.FullName, "content");
#endif
        return Path.Combine(AppContext.BaseDirectory, "content");
    }
}
