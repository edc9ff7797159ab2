using System.Diagnostics;
using System.Runtime;

namespace Bench;

/// <summary>Repeats a piece of work, measures its time in milliseconds, and reports whether that meets a goal.</summary>
public sealed class Measure
{
    const int LongestWarmUp = 15;

    readonly double[] times;

    /// <param name="ownTime">counts only this thread's processor time; use it for work on a single thread</param>
    public Measure(Action work, int rounds, int warmUp = 0, Action? before = null, bool ownTime = false)
    {
        // The runtime optimises frequently called code in the background. The warm-up repeats the work until no new
        // method is compiled, or until LongestWarmUp is reached.
        var compiled = -1L;
        for (var turn = 0; turn < LongestWarmUp && warmUp > 0 && compiled != JitInfo.GetCompiledMethodCount(); turn++, Thread.Sleep(200))
        {
            compiled = JitInfo.GetCompiledMethodCount();
            for (var i = 0; i < warmUp; i++)
            {
                before?.Invoke();
                work();
            }
        }
        times = new double[rounds];
        GC.Collect();
        GC.WaitForPendingFinalizers();
        for (var i = 0; i < rounds; i++)
        {
            before?.Invoke();
            var start = Now();
            work();
            times[i] = Now() - start;
        }
        Array.Sort(times);

        double Now() => ownTime ? ThreadTime.Now : Stopwatch.GetTimestamp() * 1000.0 / Stopwatch.Frequency;
    }

    public double Median => times[times.Length / 2];

    public double Worst => times[^1];

    public double P99 => times[(int)(times.Length * 0.99)];

    /// <summary>The average number of bytes that one round of the work allocates on this thread.</summary>
    public static double Allocated(Action work, int rounds)
    {
        work();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < rounds; i++) work();
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)rounds;
    }

    /// <summary>The median of the bytes that a round allocates. Rare allocations, such as a growing list, do not count.</summary>
    public static double UsuallyAllocated(Action work, int rounds)
    {
        var sizes = new long[rounds];
        for (var i = 0; i < rounds; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            work();
            sizes[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Array.Sort(sizes);
        return sizes[rounds / 2];
    }

    public static void Report(string what, double value, double goal, string unit = "ms")
    {
        Console.WriteLine($"{what}: {value:0.###} {unit}, goal {goal:0.##}, {(value <= goal ? "met" : "missed")}");
        Goals.Add(what, $"{value:0.###} {unit}", $"{goal:0.##}", value <= goal);
    }
}
