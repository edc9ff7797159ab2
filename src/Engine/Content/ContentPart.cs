namespace Engine;

/// <summary>The content of a folder, read when it is first needed. After a file in the folder is saved, the whole folder is read again.</summary>
public sealed class ContentPart<T> where T : class
{
    readonly Lock gate = new();
    readonly string folder;
    readonly Func<string, T> read;
    volatile T? value;

    /// <param name="check">throws if a saved file has faults; the old value then stays</param>
    /// <param name="taken">called with the new value after a file was saved</param>
    public ContentPart(string folder, Func<string, T> read, Action? check = null, Action<T>? taken = null)
    {
        (this.folder, this.read) = (folder, read);
        ContentLibrary.Game.Saved += file =>
        {
            if (value == null || !file.StartsWith(folder + '/', StringComparison.Ordinal)) return;
            check?.Invoke();
            value = Read();
            taken?.Invoke(value);
        };
    }

    public T Value
    {
        get
        {
            if (value is { } known) return known;
            lock (gate) return value ??= Read();
        }
    }

    T Read() => read(Path.Combine(ContentLibrary.Game.Root, folder));
}
