/*
 * Starts the game as a separate process that runs the command "live", then judges the diary and
 * the saves that it leaves in a temporary folder. Run calls PlayAnHour first and KillAgainAndAgain
 * second on the same folder, so the kills hit a player who already has an hour of progress.
 * KeepBooks does not use that folder and can also run alone, with the word "books". Each check
 * prints its goals through Report and returns whether they were met, which Run turns into the exit
 * code 0 or 1.
 */
using System.Diagnostics;
using System.Globalization;
using Newtonsoft.Json;

namespace Robot;

/// <summary>
/// Plays an hour of the game and judges its speed, memory and errors. Then it kills the game again and again, and checks that the saves are complete.
/// </summary>
static class LongPlay
{
    public const string Option = "--hour";

    const int Hour = 3600, Kills = 50;
    const double LeastSpeed = 10, LongestStep = 50;
    /// <summary>
    /// Limits the median memory of a world's later levels, divided by the median of its earlier
    /// ones. Sizes of 100, 110, 120, 130, 140 and 150 MB have the medians 110 and 140, so the
    /// growth is 1.27 and misses the goal.
    /// </summary>
    const double MostGrowth = 1.2;
    const int LeastLevels = 6;

    /// <summary>The seconds at the start in which long frames are ignored, because the game is still being compiled and loaded.</summary>
    const double WarmAfter = 60;

    const double ShortestLife = 1.5, LongestLife = 6;

