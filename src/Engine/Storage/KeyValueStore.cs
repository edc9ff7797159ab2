using Microsoft.Data.Sqlite;

namespace Engine;

/// <summary>
/// Numbers and texts by key, kept in memory. <see cref="Commit"/> runs at the end of each frame and saves all changes of the frame, or none. So
/// everything that one tap changes is saved together.
/// </summary>
public sealed class KeyValueStore : IDisposable
{
    /// <summary>After a failed save the next try comes after this many real seconds.</summary>
    const float TryAgainAfter = 0.5f;

    /// <summary>Real seconds from the start to the first copy. This leaves time to find damaged records before they are copied.</summary>
    const float CopyAfter = 60;

    const float CopyEvery = 300;

    readonly DataFolder? folder;
    readonly string copyName;
    readonly StoreFile? file;
    readonly Dictionary<string, object> values = [];
    readonly HashSet<string> changed = [];
    Dictionary<string, object>? copy;
    float tryAgainAt, copyAt = CopyAfter;
    bool isCopyOld = true;

    /// <summary>Without a folder the values are lost when the store is disposed.</summary>
    public KeyValueStore(DataFolder? folder, string name = "save.db")
    {
        (this.folder, copyName) = (folder, name + ".copy");
        if (folder != null) (file, WasDamaged) = StoreFile.Open(Path.Combine(folder.Path, name), values, () => LastCopy);
    }

    /// <summary>Whether the file was damaged at the start. Then the values come from its readable part and from the last good copy.</summary>
    public bool WasDamaged { get; }

    /// <summary>Why changes can't be saved at the moment. Null when all is well.</summary>
    public Exception? Fault { get; private set; }

    public IReadOnlyCollection<string> Keys => values.Keys;

    Dictionary<string, object> LastCopy => copy ??= StoreCopy.Read(folder?.Read(copyName));

    public bool Has(string key) => values.ContainsKey(key);

    public int GetInt(string key, int otherwise = 0) => values.GetValueOrDefault(key) as int? ?? otherwise;

    public float GetFloat(string key, float otherwise = 0) => values.GetValueOrDefault(key) as float? ?? otherwise;

    public string? GetText(string key) => values.GetValueOrDefault(key) as string;

    /// <summary>Reads a text from the last good copy, in case the present text is damaged.</summary>
    public string? GetCopiedText(string key) => LastCopy.GetValueOrDefault(key) as string;

    public void Set(string key, int value) => Change(key, value);

    public void Set(string key, float value) => Change(key, value);

    public void Set(string key, string value) => Change(key, value);

    public void Delete(string key)
    {
        if (values.Remove(key)) changed.Add(key);
    }

    /// <summary>
    /// Saves all changes since the last call, or none. A failed save is tried again later, and <see cref="Fault"/> says why it failed.
    /// </summary>
    /// <param name="now">in real seconds since the start</param>
    public void Commit(float now = 0)
    {
        if (changed.Count > 0 && (Fault == null || now >= tryAgainAt)) Save(now);
        if (!isCopyOld || now < copyAt || Fault != null) return;
        Copy();
        copyAt = now + CopyEvery;
    }

    public void Dispose() => file?.Dispose();

    /// <summary>Saves the last changes and renews the copy when the game ends normally.</summary>
    internal void Finish()
    {
        if (changed.Count > 0) Save(0);
        if (isCopyOld) Copy();
    }

    void Save(float now)
    {
        try
        {
            file?.Write(changed, values);
            changed.Clear();
            isCopyOld = true;
            if (Fault != null) Log.Info("The waiting changes are saved now.");
            Fault = null;
        }
        catch (SqliteException error)
        {
            if (Fault == null) Log.Error("The last changes could not be saved. The game keeps trying.", error);
            Fault = error;
            tryAgainAt = now + TryAgainAfter;
        }
    }

    void Copy()
    {
        var (present, earlier) = (values.ToArray(), LastCopy);
        folder?.Write(copyName, () => StoreCopy.Write(present, earlier));
        copy = null;
        isCopyOld = false;
    }

    void Change<T>(string key, T value) where T : notnull
    {
        if (values.TryGetValue(key, out var before) && before is T same && EqualityComparer<T>.Default.Equals(same, value)) return;
        values[key] = value;
        changed.Add(key);
    }
}
