using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Bench;

/// <summary>This thread's processor time in milliseconds. On systems other than Linux, the elapsed time.</summary>
static class ThreadTime
{
    const int OfThisThread = 3;

    public static double Now => OperatingSystem.IsLinux() && clock_gettime(OfThisThread, out var time) == 0
        ? time.Seconds * 1000.0 + time.Nanoseconds / 1e6
        : Stopwatch.GetTimestamp() * 1000.0 / Stopwatch.Frequency;

    readonly struct Moment
    {
        public readonly long Seconds, Nanoseconds;
    }

    [DllImport("libc")]
    static extern int clock_gettime(int clock, out Moment time);
}
