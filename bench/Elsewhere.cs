/*
 * Starts other programs of the project with dotnet, repeats their output on the console and turns
 * it into entries in the table of goals. Start does this for each benchmark and returns the lines,
 * which are then read by their wording, so the programs' messages and the checks here must change
 * together.
 */
using System.Diagnostics;
using System.Text.RegularExpressions;

namespace Bench;

/// <summary>The benchmarks that run in other programs of the project.</summary>
static partial class Elsewhere
{
    /// <summary>
    /// For "a, b: 1.5 ms, goal 2, met" this gives "a, b", 1.5, "ms", 2 and "met". The unit may be
    /// empty, which is why PlayAnHour trims the end.
    /// </summary>
    [GeneratedRegex(@"^(?<what>.+): (?<value>-?[\d.]+) (?<unit>.*), goal (?<goal>-?[\d.]+), (?<end>met|missed)$")]
    private static partial Regex GoalLine();

    /// <summary>Lets the robot play for an hour of game time, and adds the results to the table of goals. This takes some minutes.</summary>
    public static void PlayAnHour()
    {
        foreach (var line in Run("tests/Robot", "--hour"))
            if (GoalLine().Match(line) is { Success: true } goal)
                Goals.Add(goal.Groups["what"].Value, $"{goal.Groups["value"]} {goal.Groups["unit"]}".TrimEnd(), goal.Groups["goal"].Value,
                    goal.Groups["end"].Value == "met");
    }

    public static void MeasureMotion()
    {
        var ends = Run("tests/Motion").Select(static line => line.Split(' ')[^1]).Where(static end => end is "met" or "missed").ToList();
        Measure.Report("missed goals of movements", ends.Count(static end => end == "missed"), 0, $"of {ends.Count}");
    }

    public static void PlayALevel()
    {
        // Building comes before the clock starts, so the result holds the start of the runtime and
        // the game, but no compiling.
        Start("build", "tests/Robot", "-c", "Release", "-v", "q", "-nologo", "-clp:ErrorsOnly");
        var began = Stopwatch.StartNew();
        var told = Start("tests/Robot/bin/Release/net10.0/Robot.dll", "--seed", "1", "bench/level.txt");
        if (told is not [.., "1 passed, 0 failed"]) throw new InvalidOperationException("The robot did not win the first level.");
        Measure.Report("from the game's start to a won first level", began.Elapsed.TotalSeconds, 5, "s");
    }

    static List<string> Run(string project, params ReadOnlySpan<string> arguments) =>
        Start(["run", "-c", "Release", "--project", project, "--property:Measures=true", "--", .. arguments]);

    static List<string> Start(params string[] arguments)
    {
        using var program = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true })!;
        var lines = new List<string>();
        // Reading until the output ends comes before waiting. A program whose output pipe is full
        // would block, and waiting for it would never end.
        while (program.StandardOutput.ReadLine() is { } line)
        {
            Console.WriteLine(line);
            lines.Add(line);
        }
        program.WaitForExit();
        return lines;
    }
}
