/*
 * Maps option names to test runs, and offers the Run method that runs such as SpecialTrials and
 * TraitTrials share: it picks the things to test, plays them in parallel and then prints one line
 * for each.
 */
namespace Robot;

/// <summary>Tests weapons, enemies and ultimates, and prints a table of the results.</summary>
static class Trials
{
    public static readonly IReadOnlyDictionary<string, Func<string?, int>> All = new Dictionary<string, Func<string?, int>>
    {
        ["--specials"] = SpecialTrials.Run, ["--traits"] = TraitTrials.Run, ["--weapons"] = WeaponTrials.Run, ["--enemies"] = EnemyTrials.Run,
        ["--ultimates"] = UltimateTrials.Run, ["--fumble"] = FumbledRuns.Run, ["--balance"] = WeaponBalance.Run,
    };

    /// <param name="only">tests only things whose names contain this text; null tests all</param>
    public static int Run<T>(string? only, string head, IEnumerable<T> all, Func<T, (string Line, string? Fault)> play)
    {
        // If no name matches, only the head is printed and the result is 0.
        var things = all.Where(thing => $"{thing}".Contains(only ?? "", StringComparison.OrdinalIgnoreCase)).ToList();
        var results = new (string Line, string? Fault)[things.Count];
        var atOnce = new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) };
        // Each turn writes only its own place in results, so no lock is needed and the table keeps
        // the order of the input. The play function is called from several threads at once.
        Parallel.For(0, things.Count, atOnce, i =>
        {
            try
            {
                results[i] = play(things[i]);
            }
            catch (StepFailure failure)
            {
                results[i] = ($"{things[i]}", failure.Message);
            }
        });
        Console.WriteLine(head);
        foreach (var (line, fault) in results) Console.WriteLine(fault == null ? line : $"{line}  FAULT: {fault}");
        return results.Any(static result => result.Fault != null) ? 1 : 0;
    }
}
