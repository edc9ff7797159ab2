/*
 * Checks a script's configuration changes and writes them into the cached remote configuration in
 * a data folder. Read validates names and types against the fields of CorvaneGameConfig and needs
 * no folder; Change then merges the result into the file.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Robot;

/// <summary>Changes the remote configuration that the game finds at its next start.</summary>
static class Configuration
{
    const string Packaged = "remote-config.json";
    const string GameSettings = "game_settings";

    /// <summary>Reads the changes from a script. Arrays and objects become texts, because the configuration stores them that way.</summary>
    public static JObject Read(string text)
    {
        var changes = Parse(text);
        foreach (var change in changes.Properties())
        {
            // The lookup is case-sensitive and finds public fields only; Nearest suggests names
            // from the same set.
            if (typeof(CorvaneGameConfig).GetField(change.Name) is not { } field)
                throw new ScriptFault($"The configuration has no {change.Name}."
                    + Nearest.Hint(change.Name, typeof(CorvaneGameConfig).GetFields().Select(known => known.Name)));
            var isTable = change.Value is JContainer;
            // For a text field, the value [1, 2] becomes the string "[1,2]". The branch below
            // rejects a table for other fields, and a text where a number belongs or the reverse.
            if (isTable && field.FieldType == typeof(string)) change.Value = change.Value.ToString(Formatting.None);
            else if (isTable || (field.FieldType == typeof(string)) != (change.Value.Type == JTokenType.String))
                throw new ScriptFault($"{change.Name} is a {(field.FieldType == typeof(string) ? "text or table" : "number")}.");
        }
        return changes;
    }

    public static void Change(string dataFolder, JObject changes)
    {
        var file = Path.Combine(dataFolder, RemoteConfigManager.CacheName(appKey: "", Quellmark.Version));
        // Changes add up over several calls, because an existing cache is the starting point; the
        // packaged configuration serves only when there is none.
        var config = JObject.Parse(File.Exists(file) ? File.ReadAllText(file) : ContentLibrary.Game.ReadText(Packaged)!);
        // A missing section is attached to config before the merge, so the merge reaches the text
        // written below. Settings that the changes don't name keep their values.
        if (config[GameSettings] is not JObject settings) config[GameSettings] = settings = [];
        settings.Merge(changes);
        File.WriteAllText(file, config.ToString());
    }

    /// <summary>
    /// Bad JSON becomes a ScriptFault, the exception that ScriptRun reports beside the wrong line.
    /// </summary>
    static JObject Parse(string text)
    {
        try
        {
            return JObject.Parse(text);
        }
        catch (JsonException error)
        {
            throw new ScriptFault($"{error.Message} Write a record such as {{\"name\": 5}}.");
        }
    }
}
