namespace Game;

/// <summary>Eased interpolation from a to b. <c>t</c> is limited to the range from 0 to 1.</summary>
public static partial class InterpolationUtils
{
    public static float SineEaseOut(float a, float b, float t) => a + (b - a) * Ease.OutSine.Evaluate(t);

    public static float SineEaseInOut(float a, float b, float t) => a + (b - a) * Ease.InOutSine.Evaluate(t);

    public static float QuartEaseIn(float a, float b, float t) => a + (b - a) * Ease.InQuart.Evaluate(t);
}
