using System.Diagnostics;

namespace Game.Tests.Online;

/// <summary>Each computer has its own saves. All computers share one folder as their cloud.</summary>
sealed class TwoComputers : IDisposable
{
    /// <summary>A record that the game itself never writes to.</summary>
    public const string Note = "INVENTORY_DISPLAY_DATA_STORE";

    readonly string root = Directory.CreateTempSubdirectory("cloud").FullName;

    public string Shared => Path.Combine(root, "shared");

    public string FolderOf(string computer) => Path.Combine(root, computer);

    public GameProcess Start(string computer, string version = Quellmark.Version)
    {
        var game = new GameProcess(Quellmark.Settings(FolderOf(computer), seed: computer.Sum(static letter => letter)) with { Version = version });
        if (!CloudFolder.IsShared) CloudFolder.Choose(Shared);
        return game;
    }

    /// <summary>Starts the game and waits for the home page.</summary>
    /// <param name="level">the player's new level; 0 leaves the save as it is</param>
    public GameProcess StartAtHome(string computer, int level = 0)
    {
        var game = Start(computer);
        if (level > 0)
        {
            GameStorage.Save(new TutorialFlow.Data { step = TutorialStep.MAIN_COMPLETE });
            GameStorage.Save(new Account.Data { level = level });
        }
        Scenes.Load(Quellmark.FirstScene);
        Play(game, IsHome);
        return game;
    }

    public static bool IsHome() => Scenes.IsLoaded(GameUtils.MenuSceneName) && !SceneLoader.IsUnderway;

    public static string? Noted
    {
        get => GameStorage.GetString(Note);
        set => GameStorage.SetString(Note, $"{{\"text\":\"{value}\"}}");
    }

    public static Task<bool> BeginSignIn(GameProcess game, string name = "Mara")
    {
        var connected = Connect();
        SayName(game, () => connected.IsCompleted || ServiceCard.Shown != null, name);
        return connected;

        static async Task<bool> Connect() => await CloudController.TryConnectToPlatform() == CloudController.Connection.Connected;
    }

    public static void SayName(GameProcess game, Func<bool> isAsked, string name = "Mara")
    {
        Play(game, isAsked);
        if (ServiceCard.Shown is not SignInCard card) return;
        card.nameInput.Text = name;
        card.OnSignInButton();
    }

    /// <summary>Signs in, and waits until all changes are sent.</summary>
    public static bool SignIn(GameProcess game)
    {
        var isConnected = Wait(game, BeginSignIn(game));
        game.Run(1);
        Play(game, static () => !CloudController.IsDirtyOffline());
        return isConnected;
    }

    /// <summary>Sends all changes, also changes that are made meanwhile.</summary>
    public static bool Send(GameProcess game)
    {
        if (!Wait(game, CloudController.TrySaveToCloud())) return false;
        Play(game, static () => !CloudController.IsDirtyOffline());
        return true;
    }

    /// <summary>Waits for the question which of two saves to keep, and answers it.</summary>
    public static void Answer(GameProcess game, bool keepsLocal)
    {
        Play(game, static () => Question() != null);
        if (keepsLocal) Question()!.OnButtonKeepLocal();
        else Question()!.OnButtonUseCloud();
    }

    static DataConflictPopup? Question() => ServiceCard.Shown as DataConflictPopup;

    /// <summary>Plays until the task has ended, for at most 30 seconds of real time.</summary>
    public static T Wait<T>(GameProcess game, Task<T> task)
    {
        Play(game, () => task.IsCompleted);
        return task.GetAwaiter().GetResult();
    }

    public static void Play(GameProcess game, Func<bool> until)
    {
        var watch = Stopwatch.StartNew();
        do game.Frame();
        while (!until() && watch.Elapsed.TotalSeconds < 30);
        Assert.True(until());
    }

    /// <summary>Waits until the game has restarted with another save and shows the home page.</summary>
    public static void BeginAnew(GameProcess game)
    {
        var hasBegun = false;
        Scenes.Loaded += Look;
        Play(game, () => hasBegun && IsHome());
        Scenes.Loaded -= Look;

        void Look(Scene scene) => hasBegun |= scene.Name == Quellmark.FirstScene;
    }

    /// <summary>A game that has ended may still finish writing a file.</summary>
    public void Dispose() => Assert.True(SpinWait.SpinUntil(TryDelete, TimeSpan.FromSeconds(10)));

    bool TryDelete()
    {
        try
        {
            Directory.Delete(root, recursive: true);
            return true;
        }
        catch (IOException)
        {
            return !Directory.Exists(root);
        }
    }
}
