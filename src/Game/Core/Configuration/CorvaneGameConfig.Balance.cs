using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Game;

public sealed partial class CorvaneGameConfig
{
    const string Folder = "balance";

    static readonly ContentPart<Action<CorvaneGameConfig>[]> balance = new(Folder, ReadBalance, saved => Set(Corvane.gameConfig, saved));

    public CorvaneGameConfig() => Set(this, balance.Value);

    static void Set(CorvaneGameConfig record, Action<CorvaneGameConfig>[] values)
    {
        foreach (var set in values) set(record);
    }

    /// <summary>The values of all files, ready to be put into a new record. A name or a value that does not fit is a fault.</summary>
    static Action<CorvaneGameConfig>[] ReadBalance(string folder)
    {
        var problems = new List<ContentProblem>();
        var values = new Dictionary<string, Action<CorvaneGameConfig>>();
        foreach (var path in Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal))
        {
            var file = $"content/{Folder}/{Path.GetFileName(path)}";
            foreach (var value in new ContentJson(file, problems).Parse(File.ReadAllText(path))?.Properties() ?? [])
            {
                var line = ((IJsonLineInfo)value).LineNumber;
                if (typeof(CorvaneGameConfig).GetField(value.Name) is not { } field)
                    problems.Add(new(file, line, $"The configuration has no {value.Name}."));
                else if (!TryRead(value.Value, field.FieldType, out var read))
                    problems.Add(new(file, line, $"{value.Name} is no {field.FieldType.Name}."));
                else if (!values.TryAdd(value.Name, record => field.SetValue(record, read)))
                    problems.Add(new(file, line, $"{value.Name} stands in another file too."));
            }
        }
        foreach (var field in typeof(CorvaneGameConfig).GetFields(BindingFlags.Public | BindingFlags.Instance))
            if (!values.ContainsKey(field.Name)) problems.Add(new($"content/{Folder}", 0, $"No file sets {field.Name}."));
        return problems.Count == 0 ? [.. values.Values] : throw new ContentException(problems);
    }

    static bool TryRead(JToken value, Type type, out object? read)
    {
        read = value switch
        {
            JContainer when type == typeof(string) => value.ToString(Formatting.None),
            { Type: JTokenType.String } when type == typeof(string) => (string?)value,
            { Type: JTokenType.Integer } when type == typeof(int) => (int)value,
            { Type: JTokenType.Integer or JTokenType.Float } when type == typeof(float) => (float)value,
            _ => null,
        };
        return read != null;
    }
}
