namespace Engine;

/// <summary>
/// The folder of the saves and of the files beside them. It belongs to the one running game: a second start on the same folder
/// throws <see cref="DataInUseException"/>.
/// </summary>
public sealed class DataFolder : IDisposable
{
    readonly FileStream runs;
    readonly Dictionary<string, byte[]> unwritten = [];     // newest content of each file, until it is on the disk
    bool isWriting;
    Task swap = Task.CompletedTask;

    public DataFolder(string path)
    {
        Path = Directory.CreateDirectory(path).FullName;
        try
        {
            // The system lets go of it when the game ends, however it ends.
            runs = new(Find("running.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException error)
        {
            throw new DataInUseException(Path, error);
        }
    }

    public string Path { get; }

    /// <summary>The content of a file, none when there is no such file.</summary>
    public byte[]? Read(string name)
    {
        if (unwritten.TryGetValue(name, out var content)) return content;
        return File.Exists(Find(name)) ? File.ReadAllBytes(Find(name)) : null;
    }

    public string? ReadText(string name) => Read(name) is { } content ? System.Text.Encoding.UTF8.GetString(content) : null;

    /// <summary>
    /// Replaces a file as a whole: whoever reads it after a crash finds the old content or the new. It is written while the game
    /// goes on; <see cref="Read"/> has the new content at once.
    /// </summary>
    public void Write(string name, byte[] content)
    {
        unwritten[name] = content;
        if (!isWriting) WriteAll();
    }

    public void Write(string name, string text) => Write(name, System.Text.Encoding.UTF8.GetBytes(text));

    public void Dispose()
    {
        ((IAsyncResult)swap).AsyncWaitHandle.WaitOne();
        foreach (var (name, content) in unwritten) Swap(Find(name), content);
        unwritten.Clear();
        runs.Dispose();
    }

    string Find(string name) => System.IO.Path.Combine(Path, name);

    async void WriteAll()
    {
        isWriting = true;
        while (unwritten.Count > 0)
        {
            var (name, content) = unwritten.First();
            try
            {
                await (swap = Task.Run(() => Swap(Find(name), content)));
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Log.Error($"{name} could not be written.", error);
            }
            if (unwritten.GetValueOrDefault(name) == content) unwritten.Remove(name);
        }
        isWriting = false;
    }

    static void Swap(string path, byte[] content)
    {
        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(path)!);
        using (var file = File.Create(path + ".new"))
        {
            file.Write(content);
            file.Flush(flushToDisk: true);
        }
        File.Move(path + ".new", path, overwrite: true);
    }
}

/// <summary>Another running game owns the folder.</summary>
public sealed class DataInUseException(string path, Exception cause)
    : Exception($"The game is already running with the saves in {path}.", cause);
