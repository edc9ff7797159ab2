using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// The exact distance of every pixel to the edge of a picture made of coverage (0 outside, 1 inside); negative inside.
/// After Felzenszwalb and Huttenlocher, in time that grows only with the number of pixels.
/// </summary>
static class DistanceField
{
    const float Far = 1e20f;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static float[] Of(float[] cover, int width, int height)
    {
        var outside = new float[cover.Length];
        var inside = new float[cover.Length];
        for (var i = 0; i < cover.Length; i++)
        {
            var toEdge = 0.5f - cover[i];
            outside[i] = cover[i] <= 0 ? Far : toEdge > 0 ? toEdge * toEdge : 0;
            inside[i] = cover[i] >= 1 ? Far : toEdge < 0 ? toEdge * toEdge : 0;
        }
        Transform(outside, width, height);
        Transform(inside, width, height);
        for (var i = 0; i < cover.Length; i++)
            outside[i] = MathF.Sqrt(outside[i]) - MathF.Sqrt(inside[i]);
        return outside;
    }

    /// <summary>Coverage again, with the edge moved outwards by this many pixels. Reuses the array.</summary>
    public static float[] Grow(float[] distances, float by)
    {
        for (var i = 0; i < distances.Length; i++)
            distances[i] = Math.Clamp(0.5f - distances[i] + by, 0, 1);
        return distances;
    }

    static void Transform(float[] squares, int width, int height)
    {
        var longest = Math.Max(width, height);
        var values = new float[longest];
        var borders = new float[longest + 1];
        var lowest = new int[longest];
        for (var x = 0; x < width; x++)
            TransformLine(squares, x, width, height, values, lowest, borders);
        for (var y = 0; y < height; y++)
            TransformLine(squares, y * width, 1, width, values, lowest, borders);
    }

    /// <summary>The lower envelope of parabolas that stand on each pixel of the line.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void TransformLine(float[] squares, int start, int step, int length, float[] values, int[] lowest, float[] borders)
    {
        lowest[0] = 0;
        (borders[0], borders[1]) = (-Far, Far);
        values[0] = squares[start];
        for (int at = 1, last = 0; at < length; at++)
        {
            values[at] = squares[start + at * step];
            float border;
            do
            {
                var rival = lowest[last];
                border = (values[at] - values[rival] + at * at - rival * rival) / (at - rival) / 2f;
            }
            while (border <= borders[last] && --last > -1);
            last++;
            lowest[last] = at;
            (borders[last], borders[last + 1]) = (border, Far);
        }
        for (int at = 0, current = 0; at < length; at++)
        {
            while (borders[current + 1] < at)
                current++;
            var from = lowest[current];
            squares[start + at * step] = values[from] + (at - from) * (at - from);
        }
    }
}
