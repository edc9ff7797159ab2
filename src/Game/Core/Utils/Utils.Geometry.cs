using System.Globalization;

namespace Game;

// Lines, rotations, smooth following, colours.
public static partial class Utils
{
    /// <summary>The share may leave 0 to 1.</summary>
    public static Vector3 LerpVec3(Vector3 a, Vector3 b, float w) => a + (b - a) * w;

    /// <summary>Where two lines cross; false, and zero, for lines that are parallel or pass each other.</summary>
    public static bool LineLineIntersection(out Vector3 intersection, Vector3 linePoint1, Vector3 lineVec1, Vector3 linePoint2, Vector3 lineVec2)
    {
        var between = linePoint2 - linePoint1;
        var cross = Vector3.Cross(lineVec1, lineVec2);
        var meet = MathF.Abs(Vector3.Dot(between, cross)) < 0.0001f && cross.LengthSquared() > 0.0001f;
        intersection = meet
            ? linePoint1 + lineVec1 * (Vector3.Dot(Vector3.Cross(between, lineVec2), cross) / cross.LengthSquared())
            : Vector3.Zero;
        return meet;
    }

    /// <summary>Looks from a to b; straight ahead when they are one point.</summary>
    public static Quaternion GetRotationBetween(Vector3 a, Vector3 b) =>
        (b - a).LengthSquared().Approximately(0) ? Quaternion.Identity : Rotations.Look(b - a);

    public static Vector3 RotateAroundPoint(Vector3 point, Vector3 pivot, Quaternion angles) => Vector3.Transform(point - pivot, angles) + pivot;

    /// <summary>Follows a goal like on a soft spring that never swings over.</summary>
    /// <param name="start">Where it is.</param>
    /// <param name="goal">Where it wants to be.</param>
    /// <param name="velocity">The caller's own; keeps the speed between two calls.</param>
    /// <param name="time">About how many seconds it stays behind.</param>
    public static Vector3 SmoothDampVec3(Vector3 start, Vector3 goal, ref Vector3 velocity, float time) => new(
        SmoothDamp(start.X, goal.X, ref velocity.X, time),
        SmoothDamp(start.Y, goal.Y, ref velocity.Y, time),
        SmoothDamp(start.Z, goal.Z, ref velocity.Z, time));

    /// <summary>The same for angles in degrees, which go the shorter way.</summary>
    public static Vector3 SmoothDampVec3Angle(Vector3 start, Vector3 goal, ref Vector3 velocity, float time) => SmoothDampVec3(start, start + new Vector3(
        Rotations.DeltaAngle(start.X, goal.X), Rotations.DeltaAngle(start.Y, goal.Y), Rotations.DeltaAngle(start.Z, goal.Z)), ref velocity, time);

    /// <summary>The same for one number.</summary>
    public static float SmoothDamp(float start, float goal, ref float velocity, float time)
    {
        var delta = Time.Delta;
        if (delta <= 0) return start;
        // The exact answer of a critically damped spring: as stable in long frames as in short ones.
        var stiffness = 2 / MathF.Max(0.0001f, time);
        var decay = MathF.Exp(-stiffness * delta);
        var away = start - goal;
        var push = (velocity + stiffness * away) * delta;
        var next = goal + (away + push) * decay;
        if (away * (next - goal) < 0)       // too fast: it stops at the goal
        {
            velocity = 0;
            return goal;
        }
        velocity = (velocity - stiffness * push) * decay;
        return next;
    }

    /// <summary>Each channel between those of two colours.</summary>
    public static Color RandomColor(Color min, Color max) => new(
        RandomSource.Range(min.R, max.R), RandomSource.Range(min.G, max.G), RandomSource.Range(min.B, max.B), RandomSource.Range(min.A, max.A));

    /// <summary>"#FC0", "#FFCC00", both also with alpha, or the name of a colour; white when it is none.</summary>
    public static Color StringToColor(string? color)
    {
        color = color?.Trim() ?? "";
        if (!color.StartsWith('#'))
        {
            var named = System.Drawing.Color.FromName(color);
            return named is { IsKnownColor: true, IsSystemColor: false } ? new(named.R / 255f, named.G / 255f, named.B / 255f, named.A / 255f) : Color.White;
        }
        if (color.Length is 4 or 5) color = "#" + string.Concat(color.Skip(1).Select(digit => $"{digit}{digit}"));
        return color.Length is 7 or 9 && uint.TryParse(color.AsSpan(1), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out _)
            ? Color.Hex(color) : Color.White;
    }
}
