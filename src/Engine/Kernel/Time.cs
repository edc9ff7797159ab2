namespace Engine;

/// <summary>The time of the running game, in seconds.</summary>
public static class Time
{
    static ProcessTime Times => GameProcess.Current.Time;

    /// <summary>Game time since the program started. Inside a physics step this is the step's own time.</summary>
    public static float Now => (float)Times.Now;

    /// <summary>How much game time passes in this frame. Inside a physics step this is the step's length.</summary>
    public static float Delta => Times.Delta;

    /// <summary>Real time since the program started.</summary>
    public static float RealNow => (float)Times.RealNow;

    /// <summary>How long the last frame really took. While the window is dragged, a frame may take many seconds.</summary>
    public static float RealDelta => Times.RealDelta;

    /// <summary>The length of a physics step: 0.02 s times the time scale.</summary>
    public static float FixedDelta => Times.FixedDelta;

    /// <summary>Where the frame lies between the last physics step (0) and the next one (1).</summary>
    public static float StepShare => Times.StepShare;

    public static int FrameCount => Times.FrameCount;

    /// <summary>0 stops game time and physics, but not frames and real time.</summary>
    public static float Scale
    {
        get => Times.Scale;
        set => Times.Scale = Math.Max(0, value);
    }
}
