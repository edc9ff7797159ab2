/*
 * Finds a saved record, or a part of it, by key and path. The constructor splits the path and
 * follows it through the record's C# types, so a misspelt name fails while the script is read.
 * Find walks the same steps through the stored JSON each time it is asked, so the result is always
 * current. Value serves comparisons, and Describe serves messages and printing.
 */
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Robot;

/// <summary>A record in the game's store, or one part of it. A path names the part, such as weapons[0].itemLevel or weapons.count.</summary>
sealed partial class StorePlace
{
    const string Count = "count";
    /// <summary>
    /// Taken from the settings for stored JSON, so that path names are checked against the names
    /// used in saved records.
    /// </summary>
    static readonly IContractResolver contracts = StoredJson.Settings().ContractResolver!;

    readonly string key;
    readonly string path;
    readonly string[] steps;
    /// <summary>
    /// Null if the type is not known. The path is then not checked any further, and numbers are not
    /// turned into enum values.
    /// </summary>
    readonly Type? typeOfPart;

    StorePlace(string key, string path)
    {
        (this.key, this.path) = (key, path);
        // "weapons[0].itemLevel" becomes "weapons", "0" and "itemLevel". Text in brackets stays
        // one step even if it contains a dot.
        steps = [.. Step().Matches(path).Select(step => step.Value.Trim('[', ']'))];
        typeOfPart = Types.FindRecord(key);
        foreach (var step in steps) typeOfPart = FindPart(typeOfPart, step);
    }

    public static StorePlace Read(Words words)
    {
        var key = words.Take("a key");
        // The path is optional, so the next word decides: an operator, "exists", "missing" or
        // "within" belongs to the condition or command around it.
        var hasPath = words.AreLeft && !Comparison.Operators.Contains(words.Next)
            && words.Next is not ("exists" or "missing" or "within");
        return new(key, hasPath ? words.Take("a path") : "");
    }

    public bool Exists => Find() != null;

    /// <summary>
    /// Saved enum numbers become enum values, so that Comparison can match them by name. Lists and
    /// records become compact JSON text.
    /// </summary>
    public object? Value => Find() switch
    {
        null => null,
        JValue { Value: long number } when typeOfPart is { IsEnum: true } => Enum.ToObject(typeOfPart, number),
        JValue plain => plain.Value,
        var parts => parts.ToString(Formatting.None),
    };

    public string Describe() => Find() switch
    {
        null => "missing" + (typeOfPart == null ? Nearest.Hint(key, Types.Records.Keys.Concat(GameProcess.Current.Store.Keys)) : ""),
        JValue plain => Values.Show(plain.Value),
        var parts => parts.ToString(Formatting.Indented),
    };

    public override string ToString() => path.Length == 0 ? key : $"{key} {path}";

    JToken? Find()
    {
        var store = GameProcess.Current.Store;
        if (!store.Has(key)) return null;
        // A record without text is read as a number. In the walk below, a step that leads nowhere
        // gives null, and null stays null to the end. An index past the end does the same, and a
        // field that is itself called "count" wins over the number of fields.
        JToken? at = store.GetText(key) is { } text ? Parse(text) : Number(store);
        foreach (var step in steps)
            at = at switch
            {
                JArray list when step == Count => new JValue(list.Count),
                JArray list when int.TryParse(step, out var index) => index < list.Count ? list[index] : null,
                JObject record => record.GetValue(step, StringComparison.OrdinalIgnoreCase)
                    ?? (step == Count ? new JValue(record.Count) : null),
                _ => null,
            };
        return at;
    }

    /// <summary>
    /// int.MinValue is the default passed to GetInt, so getting it back is taken to mean that no
    /// whole number is stored; the value is then read as a float.
    /// </summary>
    JValue Number(KeyValueStore store) =>
        store.GetInt(key, int.MinValue) is var whole and not int.MinValue ? new(whole) : new(store.GetFloat(key));

    static JToken Parse(string text)
    {
        // Plain text such as "1" stays text, and Comparison turns it into a number if needed. JSON
        // that can't be parsed is also kept as text, so a script can still look at a broken
        // record.
        if (text is not ['{' or '[', ..]) return new JValue(text);
        try
        {
            return JToken.Parse(text);
        }
        catch (JsonException)
        {
            return new JValue(text);
        }
    }

    /// <summary>
    /// Returns the type one step further, or null where checking must stop. For a list each step
    /// leads to the type of its entries, for a dictionary to that of its values. A class with its
    /// own converter is not checked, since its JSON need not follow its properties.
    /// </summary>
    static Type? FindPart(Type? type, string step)
    {
        if (type == null || step == Count) return null;
        switch (contracts.ResolveContract(type))
        {
            case JsonArrayContract list:
                return list.CollectionItemType;
            case JsonDictionaryContract map:
                return map.DictionaryValueType;
            case JsonObjectContract { Converter: null } record:
                if (record.Properties.GetClosestMatchProperty(step) is { } found) return found.PropertyType;
                var known = record.Properties.Select(part => part.PropertyName!);
                throw new ScriptFault($"{type.Name} has no {step}.{Nearest.Hint(step, known)}");
            default:
                return null;
        }
    }

    [GeneratedRegex(@"[^.\[\]]+|\[[^\]]+\]")]
    private static partial Regex Step();
}
