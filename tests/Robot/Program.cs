/*
 * Chooses what the robot does from its arguments: serve as a game process, run one of the long
 * modes, list the commands, or play scripts. In the last case each script gets its own ScriptRun,
 * and the exit code is 0 only if all of them passed.
 */
using System.Collections.Concurrent;
using Robot;

// HostProcess starts this same program with the option alone and reads answers from its standard
// output, so nothing may be printed before this.
if (args is [HostProcess.Option]) return GameHost.Serve();
// An unknown kind falls through to Campaign.Run below, which then gets it as an ordinary argument.
if (args is [Campaign.Option, var kind, .. var only] && Trials.All.TryGetValue(kind, out var run)) return run(only.FirstOrDefault());
if (args is [LongPlay.Option, .. var books]) return LongPlay.Run(books);
if (args is [Career.Option, .. var length]) return Career.Run(length);
if (args is [Campaign.Option, .. var part]) return Campaign.Run(part);

Options options;
try
{
    options = Options.Read(args);
}
catch (ScriptFault fault)
{
    Console.Error.WriteLine($"{fault.Message}\n\n{Options.Help}");
    return 1;
}
if (options.AsksForList)
{
    Console.WriteLine("Commands:");
    foreach (var (form, does) in Command.List) Console.WriteLine($"  {form,-32} {does}");
    Console.WriteLine("\nConditions, for the commands \"until\" and \"expect\". A condition is true if");
    foreach (var (form, holds) in Condition.List) Console.WriteLine($"  {form,-40} {holds}");
    return 0;
}
if (options.Scripts.Count == 0)
{
    Console.Error.WriteLine(Options.Help);
    return 1;
}

// Each script plays its own game. The scripts run at the same time, or one after another if they use a window or a save folder.
var takesTurns = options.HasWindow || options.DataFolder != null;
var talk = new Lock();
var passed = 0;
// Halving one processor gives 0, so Math.Max keeps at least one script running.
var atOnce = new ParallelOptions { MaxDegreeOfParallelism = takesTurns ? 1 : Math.Max(1, Environment.ProcessorCount / 2) };
// Without buffering, a worker takes one script at a time, and none waits behind a long one while
// other workers are idle.
Parallel.ForEach(Partitioner.Create(options.Scripts, EnumerablePartitionerOptions.NoBuffering), atOnce, script =>
{
    using var told = new StringWriter();
    // A lone script writes straight to the console, and told stays empty. Several scripts collect
    // their output, so that each appears in one piece.
    using var played = new ScriptRun(options, script, options.Scripts.Count == 1 ? Console.Out : told);
    var isGood = played.Play();
    lock (talk)
    {
        Console.Write(told);
        if (isGood) passed++;
    }
});
Console.WriteLine($"{passed} passed, {options.Scripts.Count - passed} failed");
return passed == options.Scripts.Count ? 0 : 1;
