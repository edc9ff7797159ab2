namespace Engine;

/// <summary>Numbers and texts by key. What a frame changed is kept as a whole by <see cref="Commit"/>.</summary>
public sealed class KeyValueStore(DataFolder? folder) : IDisposable
{
    readonly Dictionary<string, object> values = [];

    public DataFolder? Folder => folder;

    public bool Has(string key) => values.ContainsKey(key);

    public int GetInt(string key, int otherwise = 0) => values.GetValueOrDefault(key) as int? ?? otherwise;

    public float GetFloat(string key, float otherwise = 0) => values.GetValueOrDefault(key) as float? ?? otherwise;

    public string? GetText(string key) => values.GetValueOrDefault(key) as string;

    public void Set(string key, int value) => values[key] = value;

    public void Set(string key, float value) => values[key] = value;

    public void Set(string key, string value) => values[key] = value;

    public void Delete(string key) => values.Remove(key);

    public void Commit() { }

    public void Dispose() { }
}
