using System.Diagnostics;
using LoginType = Game.ServerController.LoginType;

namespace Game.Tests.Online;

/// <summary>Computers that share a folder, each with saves of its own. Whoever signs in is always the same player.</summary>
sealed class TwoComputers : IDisposable
{
    readonly string root = Directory.CreateTempSubdirectory("cloud").FullName;
    readonly List<GameProcess> games = [];

    public string Shared => Path.Combine(root, "shared");

    public GameProcess Start(string computer, string version = Quellmark.Version)
    {
        var game = new GameProcess(Quellmark.Settings(Path.Combine(root, computer)) with { Version = version });
        games.Add(game);
        CloudFolder.Choose(Shared);
        return game;
    }

    /// <summary>Signs in, as "Mara".</summary>
    public static bool SignIn(GameProcess game)
    {
        var connected = CloudController.TryConnectToPlatform(LoginType.Social);
        Play(game, () => connected.IsCompleted || ServiceCard.Shown != null);
        if (ServiceCard.Shown is SignInCard card)
        {
            card.nameInput.Text = "Mara";
            card.OnSignInButton();
        }
        return Wait(game, connected);
    }

    /// <summary>Disks take real time, however fast the game is played.</summary>
    public static T Wait<T>(GameProcess game, Task<T> task)
    {
        Play(game, () => task.IsCompleted);
        return task.GetAwaiter().GetResult();
    }

    public static void Play(GameProcess game, Func<bool> until)
    {
        var watch = Stopwatch.StartNew();
        do game.Frame();
        while (!until() && watch.Elapsed.TotalSeconds < 20);
        Assert.True(until());
    }

    public void Dispose()
    {
        games.Reverse();
        games.ForEach(game => game.Dispose());
        Directory.Delete(root, recursive: true);
    }
}
