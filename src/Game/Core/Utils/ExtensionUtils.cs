namespace Game;

public static partial class ExtensionUtils
{
    /// <summary>Maps the range from a1 to b1 onto the range from a2 to b2. The result is not clamped.</summary>
    public static float Remap(this float x, float a1, float b1, float a2, float b2) => a2 + (x - a1) / (b1 - a1) * (b2 - a2);

    /// <summary>Like <see cref="Remap"/>, but the result stays inside the second range.</summary>
    public static float RemapClamped(this float x, float a1, float b1, float a2, float b2) =>
        Math.Clamp(x.Remap(a1, b1, a2, b2), Math.Min(a2, b2), Math.Max(a2, b2));

    /// <summary>Interpolates from a to b without clamping t.</summary>
    public static float Lerp(this float t, float a, float b) => a + (b - a) * t;

    /// <summary>Whether two numbers are equal within the precision of a float.</summary>
    public static bool Approximately(this float a, float b) =>
        MathF.Abs(b - a) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), float.Epsilon * 8);
}
