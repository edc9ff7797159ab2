namespace Engine;

/// <summary>Game time and real time, in seconds. Both start at 0 when the program starts.</summary>
public static class Time
{
    static ProcessTime Times => GameProcess.Current.Time;

    /// <summary>The game time. During a physics step, this is the time of the step.</summary>
    public static float Now => (float)Times.Now;

    /// <summary>The game time since the last frame. During a physics step, this is the length of the step.</summary>
    public static float Delta => Times.Delta;

    public static float RealNow => (float)Times.RealNow;

    /// <summary>The real time as the player could see it: a slow frame counts at most 0.1 s.</summary>
    public static float SeenNow => (float)Times.SeenNow;

    public static float SeenDelta => Times.SeenDelta;

    /// <summary>Like <see cref="SeenNow"/>, but it stands still while the game is paused.</summary>
    public static float PlayNow => (float)Times.PlayNow;

    public static float PlayDelta => Times.PlayDelta;

    /// <summary>The real time since the last frame. It can be many seconds, for example after the window was dragged.</summary>
    public static float RealDelta => Times.RealDelta;

    /// <summary>The length of a physics step: 0.02 s times <see cref="Scale"/>, but never 0.</summary>
    public static float FixedDelta => Times.FixedDelta;

    public static int FrameCount => Times.FrameCount;

    /// <summary>The speed of game time: 1 is normal, and 0.5 is half as fast. 0 stops game time, but frames go on.</summary>
    public static float Scale
    {
        get => Times.Scale;
        set => Times.Scale = Math.Max(0, value);
    }
}
