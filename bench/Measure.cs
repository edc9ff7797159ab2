using System.Diagnostics;
using System.Runtime;

namespace Bench;

/// <summary>Repeats some work and measures the milliseconds of each round.</summary>
public sealed class Measure
{
    const int MostWarmUps = 15;

    readonly double[] times;

    /// <param name="ownTime">counts only this thread's processor time</param>
    public Measure(Action work, int rounds, int warmUp = 0, Action? before = null, bool ownTime = false)
    {
        // The runtime optimises the code in the background: wait until it compiles nothing new.
        var compiled = -1L;
        for (var turn = 0; turn < MostWarmUps && warmUp > 0 && compiled != JitInfo.GetCompiledMethodCount(); turn++, Thread.Sleep(200))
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

    /// <summary>Returns how many bytes the work allocates in an average round.</summary>
    public static double Allocated(Action work, int rounds)
    {
        work();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < rounds; i++) work();
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)rounds;
    }

    /// <summary>Returns how many bytes the work allocates in the median round, so that rare allocations don't count.</summary>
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
