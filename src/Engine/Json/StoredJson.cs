using System.Globalization;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Engine;

/// <summary>
/// The form in which records are kept on the device and in the cloud: equal records give equal texts, on every machine. Members stand in
/// the order of their names; zero, false and null are left out, and read as such.
/// </summary>
public static class StoredJson
{
    // What the library learns about each type is kept for the whole program, so that saving stays fast.
    static readonly StoredMembers Members = new();
    static readonly JsonSerializer Serializer = JsonSerializer.Create(Settings());

    [ThreadStatic] static StringBuilder? buffer;

    public static JsonSerializerSettings Settings() => new()
    {
        ContractResolver = Members,
        Culture = CultureInfo.InvariantCulture,
        DefaultValueHandling = DefaultValueHandling.IgnoreAndPopulate,
        ObjectCreationHandling = ObjectCreationHandling.Replace,    // a list that a new record fills must not grow at every load
        DateParseHandling = DateParseHandling.None,                 // a text that looks like a date is a text
    };

    public static string Write<T>(T record)
    {
        buffer ??= new();
        buffer.Clear();
        using var writer = new JsonTextWriter(new StringWriter(buffer, CultureInfo.InvariantCulture));
        Serializer.Serialize(writer, record, typeof(T));
        return buffer.ToString();
    }

    /// <summary>The record of a text; throws when the text holds no such record.</summary>
    public static T? Read<T>(string text)
    {
        using var reader = new NumberReader(text);
        return reader.ReadWhole<T>(Serializer);
    }

    sealed class StoredMembers : DefaultContractResolver
    {
        protected override IList<JsonProperty> CreateProperties(Type type, MemberSerialization kind) =>
            [.. base.CreateProperties(type, kind).OrderBy(member => SortKey(member.PropertyName!), StringComparer.Ordinal)];

        // Gives each type its converter once; the library would search a list of converters for each value.
        protected override JsonConverter? ResolveContractConverter(Type type) =>
            EnumerationReader.For(type) ?? base.ResolveContractConverter(type);

        // The order of a culture-aware comparison, on every machine: underscore, digits, letters;
        // capitals count only between names that are otherwise equal, the small letter first.
        static string SortKey(string name) =>
            name.ToLowerInvariant().Replace('_', '!') + ' ' + string.Concat(name.Select(letter => char.IsUpper(letter) ? '1' : '0'));
    }
}
