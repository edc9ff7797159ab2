namespace Engine;

/// <summary>
/// The time since the program started, in seconds. <see cref="Now"/> and <see cref="Delta"/> are game time.
/// During a physics step they are the step's time and length.
/// </summary>
public static class Time
{
    static ProcessTime Times => GameProcess.Current.Time;

    public static float Now => (float)Times.Now;

    public static float Delta => Times.Delta;

    public static float RealNow => (float)Times.RealNow;

    /// <summary>The real time since the last frame. It can be many seconds, for example after the window was dragged.</summary>
    public static float RealDelta => Times.RealDelta;

    /// <summary>The length of a physics step: 0.02 s times <see cref="Scale"/>, but never 0.</summary>
    public static float FixedDelta => Times.FixedDelta;

    /// <summary>How far the frame is between two physics steps: 0 at the last step, 1 at the next.</summary>
    public static float StepShare => Times.StepShare;

    public static int FrameCount => Times.FrameCount;

    /// <summary>The speed of game time: 1 is normal, and 0.5 is half as fast. 0 stops game time, but frames go on.</summary>
    public static float Scale
    {
        get => Times.Scale;
        set => Times.Scale = Math.Max(0, value);
    }
}
