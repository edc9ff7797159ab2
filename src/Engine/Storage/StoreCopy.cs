/*
 * Turns values into lines of UTF-8 text and back. Write puts a checksum before each JSON array of
 * key, kind and text, and Read drops lines whose checksum no longer matches. Both rely on Sum and
 * on the same kind names, so the format must change in both together.
 */
using System.Globalization;
using System.IO.Hashing;
using System.Text;
using System.Text.Json;

namespace Engine;

/// <summary>A second copy of all saved values. Each value has its own line and checksum, so a damaged line loses only one value.</summary>
static class StoreCopy
{
    public static byte[] Write(IReadOnlyCollection<KeyValuePair<string, object>> values, Dictionary<string, object> earlier)
    {
        var text = new StringBuilder();
        foreach (var (key, value) in values.OrderBy(entry => entry.Key, StringComparer.Ordinal))
        {
            // A damaged record must not replace its good copy.
            var good = earlier.TryGetValue(key, out var before) && IsRecord(before) && !IsRecord(value) ? before : value;
            var line = JsonSerializer.Serialize(new[] { key, Kind(good), Convert.ToString(good, CultureInfo.InvariantCulture) });
            // JSON escapes line breaks inside texts, so Read can split the file at '\n'.
            text.Append(Sum(line)).Append(' ').Append(line).Append('\n');
        }
        return Encoding.UTF8.GetBytes(text.ToString());
    }

    public static Dictionary<string, object> Read(byte[]? file)
    {
        var values = new Dictionary<string, object>();
        foreach (var line in Encoding.UTF8.GetString(file ?? []).Split('\n'))
        {
            // The JSON starts at index 9, after eight hex digits and a space. The length check
            // also skips the empty piece after the last line break.
            if (line.Length < 10 || line[..8] != Sum(line[9..])) continue;
            if (JsonSerializer.Deserialize<string[]>(line[9..]) is not [var key, var kind, var text]) continue;
            values[key] = kind switch
            {
                "int" => int.Parse(text, CultureInfo.InvariantCulture),
                "float" => float.Parse(text, CultureInfo.InvariantCulture),
                _ => text,
            };
        }
        return values;
    }

    /// <summary>
    /// Only text that starts with a brace or bracket and parses as JSON counts: "{}" does, "12" and
    /// "{" do not.
    /// </summary>
    public static bool IsRecord(object value)
    {
        if (value is not string { Length: > 0 } text || text[0] is not ('{' or '[')) return false;
        try
        {
            using var record = JsonDocument.Parse(text);
            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    static string Kind(object value) => value switch { int => "int", float => "float", _ => "text" };

    /// <summary>
    /// Pads with zeros to the eight digits that Read compares.
    /// </summary>
    static string Sum(string line) => Crc32.HashToUInt32(Encoding.UTF8.GetBytes(line)).ToString("x8", CultureInfo.InvariantCulture);
}
