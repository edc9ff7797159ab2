namespace Engine;

/// <summary>Delays for tasks, such as <c>await Wait.Seconds(2)</c>.</summary>
public static class Wait
{
    public static Task Frame()
    {
        var now = Time.FrameCount;
        return Until(() => Time.FrameCount > now);
    }

    /// <summary>Waits in game time, which stops while the game is paused.</summary>
    public static Task Seconds(float seconds)
    {
        var end = Time.Now + seconds;
        return Until(() => Time.Now >= end);
    }

    public static Task RealSeconds(float seconds)
    {
        var end = Time.RealNow + seconds;
        return Until(() => Time.RealNow >= end);
    }

    public static Task Until(Func<bool> holds) => GameProcess.Current.Tasks.When(holds);

    /// <summary>Logs the exceptions of a task that is not awaited.</summary>
    public static async void Forget(this Task task)
    {
        try
        {
            await task;
        }
        catch (Exception error)
        {
            Log.Error($"[Task] {error.Message}", error);
        }
    }
}
