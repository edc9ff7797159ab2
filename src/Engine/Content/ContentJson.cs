/*
 * Turns parsed JSON values into objects by reflection. Fill walks the members of a section, finds
 * each in the cached field table of the target's type, and has Read convert the token to the
 * field's type. Read picks a reader by type, and the readers come back to Read or Fill for list
 * items, map values and inner objects. Faults are added to the problems list instead of being
 * thrown, and callers compare its count before and after a read to learn whether the value may be
 * stored. Types with files of their own are written as names and looked up in the library.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Numerics;
using System.Reflection;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Fills the public fields of objects from JSON that designers write. All faults are collected with file and line; reading does not stop at
/// the first.
/// </summary>
public sealed class ContentJson(ICollection<ContentProblem> problems, ContentLibrary? library = null)
{
    /// <summary>
    /// Static, so all readers in the process share it, also across threads. An entry depends only
    /// on the type and never has to be refreshed.
    /// </summary>
    static readonly ConcurrentDictionary<Type, Dictionary<string, Field>> fieldsOfTypes = new();
    static readonly ConcurrentDictionary<Type, bool> hasOwnFiles = new();

    sealed record Field(FieldInfo Info, ContentRuleAttribute[] Rules);

    public static void FillOrThrow(object target, ContentSection section) => ContentLibrary.Game.FillOrThrow(target, section);

    /// <summary>
    /// Sets the fields found in the record. All other fields keep their values. Inner objects and maps are filled in the same way,
    /// but lists and structs are replaced as a whole.
    /// </summary>
    /// <param name="isHeader">returns true for names that are not fields, such as "inherits"; they are skipped</param>
    public void Fill(object target, ContentSection record, Predicate<string>? isHeader = null)
    {
        var fields = FieldsOf(target.GetType());
        var said = new HashSet<string>();
        foreach (var (name, token) in record.Members)
        {
            // The later of two equal names wins: this report comes before the count is taken
            // below, so the second value is still read and stored.
            if (!said.Add(name)) Report(token, $"{name} appears twice.");
            if (isHeader?.Invoke(name) ?? false) continue;
            if (!fields.TryGetValue(name, out var field))
            {
                Report(token, $"{target.GetType().Name} has no field {name}.");
                continue;
            }
            // Null can be a proper value, so the result alone cannot show a failure. A grown count
            // does, and the field then keeps its old value.
            var before = problems.Count;
            var value = Read(token, field.Info.FieldType, field.Info);
            if (problems.Count > before) continue;
            field.Info.SetValue(target, value);
            // With a library the rule is only queued, and ContentLibrary.Check tests it later;
            // without one it is tested at once. Either way the value is already stored, and a
            // broken rule does not undo that.
            foreach (var rule in field.Rules)
                if (library != null) library.Ruled.Add((rule, token));
                else
                    foreach (var problem in rule.Check(token)) problems.Add(problem);
        }

        // Reuses the field's present value if the token is an object: with A and B present, {"A":
        // 1} changes A and keeps B. If the field is null or holds a list or a named record, the
        // general Read supplies the value.
        object? Read(ContentSection token, Type type, FieldInfo field) =>
            token.Kind == JsonValueKind.Object && type.IsClass && field.GetValue(target) is { } present
                ? IsInnerRecord(type) ? Refill(present, token) : present is IDictionary map ? ReadMap(token, map) : this.Read(token, type)
                : this.Read(token, type);
    }

    /// <summary>
    /// Reads the value only for the problems that this reports, and drops the result.
    /// </summary>
    public void Check(ContentSection value, Type type) => Read(value, type);

    /// <summary>
    /// Works in place, so members without faults stay changed even if another member of the same
    /// object has one.
    /// </summary>
    object Refill(object present, ContentSection record)
    {
        Fill(present, record);
        return present;
    }

    /// <summary>
    /// Returns null both for a JSON null and after a reported fault. The order of the cases
    /// matters: types with their own files must be caught before the last line, which would create
    /// a new object instead of looking one up.
    /// </summary>
    object? Read(ContentSection token, Type type)
    {
        if (token.Kind == JsonValueKind.Null)
        {
            if (type.IsValueType && Nullable.GetUnderlyingType(type) == null) Report(token, $"A {type.Name} cannot be null.");
            return null;
        }
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(ContentSection)) return token;
        if (type == typeof(string)) return token.Kind == JsonValueKind.String ? token.Value.GetString() : Wrong(token, "a text");
        if (type == typeof(bool))
            return token.Kind is JsonValueKind.True or JsonValueKind.False ? token.Value.GetBoolean() : Wrong(token, "true or false");
        // Fractions are rounded, not refused, and halves go to the even neighbour: 2.5 gives 2 and
        // 3.5 gives 4.
        if (type == typeof(int)) return IsNumber(token) ? (int)Math.Round(token.Value.GetDouble()) : Wrong(token, "a whole number");
        if (type == typeof(float)) return IsNumber(token) ? token.Value.GetSingle() : Wrong(token, "a number");
        if (type == typeof(double)) return IsNumber(token) ? token.Value.GetDouble() : Wrong(token, "a number");
        if (type.IsEnum) return ReadEnum(token, type);
        if (type == typeof(Color)) return ReadText(token, text => Color.Hex(text), "a colour like \"#22E1F2\"");
        if (type == typeof(Ease)) return ReadText(token, text => Ease.Parse(text), "an ease like \"OutBack\" or \"OutBack(2)\"");
        if (type == typeof(AudioClip)) return ReadClip(token);
        if (type == typeof(Vector2)) return ReadNumbers(token, 2) is { } xy ? new Vector2(xy[0], xy[1]) : null;
        if (type == typeof(Vector3)) return ReadNumbers(token, 3) is { } xyz ? new Vector3(xyz[0], xyz[1], xyz[2]) : null;
        if (type.IsArray) return ReadList(token, type.GetElementType()!, toArray: true);
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
            return ReadList(token, type.GetGenericArguments()[0], toArray: false);
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Dictionary<,>))
            return token.Kind == JsonValueKind.Object ? ReadMap(token, (IDictionary)Activator.CreateInstance(type)!) : Wrong(token, "an object");
        if (HasOwnFiles(type)) return ReadReference(token, type);
        // The type needs a public constructor without parameters. Members that the JSON leaves out
        // keep the values which that constructor gives them.
        return token.Kind == JsonValueKind.Object ? Refill(Activator.CreateInstance(type)!, token) : Wrong(token, $"an object ({type.Name})");
    }

    /// <summary>
    /// True for types that are written as a name. A class whose records are in a single .json file
    /// is not one of them, so it is read as an inner object.
    /// </summary>
    static bool HasOwnFiles(Type type) => hasOwnFiles.GetOrAdd(type, static type =>
        typeof(Template).IsAssignableFrom(type) || type.GetCustomAttribute<ContentOfAttribute>() is { IsFile: false });

    /// <summary>
    /// Decides which present objects may be refilled. Records with their own files are shared by
    /// all who name them, so refilling one here would change it everywhere.
    /// </summary>
    static bool IsInnerRecord(Type type) => type != typeof(string) && !typeof(IEnumerable).IsAssignableFrom(type) && !HasOwnFiles(type);

    static bool IsNumber(ContentSection token) => token.Kind == JsonValueKind.Number;

    /// <summary>Reads a value of an enumeration. Several flags are written as a list of names.</summary>
    object? ReadEnum(ContentSection token, Type type)
    {
        // Enum.TryParse takes flags separated by commas: ["A", "B"] becomes "A,B", and the two
        // values are combined. An empty list gives an empty text, which is reported.
        var names = token.Kind == JsonValueKind.Array ? string.Join(',', token.Items) : token.Kind == JsonValueKind.String ? token.Value.GetString()!
            : "";
        // TryParse would also accept a number such as "3", so a text that starts with a digit is
        // refused first.
        if (names.Length > 0 && !char.IsAsciiDigit(names[0]) && Enum.TryParse(type, names, out var value)) return value;
        Report(token, $"There is no {type.Name} {token}.");
        return null;
    }

    /// <summary>
    /// Only a FormatException from parse counts as a fault of the text; other exceptions reach the
    /// caller.
    /// </summary>
    object? ReadText(ContentSection token, Func<string, object> parse, string expected)
    {
        try
        {
            if (token.Kind == JsonValueKind.String) return parse(token.Value.GetString()!);
        }
        catch (FormatException)
        {
            // reported below
        }
        return Wrong(token, expected);
    }

    object? ReadClip(ContentSection token)
    {
        // A single text is treated as a list with one line.
        var lines = token.Kind == JsonValueKind.Array ? token.Items : [token];
        if (lines.Any(line => line.Kind != JsonValueKind.String)) return Wrong(token, "a list of tones");
        try
        {
            return AudioClip.Of(token.File, lines.Select(line => line.Value.GetString()!));
        }
        catch (FormatException fault)
        {
            Report(token, fault.Message);
            return null;
        }
    }

    float[]? ReadNumbers(ContentSection token, int count)
    {
        // The length must match exactly: with a count of 2, [1, 2] is read, but [1] and [1, 2, 3]
        // are reported.
        if (token.Kind == JsonValueKind.Array && token.Value.GetArrayLength() == count && token.Items.All(IsNumber))
            return [.. token.Items.Select(number => number.Value.GetSingle())];
        Wrong(token, $"a list of {count} numbers");
        return null;
    }

    object? ReadList(ContentSection token, Type type, bool toArray)
    {
        if (token.Kind != JsonValueKind.Array) return Wrong(token, $"a list of {type.Name}");
        var list = (IList)(toArray
            ? Array.CreateInstance(type, token.Value.GetArrayLength())
            : Activator.CreateInstance(typeof(List<>).MakeGenericType(type))!);
        var place = 0;
        foreach (var item in token.Items)
        {
            var before = problems.Count;
            var value = Read(item, type);
            // Reading goes on after a faulty item, so the faults of later items are reported too.
            // The list is then incomplete, but the caller sees the grown count and does not store
            // it.
            if (problems.Count > before) continue;
            if (toArray) list[place++] = value;
            else list.Add(value);
        }
        return list;
    }

    IDictionary ReadMap(ContentSection record, IDictionary map)
    {
        var (keys, values) = (map.GetType().GetGenericArguments()[0], map.GetType().GetGenericArguments()[1]);
        foreach (var (name, token) in record.Members)
        {
            var before = problems.Count;
            // Keys are the member names or enum values parsed from them, so the map's key type
            // must be string or an enum.
            var key = !keys.IsEnum ? name : Enum.TryParse(keys, name, out var named) ? named : null;
            if (key == null) Report(token, $"There is no {keys.Name} {name}.");
            // The value is read even if its key is unknown, so that its own faults are reported
            // too. For a key not yet in the map the indexer gives null, and a new value is read.
            var value = key != null && token.Kind == JsonValueKind.Object && values.IsClass && IsInnerRecord(values) && map[key] is { } present
                ? Refill(present, token)
                : Read(token, values);
            // An unknown key was reported above, so the count has grown and the null key is not
            // used.
            if (problems.Count == before) map[key!] = value;
        }
        return map;
    }

    object? ReadReference(ContentSection token, Type type)
    {
        if (token.Kind != JsonValueKind.String) return Wrong(token, $"the name of a {type.Name}");
        var isTemplate = typeof(Template).IsAssignableFrom(type);
        var name = token.Value.GetString()!;
        // A record may get its values only later, but in this same instance, so the reference can
        // be stored now. Without a library, each name is reported as missing.
        var record = isTemplate ? library?.FindTemplate(name, type) : library?.Find(type, name);
        if (record == null) Report(token, $"There is no {(isTemplate ? "template" : type.Name)} {name}.");
        return record;
    }

    object? Wrong(ContentSection token, string expected)
    {
        var found = token.Kind is JsonValueKind.Object or JsonValueKind.Array ? $"an {token.Kind}".ToLowerInvariant() : token.Value.GetRawText();
        Report(token, $"{expected} was expected, not {found}.");
        return null;
    }

    /// <summary>
    /// The text must not be empty, because its first letter is made a capital.
    /// </summary>
    internal void Report(ContentSection token, string text) =>
        problems.Add(new(token.File, token.Line, char.ToUpperInvariant(text[0]) + text[1..]));

    /// <summary>
    /// Both objects must have the same fields. The copy is shallow, and the file name field is not
    /// in the table, so the receiver keeps its own name.
    /// </summary>
    internal static void Copy(object from, object to)
    {
        foreach (var field in FieldsOf(from.GetType()).Values) field.Info.SetValue(to, field.Info.GetValue(from));
    }

    /// <summary>
    /// Inherited public fields are included. JSON that names a field left out here is told that
    /// there is no such field.
    /// </summary>
    static Dictionary<string, Field> FieldsOf(Type type) => fieldsOfTypes.GetOrAdd(type, static type =>
        type.GetFields(BindingFlags.Public | BindingFlags.Instance)
        .Where(field => !field.IsInitOnly && !field.IsDefined(typeof(NonSerializedAttribute))
            && !field.IsDefined(typeof(FileNameAttribute)))
                .ToDictionary(field => field.Name, field => new Field(field, [.. field.GetCustomAttributes<ContentRuleAttribute>()])));
}
