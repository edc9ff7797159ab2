using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Engine;

/// <summary>Reads and writes simple JSON, such as settings. Only public fields are used. Missing or unknown fields cause no error.</summary>
public static class PlainJson
{
    static readonly PlainMembers Members = new();
    static readonly JsonSerializer Writer = Create(NullValueHandling.Include);
    static readonly JsonSerializer Reader = Create(NullValueHandling.Ignore);

    public static string Write<T>(T record)
    {
        using var text = new StringWriter(CultureInfo.InvariantCulture);
        Writer.Serialize(text, record);
        return text.ToString();
    }

    public static T? Read<T>(string? text)
    {
        if (string.IsNullOrWhiteSpace(text)) return default;
        using var reader = new NumberReader(text);
        reader.Read();
        if (reader.TokenType != JsonToken.StartObject) throw new JsonReaderException($"An object was expected, not {reader.TokenType}.");
        return reader.ReadWhole<T>(Reader);
    }

    /// <summary>Reads the text into an existing record. Fields that the text does not name stay as they are.</summary>
    public static void Update(object record, string text)
    {
        using var reader = new NumberReader(text);
        Create(NullValueHandling.Ignore, ObjectCreationHandling.Auto).Populate(reader, record);
    }

    /// <summary>Reads an object or a list. <see cref="Read{T}"/> accepts only an object.</summary>
    public static T? ReadTable<T>(string? text)
    {
        if (string.IsNullOrWhiteSpace(text)) return default;
        using var reader = new NumberReader(text);
        return reader.ReadWhole<T>(Reader);
    }

    static JsonSerializer Create(NullValueHandling missing, ObjectCreationHandling known = ObjectCreationHandling.Replace) =>
        JsonSerializer.Create(new()
    {
        ContractResolver = Members,
        Culture = CultureInfo.InvariantCulture,
        NullValueHandling = missing,
        ObjectCreationHandling = known,
        DateParseHandling = DateParseHandling.None,
    });

    sealed class PlainMembers : DefaultContractResolver
    {
        protected override IList<JsonProperty> CreateProperties(Type type, MemberSerialization kind) =>
            [.. base.CreateProperties(type, kind).Where(member => type.GetField(member.UnderlyingName!) != null)];

        protected override JsonConverter? ResolveContractConverter(Type type) =>
            EnumerationReader.For(type) ?? base.ResolveContractConverter(type);
    }
}