    public static int Run(string[] words)
    {
        // "books 7" checks with the seed 7, and "books" alone with the seed 0.
        if (words is ["books", .. var others]) return KeepBooks(others is [var number] ? int.Parse(number, CultureInfo.InvariantCulture) : 0) ? 0 : 1;
        var folder = Directory.CreateTempSubdirectory("quellmark-hour-").FullName;
        try
        {
            // All three run, even if one of them fails.
            return PlayAnHour(folder) & KillAgainAndAgain(folder) & KeepBooks(seed: 0) ? 0 : 1;
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    static GameProgram Start(string folder) =>
        new(new(folder, folder, Seed: null, 1280, 720, HasWindow: false, new() { DeviceTime = DateTime.UtcNow }), isSeen: false);

    static bool PlayAnHour(string folder)
    {
        var began = Stopwatch.StartNew();
        using (var game = Start(folder))
        {
            if (game.Do(new($"live {Hour}")).Failure is { } failure) Console.WriteLine(failure);
            game.Quit();
        }
        // The time includes starting and quitting the game. If all of that takes 360 seconds, the
        // speed is 10.
        var speed = Hour / began.Elapsed.TotalSeconds;
        // A line holds the frame's milliseconds, the second at which it came, and a description.
        // The split stops at three parts because the description may contain spaces.
        var steps = Read(folder, Diary.Works).Select(static line => line.Split(' ', 3))
            .Select(static words => (Took: Number(words[0]), At: Number(words[1]), Where: words[2]))
            .Where(static step => step.At > WarmAfter).OrderByDescending(static step => step.Took).ToList();
        foreach (var (took, at, where) in steps.Take(5))
            Console.WriteLine($"  a frame took {took:0} ms, {at:0} s after the start; {where}");
        var memory = Read(folder, Diary.Holds).Select(static line => line.Split(' '))
            .GroupBy(static words => words[1], static words => Number(words[0]))
            .Select(static world => (Name: world.Key, Sizes: world.ToList())).ToList();
        foreach (var (name, sizes) in memory)
            Console.WriteLine($"  memory after each level of {name}, in MB: "
                + string.Join(' ', sizes.Select(static size => size.ToString("0"))));
        // In the first world, memory grows because each screen opens for the first time.
        var growth = memory.Skip(1).Where(static world => world.Sizes.Count >= LeastLevels)
            .Select(static world => Middle(world.Sizes.Skip(world.Sizes.Count / 2)) / Middle(world.Sizes.Take(world.Sizes.Count / 2)))
            .DefaultIfEmpty(1).Max();
        // Without a frame after the warm-up, the longest frame counts as 0 ms, and without a world
        // of enough levels, the growth counts as 1. Both then meet their goals. The single & lets
        // each report print even after a missed goal.
        return Report("speed of the robot's hour of play", speed, LeastSpeed, "times real time", speed >= LeastSpeed)
            & Report("longest frame after the first minute", steps.FirstOrDefault().Took, LongestStep, "ms", steps.FirstOrDefault()
                .Took <= LongestStep)
            & Report("memory in the second half of a world, compared with its first half", growth, MostGrowth, "times", growth <= MostGrowth)
            & ReportErrors(Read(folder, Diary.Errs).ToList(), "errors during the hour");
    }

    static bool KillAgainAndAgain(string folder)
    {
        // The fixed seed gives the same series of pauses in each run of the test.
        var random = new Random(1);
        var lost = 0;
        var errors = new List<string>();
        for (var kill = 0; kill < Kills; kill++)
        {
            // The diary must go before each start. Otherwise, a game killed before it notes its
            // progress would be compared with a note from an earlier life.
            File.Delete(Path.Combine(folder, Diary.File));
            using var game = Start(folder);
            var life = Task.Run(() => game.Do(new($"live {Hour}")));
            // A random number of 0.5 gives a life of 3.75 seconds.
            Thread.Sleep(TimeSpan.FromSeconds(ShortestLife + (LongestLife - ShortestLife) * random.NextDouble()));
            game.KillProcess();
            // The kill can make the running command fail. Waiting for the continuation, not for
            // the task itself, keeps that exception from being thrown here, and it ensures that
            // the command has ended before the diary is read.
            life.ContinueWith(static ended => _ = ended.Exception, TaskScheduler.Default).Wait();
            errors.AddRange(Read(folder, Diary.Errs));
            var before = Read(folder, Diary.Stands).Select(JsonConvert.DeserializeObject<Standing>).LastOrDefault();
            // The game was killed before it noted any progress, so there is nothing to compare.
            if (before == null) continue;
            var after = ReadSaves(folder);
            if (after.Follows(before)) continue;
            lost++;
            Console.WriteLine($"  saved before kill {kill + 1}: {before}\n  found after it: {after}");
        }
        return Report("kills after which saved progress was lost", lost, 0, $"of {Kills}", lost == 0)
            & ReportErrors(errors, "errors between the kills");
    }

    static bool KeepBooks(int seed)
    {
        var faults = Bookkeeping.Keep(seed);
        // Faults with the same first 400 characters are printed as one line with a count. The
        // report below still counts every fault.
        foreach (var fault in faults.CountBy(static fault => fault[..Math.Min(fault.Length, 400)]).Take(20))
            Console.WriteLine($"  {fault.Value} times {fault.Key}");
        return Report("faults when the game is killed during a deal", faults.Count, 0, $"in {Bookkeeping.Kills} kills",
            faults.Count == 0);
    }

    /// <summary>Reads the player's progress from a copy of the saves, because starting the game may change them.</summary>
    static Standing ReadSaves(string folder)
    {
        var copy = Directory.CreateTempSubdirectory("quellmark-hour-copy-").FullName;
        foreach (var file in Directory.GetFiles(folder, "save*")) File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
        try
        {
            // Standing.Read needs the running game, so it is called before the game is disposed.
            // That happens at the end of the try block, before the copy is deleted.
            using var game = Quellmark.Start(copy);
            return Standing.Read();
        }
        finally
        {
            Directory.Delete(copy, recursive: true);
        }
    }

    static bool ReportErrors(List<string> errors, string what)
    {
        foreach (var error in errors.CountBy(static error => error[..Math.Min(error.Length, 300)]).Take(10))
            Console.WriteLine($"  {error.Value} times {error.Key}");
        return Report(what, errors.Count, 0, "lines in the log", errors.Count == 0);
    }

    /// <summary>Returns the diary's lines of one kind, without the kind's name at the start. An unfinished last line is ignored.</summary>
    static IEnumerable<string> Read(string folder, string kind)
    {
        var path = Path.Combine(folder, Diary.File);
        // A kill can cut the last line short, so the text is kept only up to its last line break.
        // Without any line break, LastIndexOf returns -1 and nothing is kept.
        var text = File.Exists(path) ? File.ReadAllText(path) : "";
        return text[..(text.LastIndexOf('\n') + 1)].Split('\n').Where(line => line.StartsWith(kind, StringComparison.Ordinal))
            .Select(line => line[kind.Length..]);
    }

    /// <summary>
    /// For an even count this takes the upper of the two middle values: 1, 2, 3 and 4 give 3. No
    /// values give 0.
    /// </summary>
    static double Middle(IEnumerable<double> values) => values.Order().ToList() is { Count: > 0 } sorted ? sorted[sorted.Count / 2] : 0;

    static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// The caller decides whether the goal is met, because the speed has a lower limit and the
    /// other values have upper ones.
    /// </summary>
    static bool Report(string what, double value, double goal, string unit, bool isHeld)
    {
        Console.WriteLine($"{what}: {value:0.##} {unit}, goal {goal:0.##}, {(isHeld ? "met" : "missed")}");
        return isHeld;
    }
}
