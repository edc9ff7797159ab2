using System.Security.Cryptography;
using System.Text;

namespace Game;

/// <summary>
/// The folder that stores the players' accounts. It lies beside the saves, unless the player has chosen another folder.
/// Several computers can share a chosen folder.
/// </summary>
public static class CloudFolder
{
    public const string ChosenKey = "CLOUD_FOLDER";
    const string UsualName = "cloud";

    const float SearchInterval = 3;

    const int MostLockAttempts = 100;
    static readonly TimeSpan timeBetweenLockAttempts = TimeSpan.FromMilliseconds(50);

    /// <summary>How long the game waits for the folder. There must be a limit, because a network disk may never answer.</summary>
    const int MostSecondsOfWork = 6;

    /// <summary>Much longer than any account.</summary>
    const int MostLetters = 1 << 24;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public bool isMissing;
        public float searchAt;
        public int callsUnderway;
    }

    public static bool IsReachable
    {
        get
        {
            if (state.Value.isMissing && Time.RealNow >= state.Value.searchAt) Search().Forget();
            return Path != null && !state.Value.isMissing;
        }
    }

    public static bool IsAwaited => state.Value.callsUnderway > 0;

    public static bool IsShared => GameStorage.GetString(ChosenKey).Length > 0;

    static string? Path => GameStorage.GetString(ChosenKey) is { Length: > 0 } chosen ? chosen
        : GameProcess.Current.Data is { } data ? System.IO.Path.Combine(data.Path, UsualName) : null;

    /// <summary>
    /// Makes the game keep the accounts in this folder from now on. Accounts are not copied from the old folder. The player stays signed in if the
    /// folder knows this computer's login.
    /// </summary>
    /// <returns>null if the folder can be used, otherwise the key of the text that tells the player why not</returns>
    public static string? Choose(string path)
    {
        try
        {
            // "FOLDER/" is the same folder as "FOLDER". If it is missing, its disk may be disconnected, and a new folder would take its place.
            var isSame = IsShared && System.IO.Path.GetRelativePath(Path!, path) == ".";
            if (isSame && !Directory.Exists(path)) return "notice_cloud_folder_away";
            var chosen = Directory.CreateDirectory(path).FullName;
            Lock(chosen).Dispose();
            if (isSame) return null;
            GameStorage.SetString(ChosenKey, chosen);
            if (!FolderServer.IsKnown(chosen, CloudController.GetData().secret)) CloudController.ForgetAccount();
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException or FormatException)
        {
            Log.Warning($"The folder {path} can't be used: {error.Message}");
            return "notice_cloud_folder";
        }
    }

    /// <summary>Locks the folder and runs the work on another thread, so the work must not touch the game.</summary>
    public static async Task<T> Use<T>(Func<string, T> work)
    {
        var (path, isOwn) = (Path ?? throw new ServerException("There is no folder for accounts."), !IsShared);
        state.Value.callsUnderway++;
        try
        {
            // Like a real server, the folder never answers in the same frame.
            await Wait.Frame();
            var result = await WaitFor(Task.Factory.StartNew(() => RunLocked(path, isOwn, work), default, TaskCreationOptions.LongRunning,
                TaskScheduler.Default));
            state.Value.isMissing = false;
            return result;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or TimeoutException || GameStorage.IsDamage(error))
        {
            (state.Value.isMissing, state.Value.searchAt) = (error is DirectoryNotFoundException or TimeoutException, Time.RealNow + SearchInterval);
            throw new ServerException($"The folder of the accounts can't be used: {error.Message}", error);
        }
        finally
        {
            state.Value.callsUnderway--;
        }
    }

    /// <summary>Reads a file of the folder. Throws if it is too long to be one of the game's files.</summary>
    public static string ReadText(string file)
    {
        using var reader = new StreamReader(file);
        var text = new StringBuilder();
        var part = new char[1 << 14];
        for (int length; (length = reader.Read(part)) > 0; text.Append(part, 0, length))
            if (text.Length > MostLetters) throw new FormatException($"{file} is too long.");
        return text.ToString();
    }

    /// <summary>Makes a file name from any text. The name does not reveal the text, which may be a secret.</summary>
    public static string NameOf(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>Waits for the work, but only a few seconds. Time in which the computer sleeps is not counted.</summary>
    static async Task<T> WaitFor<T>(Task<T> work)
    {
        for (var second = 1; ; second++)
            try
            {
                return await work.WaitAsync(TimeSpan.FromSeconds(1));
            }
            catch (TimeoutException) when (second < MostSecondsOfWork)
            {
                // Wait for another second.
            }
    }

    static async Task Search()
    {
        var path = Path;
        state.Value.searchAt = float.PositiveInfinity;
        state.Value.isMissing = !await Task.Run(() => Directory.Exists(path));
        state.Value.searchAt = Time.RealNow + SearchInterval;
    }

    static T RunLocked<T>(string path, bool isOwn, Func<string, T> work)
    {
        // Never create a shared folder here: its disk may be disconnected.
        if (isOwn) Directory.CreateDirectory(path);
        using var locked = Lock(path);
        return work(path);
    }

    static FileStream Lock(string folder)
    {
        var file = System.IO.Path.Combine(folder, "in-use.lock");
        for (var tries = 1; ; tries++)
            try
            {
                return new(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException error) when (error is not DirectoryNotFoundException && tries < MostLockAttempts)
            {
#pragma warning disable RS0030 // this is not the game's thread
                Thread.Sleep(timeBetweenLockAttempts);
#pragma warning restore RS0030
            }
    }
}
