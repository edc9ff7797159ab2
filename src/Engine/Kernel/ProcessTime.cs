namespace Engine;

/// <summary>Times are added up in double precision, so that they stay exact when the game runs for hours.</summary>
sealed class ProcessTime
{
    const double StepLength = 0.02;
    const int MostSteps = 5;

    double gameNow;
    double stepNow;
    double waiting;             // real seconds that no physics step has used yet
    int stepsLeft;
    bool inStep;

    public float Scale { get; set; } = 1;

    public float RealDelta { get; private set; }

    public float FrameDelta { get; private set; }

    public int FrameCount { get; private set; }

    public double RealNow { get; private set; }

    /// <summary>Real time for tweens and particles. A long frame adds only 0.1 s, so that no movement jumps to its end.</summary>
    public double MotionNow { get; private set; }

    public float MotionDelta { get; private set; }

    public double Now => inStep ? stepNow : gameNow;

    public float Delta => inStep ? FixedDelta : FrameDelta;

    /// <summary>
    /// The length of a physics step: 0.02 s times the time scale. At scale 0 it keeps its last value, so that code can divide by it.
    /// </summary>
    public float FixedDelta { get; private set; } = (float)StepLength;

    public float StepShare => (float)Math.Clamp(waiting / StepLength, 0, 1);

    public void BeginFrame(float realSeconds)
    {
        FrameCount++;
        RealDelta = realSeconds;
        RealNow += realSeconds;
        // A long frame counts as 0.1 s, for example while the player drags the window.
        var played = Math.Min(realSeconds, MostSteps * StepLength);
        MotionDelta = (float)played;
        MotionNow += played;
        FrameDelta = (float)(played * Scale);
        gameNow += played * Scale;
        if (Scale > 0) waiting += played;
    }

    public bool BeginSteps()
    {
        stepsLeft = Scale > 0 ? Math.Min(MostSteps, (int)(waiting / StepLength + 1e-6)) : 0;
        return stepsLeft > 0;
    }

    public bool NextStep()
    {
        inStep = stepsLeft > 0 && Scale > 0;
        if (!inStep) return false;
        stepsLeft--;
        waiting = Math.Max(0, waiting - StepLength);
        FixedDelta = (float)(StepLength * Scale);
        stepNow = gameNow - waiting * Scale;
        return true;
    }
}
