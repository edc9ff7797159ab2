using System.Collections.Concurrent;

namespace Engine;

/// <summary>After an <c>await</c>, code continues on the game's thread. Each frame, this queue runs the code that is ready.</summary>
public sealed class TaskQueue : SynchronizationContext
{
    readonly ConcurrentQueue<(SendOrPostCallback Callback, object? State)> posted = new();
    readonly List<(Func<bool> Holds, TaskCompletionSource Source)> waits = [];

    public override void Post(SendOrPostCallback d, object? state) => posted.Enqueue((d, state));

    public override void Send(SendOrPostCallback d, object? state) => Post(d, state);

    public override SynchronizationContext CreateCopy() => this;

    internal Task When(Func<bool> holds)
    {
        var source = new TaskCompletionSource();
        waits.Add((holds, source));
        return source.Task;
    }

    internal void Continue()
    {
        for (int i = 0, known = waits.Count; i < known; i++)
        {
            var (holds, source) = waits[i];
            if (!Try(static wait => ((Func<bool>)wait!)(), holds)) continue;
            waits.RemoveAt(i--);
            known--;
            source.SetResult();
        }
        // Calls that are posted meanwhile wait for the next frame.
        for (var left = posted.Count; left > 0 && posted.TryDequeue(out var next); left--)
            Try(static call =>
            {
                var (callback, state) = ((SendOrPostCallback, object?))call!;
                callback(state);
                return true;
            }, next);
    }

    static bool Try(Func<object?, bool> call, object? argument)
    {
        try
        {
            return call(argument);
        }
        catch (Exception error)
        {
            Log.Error($"[Task] {error.Message}", error);
            // If the condition of a wait throws, it counts as met. Otherwise it could throw again in every frame.
            return true;
        }
    }
}
