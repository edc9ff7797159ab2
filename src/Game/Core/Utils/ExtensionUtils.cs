namespace Game;

public static partial class ExtensionUtils
{
    /// <summary>Maps the range from a1 to b1 onto the range from a2 to b2.</summary>
    public static float Remap(this float x, float a1, float b1, float a2, float b2) => a2 + (x - a1) / (b1 - a1) * (b2 - a2);

    public static float RemapClamped(this float x, float a1, float b1, float a2, float b2) =>
        Math.Clamp(x.Remap(a1, b1, a2, b2), Math.Min(a2, b2), Math.Max(a2, b2));

    public static float Lerp(this float t, float a, float b) => a + (b - a) * t;

    public static bool Approximately(this float a, float b) =>
        MathF.Abs(b - a) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), float.Epsilon * 8);
}
