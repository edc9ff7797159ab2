using System.Globalization;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Engine;

/// <summary>
/// The form in which records are stored on the device and in the cloud. Equal records give equal texts, on every machine. Members stand in the order
/// of their names. Zero, false and null are left out.
/// </summary>
public static class StoredJson
{
    // All serializers share this object, because it caches the members of each type.
    static readonly StoredMembers Members = new();
    static readonly JsonSerializer Serializer = JsonSerializer.Create(Settings());

    [ThreadStatic] static StringBuilder? buffer;

    public static JsonSerializerSettings Settings() => new()
    {
        ContractResolver = Members,
        Culture = CultureInfo.InvariantCulture,
        DefaultValueHandling = DefaultValueHandling.IgnoreAndPopulate,
        ObjectCreationHandling = ObjectCreationHandling.Replace,    // a loaded list replaces the record's default list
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

    /// <summary>Throws if the text holds no such record.</summary>
    public static T? Read<T>(string text)
    {
        using var reader = new NumberReader(text);
        return reader.ReadWhole<T>(Serializer);
    }

    sealed class StoredMembers : DefaultContractResolver
    {
        protected override IList<JsonProperty> CreateProperties(Type type, MemberSerialization kind) =>
            [.. base.CreateProperties(type, kind).OrderBy(member => SortKey(member.PropertyName!), StringComparer.Ordinal)];

        // Called only once for each type. Converters in the settings would be slower.
        protected override JsonConverter? ResolveContractConverter(Type type) =>
            EnumerationReader.For(type) ?? base.ResolveContractConverter(type);

        // The same order on every machine: underscore, digits, letters. If names differ only in capitals, the small letter comes first.
        static string SortKey(string name) =>
            name.ToLowerInvariant().Replace('_', '!') + ' ' + string.Concat(name.Select(letter => char.IsUpper(letter) ? '1' : '0'));
    }
}
