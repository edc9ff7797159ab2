/*
 * Keeps one static list of results, which benchmarks fill through Add and Write prints once they
 * are done, in the order they were added.
 */
namespace Bench;

/// <summary>Collects the measured values and their goals, and writes them as a table at the end.</summary>
static class Goals
{
    static readonly List<(string What, string Measured, string Goal, bool IsHeld)> all = [];

    public static void Add(string what, string measured, string goal, bool isHeld) => all.Add((what, measured, goal, isHeld));

    public static void Write(TextWriter output)
    {
        // Without this return, Max below would throw on an empty list. The longest texts set the
        // widths of the first two columns.
        if (all.Count == 0) return;
        var (what, measured) = (all.Max(static one => one.What.Length), all.Max(static one => one.Measured.Length));
        output.WriteLine($"\n{"".PadRight(what)}  {"measured".PadLeft(measured)}  goal");
        foreach (var one in all)
            output.WriteLine($"{one.What.PadRight(what)}  {one.Measured.PadLeft(measured)}  {one.Goal,-8}{(one.IsHeld ? "" : "  missed")}");
        output.WriteLine($"{all.Count(static one => one.IsHeld)} of {all.Count} goals are met.");
    }
}
