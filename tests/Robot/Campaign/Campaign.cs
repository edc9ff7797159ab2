/*
 * Turns command-line arguments into trials, plays them in parallel and reduces the outcome to an
 * exit code. Run selects the trials with the help of a CampaignMap, hands them to Play and gives
 * the finished runs to a CampaignReport. Without arguments it also plays FumbledRuns afterwards,
 * even if the report already holds faults.
 */
using System.Collections.Concurrent;
using System.Globalization;

namespace Robot;

/// <summary>Plays the campaign or a part of it, and reports faults and statistics.</summary>
static class Campaign
{
    public const string Option = "--campaign";

    const string Help = """
        ./test --campaign               plays all levels of the campaign, then the stages that belong to no level, then --fumble
        ./test --campaign --level 32    plays one level, by its number in the whole campaign; 32-40 plays several
        ./test --campaign --stage 617   plays one stage; 617-628 plays several
        ./test --campaign --specials    tests the enemies' special attacks, on an agent that stands still and on one that steps aside
        ./test --campaign --traits      fights directors (small bosses), one with each trait
        ./test --campaign --weapons     tests whether each weapon does what its card says
        ./test --campaign --enemies     tests whether each enemy hits an agent that stands still
        ./test --campaign --ultimates   compares fights with and without each agent's ultimate
        ./test --campaign --fumble      plays whole runs of all modes with random keys: each must come to its end
        ./test --campaign --balance     compares how much health each weapon costs in the same levels
        The last seven can be limited: --enemies Sumo tests only enemies with Sumo in their name.
        """;

    public static int Run(string[] arguments)
    {
        var map = new CampaignMap();
        // An unknown option or a wrong number of arguments gives an empty list, just like numbers
        // that match no level or stage, so the one check below answers them all.
        var trials = arguments switch
        {
            [] => Trial.All(map),
            ["--level", var numbers] => Range(numbers).Where(level => level <= map.LevelCount).Select(static level => new Trial(level)),
            ["--stage", var numbers] => Range(numbers).Where(StageLibrary.Ids.Contains).SelectMany(stage => Trial.OfStage(map, stage)),
            _ => [],
        };
        if (!trials.Any())
        {
            Console.Error.WriteLine($"There is no such level, stage or option.\n{Help}");
            return 1;
        }
        var report = new CampaignReport(Play([.. trials]), isDetailed: arguments.Length > 0);
        report.Write(Console.Out);
        var isStuck = arguments is [] && FumbledRuns.Run(null) != 0;
        return report.Faults == 0 && !isStuck ? 0 : 1;
    }

    public static TrialRun[] Play(IReadOnlyList<Trial> trials)
    {
        var runs = new TrialRun[trials.Count];
        // At least 1, because on a single core 1 / 2 is 0, which ParallelOptions rejects.
        var atOnce = new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) };
        // Without buffering a worker takes one index at a time, so short trials don't queue behind
        // a long one. Writing by index keeps the runs in the order of the trials, whichever ends
        // first.
        Parallel.ForEach(Partitioner.Create(Enumerable.Range(0, trials.Count), EnumerablePartitionerOptions.NoBuffering), atOnce,
            index => runs[index] = TrialRun.Play(trials[index]));
        return runs;
    }

    /// <summary>Reads "7" or "7-12".</summary>
    static IEnumerable<int> Range(string text)
    {
        // Without a dash both ends are the same part, so "7" gives 7 alone. "7-12" gives six
        // numbers, and "12-7" or text gives none.
        var ends = text.Split('-');
        return int.TryParse(ends[0], CultureInfo.InvariantCulture, out var first)
            && int.TryParse(ends[^1], CultureInfo.InvariantCulture, out var last) && last >= first ? Enumerable.Range(first, last - first + 1) : [];
    }
}
