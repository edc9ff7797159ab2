/*
 * Times each frame of the game and keeps the latest results for a report. Begin stores the
 * starting values and End turns them into one entry, so the two must alternate on the same thread:
 * allocated bytes are counted for the calling thread alone. GameHost reads Running from a timer
 * thread to notice a frame that hangs, and so beganAt is read there with Volatile.
 */
using System.Diagnostics;
using Bench;

namespace Robot;

sealed class FrameStats
{
    const int Kept = 600;

    readonly Queue<(double Milliseconds, long Bytes)> frames = new();
    long beganAt, allocatedAt;
    double workedBefore;

    /// <summary>Milliseconds of work in the last frame, without the time in which other programs had the processor.</summary>
    public double Worked { get; private set; }

    /// <summary>How long the present frame has been running; null between two frames.</summary>
    public TimeSpan? Running => Volatile.Read(ref beganAt) is not 0 and var since ? Stopwatch.GetElapsedTime(since) : null;

    public void Begin() => (beganAt, allocatedAt, workedBefore) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread(), ThreadTime.Now);

    public void End()
    {
        Worked = ThreadTime.Now - workedBefore;
        if (frames.Count == Kept) frames.Dequeue();
        var allocated = GC.GetAllocatedBytesForCurrentThread() - allocatedAt;
        frames.Enqueue((Stopwatch.GetElapsedTime(beganAt).TotalMilliseconds, allocated));
        // Zero marks the gap between two frames and makes Running null. It is set last, because
        // the length above is still computed from beganAt.
        Volatile.Write(ref beganAt, 0);
    }

    public string Describe(Session game)
    {
        var objects = Scenes.Active.Roots.Sum(CountObjects);
        var components = Scenes.Active.FindAll<Component>().Count;
        var kilobytes = frames.Average(frame => frame.Bytes) / 1024;
        // Average and Max throw on an empty queue, so at least one frame must have ended before.
        var (usual, longest) = (frames.Average(frame => frame.Milliseconds), frames.Max(frame => frame.Milliseconds));
        return $"time for a frame: {usual:0.00} ms on average, {longest:0.0} ms at most, over the last {frames.Count} frames\n"
            + $"allocated memory: {kilobytes:0.0} KB a frame, {kilobytes * 60:0} KB a second\n"
            + $"objects in the scene: {objects} with {components} components\ndraw calls: {game.CountDrawCalls()}";
    }

    static int CountObjects(SceneObject root) => 1 + root.Children.Sum(CountObjects);
}
