using Microsoft.Data.Sqlite;

namespace Engine;

/// <summary>
/// Numbers and texts by key. They are in memory: reading and changing them costs nothing. <see cref="Commit"/> keeps what a frame
/// changed, all or nothing, at the frame's end; so everything that one tap or one event does belongs together, and nobody opens
/// a transaction.
/// </summary>
public sealed class KeyValueStore : IDisposable
{
    readonly StoreFile? file;
    readonly Dictionary<string, object> values = [];
    readonly HashSet<string> changed = [];
    bool isFailing;

    /// <summary>Opens a store of the folder; without a folder nothing outlives the store.</summary>
    public KeyValueStore(DataFolder? folder, string name = "save.db")
    {
        if (folder != null) file = StoreFile.Open(Path.Combine(folder.Path, name), values);
    }

    public IReadOnlyCollection<string> Keys => values.Keys;

    public bool Has(string key) => values.ContainsKey(key);

    public int GetInt(string key, int otherwise = 0) => values.GetValueOrDefault(key) as int? ?? otherwise;

    public float GetFloat(string key, float otherwise = 0) => values.GetValueOrDefault(key) as float? ?? otherwise;

    public string? GetText(string key) => values.GetValueOrDefault(key) as string;

    public void Set(string key, int value) => Change(key, value);

    public void Set(string key, float value) => Change(key, value);

    public void Set(string key, string value) => Change(key, value);

    public void Delete(string key)
    {
        if (values.Remove(key)) changed.Add(key);
    }

    /// <summary>Keeps all changes since the last time as one. If it fails they wait for the next frame's, and the log says so.</summary>
    public void Commit()
    {
        if (changed.Count == 0) return;
        try
        {
            file?.Write(changed, values);
            changed.Clear();
            if (isFailing) Log.Info("What waited to be saved is saved.");
            isFailing = false;
        }
        catch (SqliteException error)
        {
            if (!isFailing) Log.Error("The last changes could not be saved. They are tried again with the next ones.", error);
            isFailing = true;
        }
    }

    public void Dispose() => file?.Dispose();

    void Change<T>(string key, T value) where T : notnull
    {
        if (values.TryGetValue(key, out var before) && before is T same && EqualityComparer<T>.Default.Equals(same, value)) return;
        values[key] = value;
        changed.Add(key);
    }
}
