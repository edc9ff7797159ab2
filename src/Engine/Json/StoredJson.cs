using System.Globalization;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Engine;

/// <summary>
/// JSON for saved records. Equal records give equal texts. Members with their default value are left out. The default is zero, false or null,
/// or the value that the member's <c>[DefaultValue]</c> names.
/// </summary>
public static class StoredJson
{
    // All settings use this one resolver, because it caches the members of each type.
    static readonly StoredMembers Members = new();
    static readonly JsonSerializer Serializer = JsonSerializer.Create(Settings());

    [ThreadStatic] static StringBuilder? buffer;

    public static JsonSerializerSettings Settings() => new()
    {
        ContractResolver = Members,
        Culture = CultureInfo.InvariantCulture,
        DefaultValueHandling = DefaultValueHandling.IgnoreAndPopulate,
        ObjectCreationHandling = ObjectCreationHandling.Replace,    // a loaded list replaces the record's default list
        DateParseHandling = DateParseHandling.None,                 // a text that looks like a date stays a text
    };

    public static string Write<T>(T record)
    {
        buffer ??= new();
        buffer.Clear();
        using var writer = new JsonTextWriter(new StringWriter(buffer, CultureInfo.InvariantCulture));
        Serializer.Serialize(writer, record, typeof(T));
        return buffer.ToString();
    }

    public static T? Read<T>(string text)
    {
        using var reader = new NumberReader(text);
        return reader.ReadWhole<T>(Serializer);
    }

    sealed class StoredMembers : DefaultContractResolver
    {
        protected override IList<JsonProperty> CreateProperties(Type type, MemberSerialization kind) =>
            [.. base.CreateProperties(type, kind).OrderBy(member => SortKey(member.PropertyName!), StringComparer.Ordinal)];

        // This chooses a type's converter once. If the settings listed converters, the serializer would search that list for every value.
        protected override JsonConverter? ResolveContractConverter(Type type) =>
            EnumerationReader.For(type) ?? base.ResolveContractConverter(type);

        // Underscores come first, then digits, then letters. Capitals count only in names that are otherwise equal.
        static string SortKey(string name) =>
            name.ToLowerInvariant().Replace('_', '!') + ' ' + string.Concat(name.Select(letter => char.IsUpper(letter) ? '1' : '0'));
    }
}
