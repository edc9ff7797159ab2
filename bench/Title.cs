using System.Diagnostics;
using Desktop;

namespace Bench;

/// <summary>Measures how long a player waits from the start of the program to the title screen.</summary>
static class Title
{
    /// <summary>With this argument the program only draws the title, and then ends.</summary>
    public const string Option = "--title";

    const int Starts = 5;

    public static void Run()
    {
        var times = new List<double>();
        for (var i = 0; i < Starts; i++)
        {
            var began = Stopwatch.StartNew();
            using var program = Process.Start(Environment.ProcessPath!, Option);
            program.WaitForExit();
            if (program.ExitCode != 0) throw new InvalidOperationException("The title could not be shown.");
            times.Add(began.Elapsed.TotalMilliseconds);
        }
        times.Sort();
        Measure.Report("from the program's start to the title", times[Starts / 2], 1000);
    }

    public static void Show()
    {
        using var game = Quellmark.Start();
        using var pictures = new PictureTaker();
        Scenes.Load(GameUtils.FirstSceneName);
        while (!SceneLoader.IsShown) game.Frame();
        game.Frame();
        pictures.Draw();
    }
}
