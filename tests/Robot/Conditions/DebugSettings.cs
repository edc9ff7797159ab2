/*
 * Checks and sets the debug panel's settings by reflection: each public instance field of
 * DebugUI.Data is a setting.
 */
using System.Reflection;

namespace Robot;

static class DebugSettings
{
    static readonly FieldInfo[] fields = typeof(DebugUI.Data).GetFields(BindingFlags.Public | BindingFlags.Instance);

    /// <summary>Returns the setting's name in its correct spelling. Throws if the setting can't have this value.</summary>
    public static string Find(string name, string value)
    {
        var field = Array.Find(fields, field => field.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
            ?? throw new ScriptFault($"The debug panel has no {name}.{Nearest.Hint(name, fields.Select(field => field.Name))}");
        // The result is dropped; the call is there to throw if the value doesn't fit the field's
        // type.
        Values.Read(value, field.FieldType);
        return field.Name;
    }

    /// <summary>
    /// Needs the spelling that Find returned, because names are compared exactly here.
    /// </summary>
    public static void Set(DebugUI.Data data, string name, string value)
    {
        var field = Array.Find(fields, field => field.Name == name)!;
        field.SetValue(data, Values.Read(value, field.FieldType));
    }
}
