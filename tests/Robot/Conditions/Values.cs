/*
 * Turns script text into typed values, and values back into short text for messages. Read tries
 * one form after another in a fixed order: null, string, enum, convertible type and at last JSON.
 * The listed conversion errors become a ScriptFault, worded with NameOf or with the enum's own
 * names.
 */
using System.Collections;
using System.Globalization;
using Newtonsoft.Json;

namespace Robot;

/// <summary>Reads the values in scripts, and shows values in messages.</summary>
static class Values
{
    /// <summary>Reads a value such as 12, true, Magnum or "two words". Lists and objects are read as JSON. The word none means null.</summary>
    public static object? Read(string text, Type type)
    {
        // Convert.ChangeType cannot convert to int?, so the conversions work with the type inside
        // it.
        var inner = Nullable.GetUnderlyingType(type) ?? type;
        // The pattern needs two quote characters, so a single one stays as it is.
        var plain = text is ['"', .., '"'] ? text[1..^1] : text;
        try
        {
            // Unquoted none gives null for string or int?, but for int it goes on to the
            // conversion and ends as a fault. With quotes it is read as the plain word.
            if (text is "none" or "null" && (inner != type || !type.IsValueType)) return null;
            if (inner == typeof(string)) return plain;
            if (inner.IsEnum) return Enum.Parse(inner, plain, ignoreCase: true);
            if (typeof(IConvertible).IsAssignableFrom(inner))
                return Convert.ChangeType(plain, inner, CultureInfo.InvariantCulture);
            return JsonConvert.DeserializeObject(text, type);
        }
        catch (Exception error)
            when (error is FormatException or ArgumentException or OverflowException or JsonException or InvalidCastException)
        {
            throw new ScriptFault(inner.IsEnum
                ? $"{text} is no {inner.Name}.{Nearest.Hint(plain, Enum.GetNames(inner))}"
                : $"{text} should be {NameOf(inner)}.");
        }
    }

    public static string Show(object? value) => value switch
    {
        null => "none",
        string text => $"\"{text}\"",
        bool yes => yes ? "true" : "false",
        float or double => Convert.ToDouble(value, CultureInfo.InvariantCulture).ToString("0.####", CultureInfo.InvariantCulture),
        Component component => $"{component.GetType().Name} \"{component.Object.Name}\"",
        ICollection many => $"{many.Count} entries",
        _ => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "none",
    };

    static string NameOf(Type type) => Type.GetTypeCode(type) switch
    {
        TypeCode.Boolean => "true or false",
        TypeCode.Int32 or TypeCode.Int64 or TypeCode.UInt32 => "a whole number",
        TypeCode.Single or TypeCode.Double => "a number",
        _ => type.Name,
    };
}
