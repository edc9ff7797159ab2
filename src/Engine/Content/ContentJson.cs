using System.Collections;
using System.Collections.Concurrent;
using System.Numerics;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>
/// The form of authored records. It is strict: a field or a value that does not exist is a fault, told with its file and line.
/// Enumerations stand as their names, colours as "#RRGGBB", vectors as lists of numbers, other records as the names of their files.
/// </summary>
/// <param name="file">As problems name it.</param>
/// <param name="problems">Takes what is wrong; reading goes on, so that all of it is found at once.</param>
/// <param name="library">Knows the records that this one may name.</param>
public sealed class ContentJson(string file, ICollection<ContentProblem> problems, ContentLibrary? library = null)
{
    static readonly JsonLoadSettings Strict = new()
    {
        LineInfoHandling = LineInfoHandling.Load,
        CommentHandling = CommentHandling.Ignore,
        DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error,
    };

    static readonly ConcurrentDictionary<Type, Dictionary<string, FieldInfo>> fieldsOfTypes = new();

    /// <summary>The object that a text describes; none, and a problem, when it describes none.</summary>
    public JObject? Parse(string text)
    {
        try
        {
            using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
            var record = JObject.Load(reader, Strict);
            while (reader.Read())
                if (reader.TokenType != JsonToken.Comment) Report(reader.LineNumber, "Text follows the record.");
            return record;
        }
        catch (JsonReaderException error)
        {
            Report(error.LineNumber, error.Message);
            return null;
        }
    }

    /// <summary>Sets the fields that the record names. Objects and maps inside keep what it does not name; lists come anew.</summary>
    /// <param name="isHeader">Names that are no fields: they say something about the record itself.</param>
    public void Fill(object target, JObject record, Predicate<string>? isHeader = null)
    {
        var fields = FieldsOf(target.GetType());
        foreach (var member in record.Properties())
        {
            if (isHeader?.Invoke(member.Name) ?? false) continue;
            if (!fields.TryGetValue(member.Name, out var field))
            {
                Report(member, $"{target.GetType().Name} has no field {member.Name}.");
                continue;
            }
            var before = problems.Count;
            var value = Read(member.Value, field.FieldType, field);
            if (problems.Count == before) field.SetValue(target, value);
            if (library != null && field.IsDefined(typeof(TextKeyAttribute))) NoteTextKeys(member.Value);
        }

        object? Read(JToken token, Type type, FieldInfo field) =>
            token is JObject inner && type.IsClass && field.GetValue(target) is { } present
                ? IsPlain(type) ? Refill(present, inner) : present is IDictionary map ? ReadMap(inner, map) : this.Read(token, type)
                : this.Read(token, type);
    }

    object Refill(object present, JObject record)
    {
        Fill(present, record);
        return present;
    }

