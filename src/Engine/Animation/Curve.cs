using System.Numerics;

namespace Engine;

/// <summary>A smooth curve through points, flat before the first and after the last.</summary>
public sealed class Curve
{
    /// <summary>The points through which the curve goes, in the order of their times. x is the time, y the value.</summary>
    public List<Vector2> points = [];

    public Curve() { }

    public Curve(params Vector2[] points) => this.points = [.. points];

    public float At(float time)
    {
        if (points.Count == 0) return 0;
        if (time <= points[0].X) return points[0].Y;
        for (var i = 1; i < points.Count; i++)
        {
            if (time > points[i].X) continue;
            var (from, to) = (points[i - 1], points[i]);
            var length = to.X - from.X;
            var t = (time - from.X) / length;
            var (startSlope, endSlope) = (SlopeAt(i - 1) * length, SlopeAt(i) * length);
            var (t2, t3) = (t * t, t * t * t);
            return (2 * t3 - 3 * t2 + 1) * from.Y + (t3 - 2 * t2 + t) * startSlope + (3 * t2 - 2 * t3) * to.Y + (t3 - t2) * endSlope;
        }
        return points[^1].Y;
    }

    /// <summary>Returns the slope at a point. It is 0 at every high and low point, so that the curve never leaves the range of its points.</summary>
    float SlopeAt(int index)
    {
        if (index == 0 || index == points.Count - 1) return 0;
        var (before, after) = (SlopeBetween(index - 1), SlopeBetween(index));
        return before * after <= 0 ? 0 : 2 * before * after / (before + after);
    }

    float SlopeBetween(int index) => (points[index + 1].Y - points[index].Y) / (points[index + 1].X - points[index].X);
}
