namespace Engine;

/// <summary>Content that is read as a whole when it is first wanted, and again when one of its files is saved.</summary>
/// <param name="folder">below the content's folder</param>
/// <param name="read">reads the value from the folder's full path</param>
/// <param name="check">called after a file of the folder was saved; throws if the old value must stay</param>
/// <param name="taken">called with the new value after a file of the folder was saved</param>
public sealed class ContentPart<T> where T : class
{
    readonly Lock gate = new();
    readonly string folder;
    readonly Func<string, T> read;
    volatile T? value;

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
