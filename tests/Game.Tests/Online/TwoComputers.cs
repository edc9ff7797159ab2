namespace Game.Tests.Online;

/// <summary>Two computers that use the same folder as their cloud. Each computer has its own saves.</summary>
sealed class TwoComputers : IDisposable
{
    /// <summary>Tests write a note under this key, to recognise the save later. The game sends the note to the cloud, but never changes it.</summary>
    public const string Note = "INVENTORY_DISPLAY_DATA_STORE";

    /// <summary>Some minutes of the game's time.</summary>
    const int MostSteps = 10_000;

    readonly string root = Directory.CreateTempSubdirectory("cloud").FullName;

    /// <summary>The time at which each game starts. Without it, the games use the real clock.</summary>
    public DateTime? StartsAt { get; set; }

    public string Shared => Path.Combine(root, "shared");

    public string FolderOf(string computer) => Path.Combine(root, computer);

    public GameProcess Start(string computer, string version = Quellmark.Version)
    {
        var settings = Quellmark.Settings(FolderOf(computer), seed: computer.Sum(static letter => letter), StartsAt);
        var game = new GameProcess(settings with { Version = version });
        if (!CloudFolder.IsShared) CloudFolder.Choose(Shared);
        return game;
    }

    public GameProcess StartAtHome(string computer, int level = 0)
    {
        var game = Start(computer);
        if (level > 0)
        {
            GameStorage.Save(new TutorialFlow.Data { step = TutorialStep.MAIN_COMPLETE });
            GameStorage.Save(new Account.Data { level = level });
        }
        Scenes.Load(GameUtils.FirstSceneName);
        Play(game, IsHome);
        return game;
    }

    /// <summary>Signs in on the first screen of a computer that has no saves yet.</summary>
    public GameProcess StartWithSignIn(string computer, string name = "Mara")
    {
        var game = Start(computer);
        Scenes.Load(GameUtils.FirstSceneName);
        game.Frame();
        Scenes.Active.FindFirst<LoadingController>()!.OnSocialLoginButton();
        SayName(game, static () => ServiceCard.Shown != null, name);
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

    public static bool SignIn(GameProcess game)
    {
        var isConnected = Wait(game, BeginSignIn(game));
        game.Run(1);
        Play(game, static () => !CloudController.IsDirtyOffline());
        return isConnected;
    }

    /// <summary>Sends all changes to the cloud, including changes made during the upload. Returns false if the upload fails.</summary>
    public static bool Send(GameProcess game)
    {
        if (!Wait(game, CloudController.TrySaveToCloud())) return false;
        Play(game, static () => !CloudController.IsDirtyOffline());
        return true;
    }

    public static void Answer(GameProcess game, bool keepsLocal)
    {
        Play(game, static () => Question() != null);
        if (keepsLocal) Question()!.OnButtonKeepLocal();
        else Question()!.OnButtonUseCloud();
    }

    static DataConflictPopup? Question() => ServiceCard.Shown as DataConflictPopup;

    public static T Wait<T>(GameProcess game, Task<T> task)
    {
        Play(game, () => task.IsCompleted);
        return task.GetAwaiter().GetResult();
    }

    public static void Play(GameProcess game, Func<bool> until) => Assert.True(TakeSteps(() => game.Frame(), until));

    /// <summary>
    /// Repeats a step until the condition holds. Returns false after <see cref="MostSteps"/> steps. Steps in which the game waits for its folder are
    /// not counted: the folder needs real time, and on a busy machine more of it.
    /// </summary>
    public static bool TakeSteps(Action step, Func<bool> until)
    {
        for (var left = MostSteps; left > 0;)
        {
            step();
            if (until()) return true;
            if (!CloudFolder.IsAwaited) left--;
#pragma warning disable RS0030 // the folder must really get time
            else Thread.Sleep(1);
#pragma warning restore RS0030
        }
        return false;
    }

    /// <summary>Waits until the game has restarted and shows the home page.</summary>
    public static void BeginAnew(GameProcess game)
    {
        var hasBegun = false;
        Scenes.Loaded += Look;
        Play(game, () => hasBegun && IsHome());
        Scenes.Loaded -= Look;

        void Look(Scene scene) => hasBegun |= scene.Name == GameUtils.FirstSceneName;
    }

    public void Dispose() => Assert.True(DeleteSaves(root));

    /// <summary>Deletes a folder. It tries for some minutes, because a game that has ended may still finish writing a file.</summary>
    public static bool DeleteSaves(string root) => SpinWait.SpinUntil(() => TryDelete(root), TimeSpan.FromMinutes(5));

    static bool TryDelete(string root)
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
