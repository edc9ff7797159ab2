using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Engine;

/// <summary>
/// The folder with the saves and other files. Only one running game can use it.
/// Files are written in the background, but <see cref="Read"/> returns their new content immediately.
/// </summary>
public sealed class DataFolder : IDisposable
{
    const int WindowsSharingViolation = unchecked((int)0x80070020), LinuxWouldBlock = 11, MacWouldBlock = 35;

    const float SecondsToNextTry = 1;

    readonly FileStream runningLock;
    readonly Dictionary<string, Lazy<byte[]>> unwritten = [];
    bool isWriting;
    Task swap = Task.CompletedTask;

    public DataFolder(string path)
    {
        try
        {
            Path = CreatePrivate(path).FullName;
            // Even after a crash, the system releases this lock.
            runningLock = new(Find("running.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException error) when (error.HResult is WindowsSharingViolation or LinuxWouldBlock or MacWouldBlock)
        {
            throw new DataInUseException(path, error);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new DataUnavailableException(path, error);
        }
    }

    public string Path { get; }

    public byte[]? Read(string name)
    {
        if (unwritten.TryGetValue(name, out var content)) return content.Value;
        return File.Exists(Find(name)) ? File.ReadAllBytes(Find(name)) : null;
    }

    public bool Has(string name) => unwritten.ContainsKey(name) || File.Exists(Find(name));

    public string? ReadText(string name) => Read(name) is { } content ? System.Text.Encoding.UTF8.GetString(content) : null;

    public void Write(string name, byte[] content) => Write(name, () => content);

    /// <summary>Writes a file in the background. <paramref name="make"/> returns its content, and may run on another thread.</summary>
    public void Write(string name, Func<byte[]> make)
    {
        unwritten[name] = new(make);
        if (!isWriting) WriteAll();
    }

    /// <summary>
    /// Writes the text into the subfolder, as a new file whose name begins with the present time. Files there that are older than
    /// <paramref name="daysKept"/> days are deleted.
    /// </summary>
    public void Keep(string subfolder, string name, string text, int daysKept)
    {
        var now = Clock.UtcNow;
        Write(System.IO.Path.Combine(subfolder, $"{now:yyyy-MM-dd HH.mm.ss.fff} {name}"), () =>
        {
            if (Directory.Exists(Find(subfolder)))
                foreach (var file in Directory.GetFiles(Find(subfolder)))
                    if (File.GetLastWriteTimeUtc(file) < now.AddDays(-daysKept)) File.Delete(file);
            return System.Text.Encoding.UTF8.GetBytes(text);
        });
    }

    public void Write(string name, string text) => Write(name, System.Text.Encoding.UTF8.GetBytes(text));

    public void Dispose()
    {
        ((IAsyncResult)swap).AsyncWaitHandle.WaitOne();
        foreach (var (name, content) in unwritten)
            try
            {
                Swap(Find(name), content.Value);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Log.Error($"{name} could not be written.", error);
            }
        unwritten.Clear();
        runningLock.Dispose();
    }

    /// <summary>Creates the folder. On Linux and macOS only its owner can open it, because the saves hold the player's login.</summary>
    static DirectoryInfo CreatePrivate(string path) => OperatingSystem.IsWindows() ? Directory.CreateDirectory(path)
        : Directory.CreateDirectory(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);

    string Find(string name) => System.IO.Path.Combine(Path, name);

    async void WriteAll()
    {
        isWriting = true;
        var isTold = false;
        while (unwritten.Count > 0)
        {
            var (name, content) = unwritten.First();
            try
            {
                await (swap = Task.Run(() => Swap(Find(name), content.Value)));
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                if (!isTold) Log.Error($"{name} could not be written. The game keeps trying.", error);
                isTold = true;
                await Wait.RealSeconds(SecondsToNextTry);
                continue;
            }
            if (unwritten.GetValueOrDefault(name) == content) unwritten.Remove(name);
        }
        isWriting = false;
    }

    /// <summary>Creates or replaces the file. If the game crashes during this, the old file stays intact.</summary>
    public static void Swap(string path, byte[] content)
    {
        Directory.CreateDirectory(System.IO.Path.GetDirectoryName(path)!);
        // If a .new file already exists, delete it instead of writing into it. It could be a link to another file.
        File.Delete(path + ".new");
        using (var file = new FileStream(path + ".new", FileMode.CreateNew))
        {
            file.Write(content);
            file.Flush(flushToDisk: true);
        }
        File.Move(path + ".new", path, overwrite: true);
    }
}

/// <summary>The saves can't be used now, but are probably intact.</summary>
public class DataUnavailableException(string reason, string path, Exception cause) : Exception($"{reason} The saves are in {path}.", cause)
{
    const int WindowsDiskFull = unchecked((int)0x80070070), DiskFull = 28, WindowsReadOnly = unchecked((int)0x80070013), ReadOnly = 30;

    public DataUnavailableException(string path, Exception cause) : this(ReasonOf(cause), path, cause) { }

    static string ReasonOf(Exception cause) => cause switch
    {
        SqliteException { SqliteErrorCode: raw.SQLITE_FULL } or SqliteException { SqliteExtendedErrorCode: raw.SQLITE_IOERR_SHMSIZE }
            or IOException { HResult: WindowsDiskFull or DiskFull } =>
            "The disk is full, so your progress could not be kept. Make some room, then start again.",
        SqliteException { SqliteErrorCode: raw.SQLITE_BUSY or raw.SQLITE_LOCKED } =>
        "Another program is using your saves. Close it, then start again.",
        SqliteException { SqliteErrorCode: raw.SQLITE_READONLY or raw.SQLITE_PERM or raw.SQLITE_CANTOPEN } or UnauthorizedAccessException
            or IOException { HResult: WindowsReadOnly or ReadOnly } =>
            "The game can't write to the folder of your saves.",
        _ => $"Your saves can't be used: {cause.Message}",
    };
}

public sealed class DataInUseException(string path, Exception cause) : DataUnavailableException("The game is already running.", path, cause);
