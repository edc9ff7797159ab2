namespace Engine;

/// <summary>Delays for tasks of the game, such as <c>await Wait.Seconds(2)</c>. The task continues on the game's thread.</summary>
public static class Wait
{
    public static Task Frame()
    {
        var now = Time.FrameCount;
        return Until(() => Time.FrameCount > now);
    }

    /// <summary>Game time stands still while the game is paused.</summary>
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

    /// <summary>Starts a task that is not awaited. Its exceptions are logged.</summary>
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
