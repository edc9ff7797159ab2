/*
 * Reads the game's balance from the JSON files in its content folder and puts it into every new
 * configuration. ReadBalance turns each key into an action that sets the public field of the same
 * name, and the constructor runs these actions. CheckTables separately compares the tables'
 * entries with the types marked BalanceTable; if it returns problems, the content check throws.
 * MendTables works on a configuration that holds received values and uses a fresh one for
 * comparison.
 */
using System.Buffers;
using System.Reflection;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using Newtonsoft.Json.Linq;

namespace Game;

public sealed partial class CorvaneGameConfig
{
    const string Folder = "balance";

    /// <summary>
    /// The relaxed encoder keeps characters such as é or &amp; as they are, where the default would
    /// write escapes into the table texts.
    /// </summary>
    static readonly JsonWriterOptions Compact = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    static readonly ContentPart<Action<CorvaneGameConfig>[]> balance = new(Folder, ReadBalance,
        check: static () =>
        {
            if (CheckTables() is { Count: > 0 } problems) throw new ContentException(problems);
        },
        taken: static _ => Corvane.remoteConfig.game_settings = new());

    public CorvaneGameConfig()
    {
        // Reaches every public instance field, since ReadBalance throws if one of them has no
        // action.
        foreach (var set in balance.Value) set(this);
    }

    /// <summary>Replaces each unreadable table with the game's own table. Returns the names of the replaced tables.</summary>
    public List<string> MendTables()
    {
        var own = new CorvaneGameConfig();
        // Only a field whose own text starts with [ or { counts as a table. If that text is [1,2],
        // a received [1,2 is replaced, but an empty text, null or a number stays as received.
        // ToList fixes the choice before the loop writes; evaluated later, the query would find
        // nothing left to name.
        var broken = typeof(CorvaneGameConfig).GetFields(BindingFlags.Public | BindingFlags.Instance).Where(field =>
            field.GetValue(own) is string and ['[' or '{', ..] && field.GetValue(this) is string { Length: > 0 } received
            && !field.GetValue(own)!.Equals(received) && !IsTable(received)).ToList();
        foreach (var field in broken) field.SetValue(this, field.GetValue(own));
        return broken.ConvertAll(static field => field.Name);
    }

    static bool IsTable(string text)
    {
        try
        {
            // A lone value such as 5 parses too, but it is no container and so no table.
            return JToken.Parse(text) is JContainer;
        }
        catch (Newtonsoft.Json.JsonException)
        {
            return false;
        }
    }

    /// <summary>Reads the balance from its files. Each returned action sets one value of a configuration.</summary>
    static Action<CorvaneGameConfig>[] ReadBalance(string folder)
    {
        var problems = new List<ContentProblem>();
        var values = new Dictionary<string, Action<CorvaneGameConfig>>();
        foreach (var file in ParseAll(folder))
            foreach (var (name, value) in file.Members)
            {
                if (typeof(CorvaneGameConfig).GetField(name) is not { } field)
                    problems.Add(new(value.File, value.Line, $"The configuration has no {name}."));
                else if (!TryRead(value.Value, field.FieldType, out var read))
                    problems.Add(new(value.File, value.Line, $"{name} is no {field.FieldType.Name}."));
                else if (!values.TryAdd(name, record => field.SetValue(record, read)))
                    problems.Add(new(value.File, value.Line, $"{name} is set twice."));
            }
        // A subfolder is a table with a file for each entry.
        foreach (var list in Directory.GetDirectories(folder))
        {
            // The folder's name must be that of a public text field. Two files with {"a":1} and
            // {"a":2} become [{"a":1},{"a":2}]. Add throws if a file outside the subfolders has
            // already set the field.
            var field = typeof(CorvaneGameConfig).GetField(Path.GetFileName(list))!;
            var read = $"[{string.Join(',', ParseAll(list).Select(static entry => ToText(entry.Value)))}]";
            values.Add(field.Name, record => field.SetValue(record, read));
        }
        foreach (var field in typeof(CorvaneGameConfig).GetFields(BindingFlags.Public | BindingFlags.Instance))
            if (!values.ContainsKey(field.Name)) problems.Add(new($"content/{Folder}", 0, $"No file sets {field.Name}."));
        return problems.Count == 0 ? [.. values.Values] : throw new ContentException(problems);
    }

    /// <summary>
    /// Checks the entries of the balance tables in the game's own files, and returns their faults. A server's tables are not checked here, because a
    /// newer server may send unknown entries.
    /// </summary>
    public static List<ContentProblem> CheckTables()
    {
        var problems = new List<ContentProblem>();
        var reader = new ContentJson(problems);
        var forms = (from type in typeof(CorvaneGameConfig).Assembly.GetTypes()
                     from table in type.GetCustomAttributes<BalanceTableAttribute>()
                     select (table.Name, type)).ToDictionary(static form => form.Name, static form => form.type);
        var folder = Path.Combine(ContentLibrary.Game.Root, Folder);
        foreach (var (name, value) in ParseAll(folder).SelectMany(static file => file.Members)) Check(name, value);
        foreach (var list in Directory.GetDirectories(folder))
            foreach (var entry in ParseAll(list)) Check(Path.GetFileName(list), entry);
        return problems;

        void Check(string name, ContentSection value)
        {
            // A name without a marked type is skipped. An array is checked as an array of that
            // type; an object, such as one file of a subfolder, as the type itself.
            if (forms.TryGetValue(name, out var type)) reader.Check(value, value.Kind == JsonValueKind.Array ? type.MakeArrayType() : type);
        }
    }

    /// <summary>
    /// Ordinal order makes the order of entries independent of the file system and culture: 10.json
    /// comes before 2.json.
    /// </summary>
    static IEnumerable<ContentSection> ParseAll(string folder) => Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal)
        .Select(static path => ContentSection.Parse($"content/{Path.GetRelativePath(ContentLibrary.Game.Root, path).Replace('\\', '/')}",
            File.ReadAllBytes(path)));

    static bool TryRead(JsonElement value, Type type, out object? read)
    {
        // An int field takes 3 but neither 2.5 nor "3"; a float field takes both numbers. What
        // matches no case, such as true or null, gives null and so false.
        read = value.ValueKind switch
        {
            JsonValueKind.Object or JsonValueKind.Array when type == typeof(string) => ToText(value),
            JsonValueKind.String when type == typeof(string) => value.GetString(),
            JsonValueKind.Number when type == typeof(int) && value.TryGetInt32(out var whole) => whole,
            JsonValueKind.Number when type == typeof(float) => value.GetSingle(),
            _ => null,
        };
        return read != null;
    }

    static string ToText(JsonElement table)
    {
        var text = new ArrayBufferWriter<byte>();
        // The writer buffers its output, so it must be disposed before the text is taken from
        // WrittenSpan.
        using (var writer = new Utf8JsonWriter(text, Compact)) table.WriteTo(writer);
        return Encoding.UTF8.GetString(text.WrittenSpan);
    }
}
