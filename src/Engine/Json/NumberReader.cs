using System.Globalization;
using Newtonsoft.Json;

namespace Engine;

/// <summary>Reads 3.0 and 67.5 into whole numbers, halves to even; the library alone refuses them.</summary>
sealed class NumberReader(TextReader text) : JsonTextReader(text)
{
    public override int? ReadAsInt32()
    {
        if (ReadAsDouble() is not { } number) return null;
        var whole = Math.Round(number);
        if (whole is < int.MinValue or > int.MaxValue or double.NaN)
            throw new JsonReaderException(string.Create(CultureInfo.InvariantCulture, $"{number} is no whole number of 32 bits."), Path, LineNumber, LinePosition, null);
        return (int)whole;
    }
}