    object? Read(JToken token, Type type)
    {
        if (token.Type == JTokenType.Null)
        {
            if (type.IsValueType && Nullable.GetUnderlyingType(type) == null) Report(token, $"A {type.Name} cannot be null.");
            return null;
        }
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (typeof(JToken).IsAssignableFrom(type)) return Signed(token);
        if (typeof(Template).IsAssignableFrom(type)) return ReadReference(token, type);
        if (type.IsEnum) return ReadName(token, type);
        if (type == typeof(string)) return token.Type == JTokenType.String ? (string)token! : Wrong(token, "a text");
        if (type == typeof(bool)) return token.Type == JTokenType.Boolean ? (bool)token : Wrong(token, "true or false");
        if (type == typeof(int)) return IsNumber(token) ? (int)Math.Round((double)token) : Wrong(token, "a whole number");
        if (type == typeof(float)) return IsNumber(token) ? (float)token : Wrong(token, "a number");
        if (type == typeof(double)) return IsNumber(token) ? (double)token : Wrong(token, "a number");
        if (type == typeof(Color)) return ReadText(token, text => Color.Hex(text), "a colour like \"#22E1F2\"");
        if (type == typeof(Ease)) return ReadText(token, text => Ease.Parse(text), "an ease like \"OutBack\" or \"OutBack(2)\"");
        if (type == typeof(AudioClip)) return ReadClip(token);
        if (type == typeof(Vector2)) return ReadNumbers(token, 2) is { } xy ? new Vector2(xy[0], xy[1]) : null;
        if (type == typeof(Vector3)) return ReadNumbers(token, 3) is { } xyz ? new Vector3(xyz[0], xyz[1], xyz[2]) : null;
        if (type.IsArray) return ReadList(token, type.GetElementType()!, toArray: true);
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>)) return ReadList(token, type.GetGenericArguments()[0], toArray: false);
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Dictionary<,>)) 
            return token is JObject members ? ReadMap(members, (IDictionary)Activator.CreateInstance(type)!) : Wrong(token, "an object");
        if (type.GetCustomAttribute<ContentOfAttribute>() is { IsFile: false }) return ReadReference(token, type);
        return token is JObject record ? Refill(Activator.CreateInstance(type)!, record) : Wrong(token, $"an object, a {type.Name}");
    }

    /// <summary>A class of fields, no list and nothing that is named.</summary>
    static bool IsPlain(Type type) => type != typeof(string) && !typeof(Template).IsAssignableFrom(type) && !typeof(IEnumerable).IsAssignableFrom(type) && !typeof(JToken).IsAssignableFrom(type)
        && !type.IsDefined(typeof(ContentOfAttribute));

    static bool IsNumber(JToken token) => token.Type is JTokenType.Integer or JTokenType.Float;

    /// <summary>Flags may stand as a list of names.</summary>
    object? ReadName(JToken token, Type type)
    {
        var names = token is JArray list ? string.Join(',', list) : token.Type == JTokenType.String ? (string)token! : "";
        if (names.Length > 0 && !char.IsAsciiDigit(names[0]) && Enum.TryParse(type, names, out var value)) return value;
        Report(token, $"There is no {type.Name} {token}.");
        return null;
    }

    object? ReadText(JToken token, Func<string, object> parse, string expected)
    {
        try
        {
            if (token.Type == JTokenType.String) return parse((string)token!);
        }
        catch (FormatException)
        {
            // told below
        }
        return Wrong(token, expected);
    }

    /// <summary>A clip is the list of its tones, or one line when it has one.</summary>
    object? ReadClip(JToken token)
    {
        var lines = token is JArray list ? list : (IEnumerable<JToken>)[token];
        if (lines.Any(line => line.Type != JTokenType.String)) return Wrong(token, "a list of tones");
        try
        {
            return AudioClip.Of(file, lines.Select(line => (string)line!));
        }
        catch (FormatException fault)
        {
            Report(token, fault.Message);
            return null;
        }
    }

    float[]? ReadNumbers(JToken token, int count)
    {
        if (token is JArray list && list.Count == count && list.All(IsNumber)) return [.. list.Select(number => (float)number)];
        Wrong(token, $"a list of {count} numbers");
        return null;
    }

    object? ReadList(JToken token, Type type, bool toArray)
    {
        if (token is not JArray tokens) return Wrong(token, $"a list of {type.Name}");
        var list = (IList)(toArray ? Array.CreateInstance(type, tokens.Count) : Activator.CreateInstance(typeof(List<>).MakeGenericType(type))!);
        for (int index = 0; index < tokens.Count; index++)
        {
            var before = problems.Count;
            var value = Read(tokens[index], type);
            if (problems.Count > before) continue;
            if (toArray) list[index] = value;
            else list.Add(value);
        }
        return list;
    }

    /// <summary>What a map already holds stays, and what the record names again is filled further.</summary>
    IDictionary ReadMap(JObject record, IDictionary map)
    {
        var (keys, values) = (map.GetType().GetGenericArguments()[0], map.GetType().GetGenericArguments()[1]);
        foreach (var member in record.Properties())
        {
            var before = problems.Count;
            var key = keys.IsEnum ? Enum.TryParse(keys, member.Name, out var name) ? name : Wrong(member, $"a {keys.Name}") : member.Name;
            var value = key != null && map[key] is { } present && values.IsClass && IsPlain(values) && member.Value is JObject inner
                ? Refill(present, inner)
                : Read(member.Value, values);
            if (problems.Count == before) map[key!] = value;
        }
        return map;
    }

    object? ReadReference(JToken token, Type type)
    {
        if (token.Type != JTokenType.String) return Wrong(token, $"the name of a {type.Name}");
        var isTemplate = typeof(Template).IsAssignableFrom(type);
        var record = isTemplate ? library?.FindTemplate((string)token!, type) : library?.Find(type, (string)token!);
        if (record == null) Report(token, $"There is no {(isTemplate ? "template" : type.Name)} {token}.");
        return record;
    }

    void NoteTextKeys(JToken token)
    {
        foreach (var key in token is JArray list ? list : (IEnumerable<JToken>)[token])
            if (key.Type == JTokenType.String) library!.TextKeys.Add(((string)key!, file, LineOf(key)));
    }

    object? Wrong(JToken token, string expected)
    {
        var found = token is JContainer ? token.Type.ToString() : token.ToString(Formatting.None);
        Report(token, $"{expected} was expected, not {found}.");
        return null;
    }

    /// <summary>What is read later still knows where it stands.</summary>
    JToken Signed(JToken token)
    {
        token.AddAnnotation(new Place(file));
        return token;
    }

    sealed record Place(string File);

    /// <summary>Sets fields from a part of a record that was kept as it stood.</summary>
    public static void FillLater(object target, JObject section)
    {
        var problems = new List<ContentProblem>();
        new ContentJson(section.Annotation<Place>()?.File ?? "content", problems, ContentLibrary.Game).Fill(target, section);
        if (problems.Count > 0) throw new ContentException(problems);
    }

    /// <summary>Gives a record the authored values of another of its kind.</summary>
    internal static void Copy(object from, object to)
    {
        foreach (var field in FieldsOf(from.GetType()).Values) field.SetValue(to, field.GetValue(from));
    }

    internal void Report(JToken token, string text) => Report(LineOf(token), text);

    void Report(int line, string text) => problems.Add(new(file, line, char.ToUpperInvariant(text[0]) + text[1..]));

    static int LineOf(IJsonLineInfo token) => token.HasLineInfo() ? token.LineNumber : 0;

    static Dictionary<string, FieldInfo> FieldsOf(Type type) => fieldsOfTypes.GetOrAdd(type, static type =>
        type.GetFields(BindingFlags.Public | BindingFlags.Instance).Where(field => !field.IsInitOnly && !field.IsDefined(typeof(NonSerializedAttribute))
            && !field.IsDefined(typeof(FileNameAttribute))).ToDictionary(field => field.Name));
}
