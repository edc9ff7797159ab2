/*
 * Lets Json.NET read enumerations and nullable enumerations leniently, while writing stays with
 * the serializer's default because CanWrite is false. For hands out one shared reader, which works
 * because it holds no state.
 */
using Newtonsoft.Json;

namespace Engine;

/// <summary>Reads enumerations from names or numbers, such as "Left", 2, 2.0 or "2".</summary>
sealed class EnumerationReader : JsonConverter
{
    static readonly EnumerationReader Reader = new();

    public static EnumerationReader? For(Type type) => Reader.CanConvert(type) ? Reader : null;

    public override bool CanWrite => false;

    public override bool CanConvert(Type type) => (Nullable.GetUnderlyingType(type) ?? type).IsEnum;

    public override object? ReadJson(JsonReader reader, Type type, object? existing, JsonSerializer serializer)
    {
        var enumeration = Nullable.GetUnderlyingType(type);
        // Null is accepted only for a nullable type; for a plain enumeration it ends in the
        // exception below.
        if (reader.TokenType == JsonToken.Null && enumeration != null) return null;
        enumeration ??= type;
        return reader.Value switch
        {
            long number => Enum.ToObject(enumeration, number),
            double number => Enum.ToObject(enumeration, (long)Math.Round(number)),
            string text when Enum.TryParse(enumeration, text, out var value) => value,
            _ => throw new JsonSerializationException($"There is no {enumeration.Name} {reader.Value ?? reader.TokenType}."),
        };
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();
}
