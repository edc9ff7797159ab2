using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Robot;

/// <summary>A record that a script writes into the saves while the game is closed.</summary>
sealed class StoredRecord
{
    readonly string key;
    readonly object value;

    StoredRecord(string key, object value) => (this.key, this.value) = (key, value);

    /// <summary>
    /// Reads a record from a script. The text may be a number, a plain text, or fields in braces, such as {"level": 5}.
    /// Fields that are not in the braces keep their defaults.
    /// </summary>
    public static StoredRecord Read(string key, string text)
    {
        if (Types.FindRecord(key) is { } type) return new(key, TryParse(text) is { } changes ? Change(type, changes) : text);
        if (int.TryParse(text, CultureInfo.InvariantCulture, out var whole)) return new(key, whole);
        if (float.TryParse(text, CultureInfo.InvariantCulture, out var number)) return new(key, number);
        if (TryParse(text) != null) throw new ScriptFault($"No record has the key {key}.{Nearest.Hint(key, Types.Records.Keys)}");
        return new(key, text);
    }

    public void Store(string dataFolder)
    {
        using var data = new DataFolder(dataFolder);
        using var store = new KeyValueStore(data);
        if (value is int whole) store.Set(key, whole);
        else if (value is float number) store.Set(key, number);
        else store.Set(key, (string)value);
        store.Commit();
    }

    static string Change(Type type, JObject changes)
    {
        if (StoredJson.Settings().ContractResolver!.ResolveContract(type) is JsonObjectContract { Converter: null } contract)
            foreach (var change in changes.Properties().ToList())
            {
                var names = contract.Properties.Select(known => known.PropertyName!);
                var part = contract.Properties.GetClosestMatchProperty(change.Name)
                    ?? throw new ScriptFault($"{type.Name} has no {change.Name}.{Nearest.Hint(change.Name, names)}");
                change.Replace(new JProperty(part.PropertyName!, change.Value));
            }
        try
        {
            var record = JObject.FromObject(Activator.CreateInstance(type)!, JsonSerializer.Create(StoredJson.Settings()));
            record.Merge(changes, new() { MergeArrayHandling = MergeArrayHandling.Replace });
            // The record is read and written once more, so that its text is the one that the game itself would store.
            var read = JsonConvert.DeserializeObject(record.ToString(), type, StoredJson.Settings());
            return JsonConvert.SerializeObject(read, StoredJson.Settings());
        }
        catch (Exception error) when (error is JsonException or FormatException or OverflowException)
        {
            throw new ScriptFault($"{type.Name} can't have these values: {error.Message}");
        }
    }

    static JObject? TryParse(string text)
    {
        try
        {
            return text.StartsWith('{') ? JObject.Parse(text) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
