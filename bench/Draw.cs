/*
 * Draws a staged fight with one shared PictureTaker and reports the time until the first picture,
 * the time for a picture and the time to prepare it. Run takes the first picture before all else,
 * then times the city, whose median sets the goal for the world with the most triangles. Each
 * measurement builds its own game through Fight and disposes it, while the PictureTaker lives
 * until the end of Run.
 */
using System.Diagnostics;
using Desktop;

namespace Bench;

/// <summary>Measures how fast this machine draws a large fight, in the city and in the most detailed world.</summary>
static class Draw
{
    const int Width = 1280, Height = 720;

    const double MostTimesCity = 1.2;

    public static void Run()
    {
        // The report below counts from the start of the process, so work put before this line
        // would be added to the time of the first picture.
        using var pictures = TakeFirst();
        using (var process = Process.GetCurrentProcess())
            Measure.Report("from the program's start to the first picture", (DateTime.Now - process.StartTime).TotalMilliseconds, 1500);

        var city = Time(WorldType.CITY, pictures, goal: 16);
        // Each world is built and drawn once to count its triangles. If the city itself has the
        // most, it is timed again with a goal of 1.2 times its first median.
        var mostDetailed = Enum.GetValues<WorldType>().Where(world => world != WorldType.UNDEFINED).MaxBy(world => Triangles(world, pictures));
        Time(mostDetailed, pictures, goal: city * MostTimesCity);
    }

    static GameProcess Fight(WorldType world, PictureTaker? pictures = null)
    {
        var game = new GameProcess(new() { Scenes =
            new Dictionary<string, Action<Scene>> { ["Battle"] = scene => StagedBattle.Build(scene, world) } });
        pictures?.Resize(Width, Height);
        Scenes.Load("Battle");
        game.Frame();
        return game;
    }

    static PictureTaker TakeFirst()
    {
        using var game = Fight(WorldType.CITY);
        var pictures = new PictureTaker(Width, Height);
        pictures.Draw();
        Console.WriteLine($"The pictures are drawn by {GraphicsDevice.Name}.");
        return pictures;
    }

    static int Triangles(WorldType world, PictureTaker pictures)
    {
        using var game = Fight(world, pictures);
        pictures.Draw();
        return pictures.Triangles;
    }

    static double Time(WorldType world, PictureTaker pictures, double goal)
    {
        const int rounds = 120;
        using var game = Fight(world, pictures);
        var own = new List<double>();
        var picture = new Measure(() =>
        {
            game.Frame();
            pictures.DrawWithoutWaiting();
            own.Add(pictures.OwnTime);
        }, rounds, warmUp: 40);
        own.RemoveRange(0, own.Count - rounds);         // the warm-up
        own.Sort();
        Measure.Report($"picture of a fight in {world}, median", picture.Median, goal);
        Measure.Report($"preparing a picture in {world} for the graphics driver, median", own[own.Count / 2], 1);
        Console.WriteLine($"A picture in {world} takes {pictures.DrawCalls} draw calls and {pictures.Triangles} triangles in all passes.");
        return picture.Median;
    }
}
