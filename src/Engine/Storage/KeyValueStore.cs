using Microsoft.Data.Sqlite;

namespace Engine;

/// <summary>
/// Keeps the saved numbers and texts in memory. At the end of each frame, <see cref="Commit"/> writes the changes into a file. Every few minutes
/// the store also writes a copy of all values into a second file. Damaged values are restored from this copy.
/// </summary>
public sealed class KeyValueStore : IDisposable
{
    const float SecondsToNextTry = 0.5f;

    /// <summary>The old copy is kept for this time after the start, so that the game can repair damaged records from it.</summary>
    const float SecondsToFirstCopy = 60;

    const float SecondsBetweenCopies = 300;

    const string Name = "save.db", CopyName = Name + ".copy";

    static readonly TimeSpan mostTimeToFinish = TimeSpan.FromSeconds(5);

    readonly DataFolder? folder;
    readonly StoreFile? file;
    readonly Dictionary<string, object> values = [];
    readonly HashSet<string> changed = [];
    Dictionary<string, object>? copy;
    float tryAgainAt, copyAt = SecondsToFirstCopy;
    bool isCopyOld = true;

    /// <summary>Reads the saved values. Without a folder there is no file, and nothing is saved.</summary>
    public KeyValueStore(DataFolder? folder)
    {
        this.folder = folder;
        if (folder != null) (file, WasDamaged) = StoreFile.Open(Path.Combine(folder.Path, Name), values, ReadCopy);
    }

    /// <summary>Whether a damaged file was repaired at the start.</summary>
    public bool WasDamaged { get; }

    /// <summary>Why changes can't be saved at the moment, or null.</summary>
    public Exception? Fault { get; private set; }

    public IReadOnlyCollection<string> Keys => values.Keys;

    Dictionary<string, object> LastCopy
    {
        get
        {
            try
            {
                return copy ??= ReadCopy();
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Log.Error("The backup copy of the saves can't be read.", error);
                return copy = [];
            }
        }
    }

    public bool Has(string key) => values.ContainsKey(key);

    public int GetInt(string key, int otherwise = 0) => values.GetValueOrDefault(key) as int? ?? otherwise;

    public float GetFloat(string key) => values.GetValueOrDefault(key) as float? ?? 0;

    public string? GetText(string key) => values.GetValueOrDefault(key) as string;

    public string? GetCopiedText(string key) => LastCopy.GetValueOrDefault(key) as string;

    /// <summary>Returns the texts that the last copy has, and the store has not.</summary>
    public List<(string Key, string Text)> GetMissingTexts() =>
        [.. from entry in LastCopy where entry.Value is string && !Has(entry.Key) select (entry.Key, (string)entry.Value)];

    public void Set(string key, int value) => Change(key, value);

    public void Set(string key, float value) => Change(key, value);

    public void Set(string key, string value) => Change(key, value);

    public void Delete(string key)
    {
        if (values.Remove(key)) changed.Add(key);
    }

    /// <summary>Saves all waiting changes, or none of them. Every few minutes it also renews the copy.</summary>
    /// <param name="now">in real seconds since the start</param>
    public void Commit(float now = 0)
    {
        if (changed.Count > 0 && (Fault == null || now >= tryAgainAt)) Save(now);
        if (!isCopyOld || now < copyAt || Fault != null) return;
        Copy();
        copyAt = now + SecondsBetweenCopies;
    }

    /// <summary>Copies all saved values into a new file, whose name ends with the given text.</summary>
    /// <returns>the path of the new file; null if it could not be written</returns>
    public string? CopyFile(string ending)
    {
        try
        {
            return file?.CopyTo(ending);
        }
        catch (SqliteException error)
        {
            Log.Error("The saves could not be copied.", error);
            return null;
        }
    }

    public void Dispose() => file?.Dispose();

    /// <summary>
    /// Saves the last changes and renews the copy. Called when the game ends normally. If another program is using the file, tries for some seconds.
    /// </summary>
    internal void Finish()
    {
        SpinWait.SpinUntil(() =>
        {
            if (changed.Count > 0) Save(0);
            return changed.Count == 0;
        }, mostTimeToFinish);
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
            tryAgainAt = now + SecondsToNextTry;
        }
    }

    Dictionary<string, object> ReadCopy() => StoreCopy.Read(folder?.Read(CopyName));

    void Copy()
    {
        var (present, earlier) = (values.ToArray(), LastCopy);
        folder?.Write(CopyName, () =>
        {
            // If the log is lost, the file must not be older than its copy.
            file!.FoldLog();
            return StoreCopy.Write(present, earlier);
        });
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
