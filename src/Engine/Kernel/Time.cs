namespace Engine;

/// <summary>The time of the running game, in seconds.</summary>
public static class Time
{
    static ProcessTime Times => GameProcess.Current.Time;

    /// <summary>Game time since the program started; it follows the time scale. Inside a physics step, the step's own time.</summary>
    public static float Now => (float)Times.Now;

    /// <summary>Game time of this frame; inside a physics step, the step's length.</summary>
    public static float Delta => Times.Delta;

    /// <summary>Real time since the program started, whether the game moved or stood.</summary>
    public static float RealNow => (float)Times.RealNow;

    /// <summary>How long the last frame really took: a window that stood still may have held it for many seconds.</summary>
    public static float RealDelta => Times.RealDelta;

    /// <summary>The length of a physics step: 0.02 s times the time scale.</summary>
    public static float FixedDelta => Times.FixedDelta;

    /// <summary>How much of the time from the last physics step to the next has passed, 0 to 1: bodies are drawn between both.</summary>
    public static float StepShare => Times.StepShare;

    public static int FrameCount => Times.FrameCount;

    /// <summary>How fast game time runs. At 0 game time and physics stand still; frames and real time go on.</summary>
    public static float Scale
    {
        get => Times.Scale;
        set => Times.Scale = Math.Max(0, value);
    }
}
