using System.Diagnostics;

namespace Bench;

/// <summary>Measures how long it takes to build a stage.</summary>
static class Stages
{
    const double Goal = 100;

    public static void Run()
    {
        using var game = Quellmark.Start();
        // As in the game, the loading screen comes first.
        Scenes.Load(GameUtils.FirstSceneName);
        game.Frame();
        var ids = StageLibrary.Ids;
        var start = Stopwatch.GetTimestamp();
        Build(0);
        Measure.Report("building the first stage", Stopwatch.GetElapsedTime(start).TotalMilliseconds, Goal);
        var next = 0;
        var stage = new Measure(() => Build(next++), rounds: ids.Count * 3);
        Measure.Report("building a stage, median", stage.Median, Goal);
        Measure.Report("building a stage, p99", stage.P99, Goal);

        void Build(int number) => StageRecipe.Build(ids[number % ids.Count], WorldType.CITY);
    }
}
