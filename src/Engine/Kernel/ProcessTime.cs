namespace Engine;

/// <summary>
/// Counts the time of the game, and divides it into physics steps. After a very long frame the game moves on by only 0.1 s, so that nothing jumps.
/// </summary>
sealed class ProcessTime
{
    const double StepLength = 0.02;
    const int MostSteps = 5;

    double gameNow;
    double stepNow;
    double secondsForSteps;
    int stepsLeft;
    bool inStep;

    public float Scale { get; set; } = 1;

    public float RealDelta { get; private set; }

    public float FrameDelta { get; private set; }

    public int FrameCount { get; private set; }

    public double RealNow { get; private set; }

    /// <summary>The time for movements that ignore the time scale. Unlike <see cref="RealNow"/>, it advances by at most 0.1 s in a frame.</summary>
    public double SeenNow { get; private set; }

    public float SeenDelta { get; private set; }

    /// <summary>The time for movements that ignore slow motion, but stand still while the game is paused.</summary>
    public double PlayNow { get; private set; }

    public float PlayDelta { get; private set; }

    public double Now => inStep ? stepNow : gameNow;

    public float Delta => inStep ? FixedDelta : FrameDelta;

    /// <summary>The length of a physics step in game time. It is never 0, so that code can divide by it.</summary>
    public float FixedDelta { get; private set; } = (float)StepLength;

    public float StepShare => (float)Math.Clamp(secondsForSteps / StepLength, 0, 1);

    public void BeginFrame(float realSeconds)
    {
        FrameCount++;
        RealDelta = realSeconds;
        RealNow += realSeconds;
        var played = Math.Min(realSeconds, MostSteps * StepLength);
        SeenDelta = (float)played;
        SeenNow += played;
        FrameDelta = (float)(played * Scale);
        gameNow += played * Scale;
        if (Scale == 0) played = 0;
        PlayDelta = (float)played;
        PlayNow += played;
        secondsForSteps += played;
    }

    public bool BeginSteps()
    {
        stepsLeft = Scale > 0 ? Math.Min(MostSteps, (int)(secondsForSteps / StepLength + 1e-6)) : 0;
        return stepsLeft > 0;
    }

    public bool NextStep()
    {
        inStep = stepsLeft > 0 && Scale > 0;
        if (!inStep) return false;
        stepsLeft--;
        secondsForSteps = Math.Max(0, secondsForSteps - StepLength);
        FixedDelta = (float)(StepLength * Scale);
        stepNow = gameNow - secondsForSteps * Scale;
        return true;
    }
}
