using System.Security.Cryptography;
using System.Text;

namespace Game;

/// <summary>
/// Stands in for the internet: a folder holds what servers would store. Computers that share the folder share the accounts in it. The player can name
/// the folder; otherwise it lies beside the saves.
/// </summary>
public static class CloudFolder
{
    /// <summary>The folder that the player has named.</summary>
    public const string ChosenKey = "CLOUD_FOLDER";
    const string UsualName = "cloud";

    /// <summary>Real seconds until a missing folder is looked for again.</summary>
    const float LookAgainAfter = 3;

    /// <summary>The number of attempts to open a file that another program is using.</summary>
    const int MostTries = 100;
    static readonly TimeSpan tryAgainAfter = TimeSpan.FromMilliseconds(50);

    /// <summary>Seconds to wait for a network disk, which may never answer.</summary>
    const int SecondsOfPatience = 6;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public bool isGone;
        public float lookAgainAt;
        public int running;
    }

    /// <summary>Whether the folder can be reached, as far as is known. A missing folder is searched for in the background.</summary>
    public static bool IsReachable
    {
        get
        {
            if (state.Value.isGone && Time.RealNow >= state.Value.lookAgainAt) Look().Forget();
            return Path != null && !state.Value.isGone;
        }
    }

    /// <summary>Whether the game is waiting for the folder.</summary>
    public static bool IsAwaited => state.Value.running > 0;

    /// <summary>Whether the player has named a folder. Other computers may use it too.</summary>
    public static bool IsShared => GameStorage.GetString(ChosenKey).Length > 0;

    static string? Path => GameStorage.GetString(ChosenKey) is { Length: > 0 } chosen ? chosen
        : GameProcess.Current.Data is { } data ? System.IO.Path.Combine(data.Path, UsualName) : null;

    /// <summary>Uses another folder from now on, also after the next start. The accounts of the old folder are not copied.</summary>
    /// <returns>whether the folder can be used; if not, nothing changes</returns>
    public static bool Choose(string path)
    {
        try
        {
            var chosen = Directory.CreateDirectory(path).FullName;
            Lock(chosen).Dispose();
            if (chosen == Path) return true;
            GameStorage.SetString(ChosenKey, chosen);
            CloudController.ForgetAccount();
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Log.Warning($"The folder {path} can't be used: {error.Message}");
            return false;
        }
    }

    /// <summary>Locks the folder, and runs the work on another thread. The work has no access to the running game.</summary>
    public static async Task<T> Use<T>(Func<string, T> work)
    {
        var (path, isOwn) = (Path ?? throw new ServerException("There is no folder for accounts."), !IsShared);
        state.Value.running++;
        try
        {
            // A real server never answers in the same frame, and the callers rely on that.
            await Wait.Frame();
            // The work may take long, so it has a thread of its own.
            var result = await BePatient(Task.Factory.StartNew(() => Own(path, isOwn, work), default, TaskCreationOptions.LongRunning,
                TaskScheduler.Default));
            state.Value.isGone = false;
            return result;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or TimeoutException || GameStorage.IsDamage(error))
        {
            (state.Value.isGone, state.Value.lookAgainAt) = (error is DirectoryNotFoundException or TimeoutException, Time.RealNow + LookAgainAfter);
            throw new ServerException($"The folder of the accounts can't be used: {error.Message}", error);
        }
        finally
        {
            state.Value.running--;
        }
    }

    /// <summary>A safe file name for any text: it reveals nothing of the text, and can't lead to another folder.</summary>
    public static string NameOf(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>Waits in steps of one second. A single long wait could run out while the computer sleeps.</summary>
    static async Task<T> BePatient<T>(Task<T> work)
    {
        for (var second = 1; ; second++)
            try
            {
                return await work.WaitAsync(TimeSpan.FromSeconds(1));
            }
            catch (TimeoutException) when (second < SecondsOfPatience)
            {
                // The folder may still answer.
            }
    }

    static async Task Look()
    {
        var path = Path;
        state.Value.lookAgainAt = float.PositiveInfinity;
        state.Value.isGone = !await Task.Run(() => Directory.Exists(path));
        state.Value.lookAgainAt = Time.RealNow + LookAgainAfter;
    }

    static T Own<T>(string path, bool isOwn, Func<string, T> work)
    {
        // A shared folder is never created here: it may lie on a disk that is only disconnected.
        if (isOwn) Directory.CreateDirectory(path);
        using var own = Lock(path);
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
            catch (IOException error) when (error is not DirectoryNotFoundException && tries < MostTries)
            {
#pragma warning disable RS0030 // this is not the game's thread
                Thread.Sleep(tryAgainAfter);
#pragma warning restore RS0030
            }
    }
}
