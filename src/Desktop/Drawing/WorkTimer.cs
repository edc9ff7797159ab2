using System.Diagnostics;

namespace Desktop;

/// <summary>A stopwatch for one part of the renderer's work.</summary>
sealed class WorkTimer
{
    long ticks;
    long started;

    public double Milliseconds => ticks * 1000.0 / Stopwatch.Frequency;

    public void Reset() => ticks = 0;

    public void Start() => started = Stopwatch.GetTimestamp();

    public void Stop() => ticks += Stopwatch.GetTimestamp() - started;
}
