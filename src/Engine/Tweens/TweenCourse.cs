using System.Numerics;

namespace Engine;

enum TweenWay
{
    Straight,
    Jump,
    Curve,
    /// <summary>Adds to the value, little by little.</summary>
    Change,
    /// <summary>Moves the value to and fro. It ends where it began.</summary>
    Swings,
}

/// <summary>Computes the value of a tween at each moment.</summary>
sealed class TweenCourse
{
    const int SamplesPerPoint = 10;

    TweenWay way;
    bool isRotation;
    Vector4 from;
    Vector4 to;

    /// <summary>How high a jump rises.</summary>
    public float Height;

    /// <summary>The points through which the value moves. Only curves and swings have points.</summary>
    public List<Vector4> Points { get; } = [];

    /// <summary>If true, <see cref="At"/> returns the change since the start. If false, <see cref="At"/> returns the value itself.</summary>
    public bool IsChange => way >= TweenWay.Change;

    public void Lead(TweenWay kind, Vector4 end, bool rotation)
    {
        way = kind;
        from = default;
        to = end;
        isRotation = rotation;
        Points.Clear();
    }

    public void Shake(Vector3 strength, int swings)
    {
        var axes = new Vector3(strength.X != 0 ? 1 : 0, strength.Y != 0 ? 1 : 0, strength.Z != 0 ? 1 : 0);
        var direction = RandomDirection(axes);
        for (var i = 0; i < swings - 1; i++)
        {
            Points.Add(new(direction * strength * (1 - i / (float)swings), 0));
            // The next swing goes in the opposite direction, plus or minus at most a right angle.
            var aside = RandomDirection(axes);
            aside -= direction * Vector3.Dot(aside, direction);
            if (aside.LengthSquared() > 1e-6f) aside = Vector3.Normalize(aside);
            var (sin, cos) = MathF.SinCos(RandomSource.Range(-MathF.PI / 2, MathF.PI / 2));
            direction = -direction * cos + aside * sin;
            if (direction.LengthSquared() < 0.01f) direction = RandomDirection(axes);
        }
        Points.Add(default);
    }

    public void Punch(Vector3 strength, int swings)
    {
        for (var i = 0; i < swings - 1; i++) Points.Add(new(strength * ((i % 2 == 0 ? 1 : -1) * (1 - i / (float)swings)), 0));
        Points.Add(default);
    }

    public void Begin(Vector4 found)
    {
        from = found;
        if (way == TweenWay.Curve) DrawCurve();
    }

    public Vector4 Start => from;

    /// <param name="share">0 at the start and 1 at the end; some eases go below 0 or above 1</param>
    public Vector4 At(float share)
    {
        if (way == TweenWay.Swings) return Swing(share);
        if (way == TweenWay.Curve) return AlongCurve(share);
        if (share == 1) return to;
        if (isRotation && way == TweenWay.Straight)
            return Quaternion.Normalize(Quaternion.Slerp(from.AsQuaternion(), to.AsQuaternion(), share)).AsVector4();
        var value = from + (to - from) * share;
        if (way == TweenWay.Jump) value.Y += Height * 4 * share * (1 - share);
        return value;
    }

    Vector4 Swing(float share)
    {
        var place = Math.Clamp(share, 0, 1) * Points.Count;
        var swing = Math.Min((int)place, Points.Count - 1);
        return Vector4.Lerp(swing == 0 ? default : Points[swing - 1], Points[swing], Ease.InOutSine.Evaluate(place - swing));
    }

    Vector4 AlongCurve(float share)
    {
        var way = Math.Clamp(share, 0, 1) * Points[^1].W;
        var next = 1;
        while (next < Points.Count - 1 && Points[next].W < way) next++;
        var (before, after) = (Points[next - 1], Points[next]);
        var value = Vector4.Lerp(before, after, after.W > before.W ? (way - before.W) / (after.W - before.W) : 1);
        return value with { W = 0 };
    }

    /// <summary>
    /// Lays a smooth (Catmull-Rom) curve through the points. Afterwards, <see cref="Points"/> contains many points along this curve.
    /// The W of each point is the length of the curve up to this point.
    /// </summary>
    void DrawCurve()
    {
        Points.Insert(0, from);
        var corners = Points.Count;
        for (var i = 0; i < corners - 1; i++)
        {
            var (b, c) = (Points[i], Points[i + 1]);
            var a = i > 0 ? Points[i - 1] : b - (c - b);
            var d = i < corners - 2 ? Points[i + 2] : c + (c - b);
            for (var sample = 1; sample <= SamplesPerPoint; sample++)
            {
                var t = sample / (float)SamplesPerPoint;
                Points.Add(0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * (t * t) + (3 * b - a - 3 * c + d) * (t * t * t)));
            }
        }
        Points.RemoveRange(1, corners - 1);
        for (var i = 1; i < Points.Count; i++)
            Points[i] = Points[i] with { W = Points[i - 1].W + Vector3.Distance(Points[i].AsVector3(), Points[i - 1].AsVector3()) };
    }

    static Vector3 RandomDirection(Vector3 axes)
    {
        var direction = RandomSource.OnSphere * axes;
        return direction.LengthSquared() > 1e-6f ? Vector3.Normalize(direction) : axes;
    }
}
