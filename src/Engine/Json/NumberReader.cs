using System.Globalization;
using Newtonsoft.Json;

namespace Engine;

/// <summary>Reads JSON. If an <c>int</c> is needed, a number such as 67.5 is rounded. Dates are read as plain strings.</summary>
sealed class NumberReader : JsonTextReader
{
    public NumberReader(string text) : base(new StringReader(text)) => DateParseHandling = DateParseHandling.None;

    /// <summary>Reads a record, and throws if more text follows it.</summary>
    public T? ReadWhole<T>(JsonSerializer serializer)
    {
        var record = serializer.Deserialize<T>(this);
        while (Read())
            if (TokenType != JsonToken.Comment) throw new JsonReaderException("Text follows the record.");
        return record;
    }

    public override int? ReadAsInt32()
    {
        if (ReadAsDouble() is not { } number) return null;
        var whole = Math.Round(number);
        if (whole is < int.MinValue or > int.MaxValue or double.NaN)
            throw new JsonReaderException(string.Create(CultureInfo.InvariantCulture, $"{number} is no whole number of 32 bits."), Path, LineNumber,
                LinePosition, null);
        return (int)whole;
    }
}
