/*
 * Runs the named benchmarks in the order given, or all of them without arguments, and then writes
 * the collected goals. Title.Run starts this program again with its option, which takes the short
 * path below.
 */
using Bench;

if (args is [Title.Option])
{
    Title.Show();
    return 0;
}

// `draw` comes first, because it also measures the time from this program's start to its first picture.
var benchmarks = new Dictionary<string, Action>
{
    ["draw"] = Draw.Run,
    ["title"] = Title.Run,
    ["kernel"] = Kernel.Run,
    ["items"] = Items.Run,
    ["kit"] = Kit.Run,
    ["stages"] = Stages.Run,
    ["bodies"] = Bodies.Run,
    ["battle"] = Battle.Run,
    ["enemies"] = Enemies.Run,
    ["sounds"] = Hearing.Run,
    ["motion"] = Elsewhere.MeasureMotion,
    ["level"] = Elsewhere.PlayALevel,
    ["hour"] = Elsewhere.PlayAnHour,
};
foreach (var name in args.Length > 0 ? args : [.. benchmarks.Keys])
{
    // An unknown name stops the run with exit code 1, after earlier names have run.
    if (!benchmarks.TryGetValue(name, out var run))
    {
        Console.Error.WriteLine($"There is no benchmark {name}; there are: {string.Join(", ", benchmarks.Keys)}.");
        return 1;
    }
    run();
}
Goals.Write(Console.Out);
return 0;
