using System.Diagnostics;

namespace Desktop;

/// <summary>Adds up the time that one step of the drawing takes in a picture.</summary>
sealed class WorkTimer
{
    long ticks;
    long started;

    public double Milliseconds => ticks * 1000.0 / Stopwatch.Frequency;

    public void Reset() => ticks = 0;

    public void Start() => started = Stopwatch.GetTimestamp();

    public void Stop() => ticks += Stopwatch.GetTimestamp() - started;
}
