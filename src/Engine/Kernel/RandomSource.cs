using System.Numerics;

namespace Engine;

/// <summary>Random numbers. If the same seed must always give the same numbers, use <see cref="MersenneTwister"/> instead.</summary>
public static class RandomSource
{
    static Random Source => GameProcess.Current.Random;

    /// <summary>From 0 to 1, both included.</summary>
    public static float Value => Source.Next(0x1000001) / (float)0x1000000;

    /// <summary>
    /// Returns a random number between the bounds. <paramref name="from"/> is included, <paramref name="end"/> is not.
    /// If both are equal, returns that number.
    /// </summary>
    public static int Range(int from, int end) => from == end ? from : from < end ? Source.Next(from, end) : Source.Next(end + 1, from + 1);

    public static float Range(float from, float to) => from + (to - from) * Value;

    public static Vector2 InsideCircle
    {
        get
        {
            var (sin, cos) = MathF.SinCos(Value * MathF.Tau);
            return new Vector2(cos, sin) * MathF.Sqrt(Value);
        }
    }

    public static Vector3 OnSphere
    {
        get
        {
            var height = Value * 2 - 1;
            var (sin, cos) = MathF.SinCos(Value * MathF.Tau);
            var radius = MathF.Sqrt(Math.Max(0, 1 - height * height));
            return new(cos * radius, height, sin * radius);
        }
    }

    public static Vector3 InsideSphere => OnSphere * MathF.Cbrt(Value);

    public static Guid NewGuid()
    {
        Span<byte> bytes = stackalloc byte[16];
        Source.NextBytes(bytes);
        // These bits mark a random GUID (version 4).
        bytes[7] = (byte)(bytes[7] & 0x0F | 0x40);
        bytes[8] = (byte)(bytes[8] & 0x3F | 0x80);
        return new(bytes);
    }
}
