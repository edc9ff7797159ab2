namespace Game;

/// <summary>Eased ways from a to b, for code that moves things itself; t below 0 or above 1 counts as that end.</summary>
public static class InterpolationUtils
{
    public static float SineEaseOut(float a, float b, float t) => a + (b - a) * Ease.OutSine.Evaluate(t);

    public static float SineEaseIn(float a, float b, float t) => a + (b - a) * Ease.InSine.Evaluate(t);

    public static float SineEaseInOut(float a, float b, float t) => a + (b - a) * Ease.InOutSine.Evaluate(t);

    public static float QuartEaseIn(float a, float b, float t) => a + (b - a) * Ease.InQuart.Evaluate(t);

    /// <summary>Turns an angle a frame further towards another, the shorter way.</summary>
    /// <param name="from">Degrees.</param>
    /// <param name="to">Degrees.</param>
    /// <param name="snap">A step smaller than this goes all the way.</param>
    /// <param name="maxStep">The largest step of a frame.</param>
    /// <param name="time">How many seconds the way would take at its first speed.</param>
    public static float ApproachAngle(float from, float to, float snap, float maxStep, float time)
    {
        var step = Rotations.DeltaAngle(from, to) * Math.Clamp(Time.Delta / time, 0, 1);
        if (MathF.Abs(step) < MathF.Abs(snap)) return to;
        return from + Math.Clamp(step, -MathF.Abs(maxStep), MathF.Abs(maxStep));
    }
}
