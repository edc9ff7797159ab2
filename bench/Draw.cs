using System.Diagnostics;
using Desktop;

namespace Bench;

/// <summary>
/// A staged fight of forty people and two hundred shots under a HUD, 1280 x 720, drawn by whatever draws here: a graphics card, or the
/// processor alone.
/// </summary>
static class Draw
{
    public static void Run()
    {
        using var game = new GameProcess(new() { Scenes = new Dictionary<string, Action<Scene>> { ["Battle"] = StagedBattle.Build } });
        using var pictures = new PictureTaker();
        Scenes.Load("Battle");
        game.Frame();
        pictures.Draw();
        using (var process = Process.GetCurrentProcess())
            Measure.Report("draw first picture after the start", (DateTime.Now - process.StartTime).TotalMilliseconds, 1500);

        const int rounds = 120;
        var own = new List<double>();
        var picture = new Measure(() =>
        {
            game.Frame();
            pictures.Draw();
            own.Add(pictures.OwnTime);
        }, rounds, warmUp: 40);
        own.RemoveRange(0, own.Count - rounds);         // the warm-up
        own.Sort();
        Measure.Report("draw picture median", picture.Median, 33);
        Measure.Report("draw our own code median", own[own.Count / 2], 1);
        Console.WriteLine($"draw {pictures.DrawCalls} calls, {pictures.Triangles} triangles over all passes, by {GraphicsDevice.Name}");
    }
}
