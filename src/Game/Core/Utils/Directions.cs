namespace Game;

public static partial class Directions
{
    /// <summary>Returns the direction from one place to another, as a vector of length 1. Returns zero if both places are the same.</summary>
    public static Vector3 To(this Vector3 from, Vector3 to)
    {
        var way = to - from;
        var length = way.Length();
        return length < 1e-6f ? Vector3.Zero : way / length;
    }

    public static Vector3 Towards(this Vector3 from, Vector3 to, float mostDistance)
    {
        var distance = Vector3.Distance(from, to);
        return distance <= mostDistance ? to : from + (to - from) * (mostDistance / distance);
    }

    /// <summary>Returns the angle between the two directions in degrees, from 0 to 180.</summary>
    public static float AngleTo(this Vector3 one, Vector3 other)
    {
        var lengths = MathF.Sqrt(one.LengthSquared() * other.LengthSquared());
        return lengths < 1e-12f ? 0 : float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector3.Dot(one, other) / lengths, -1, 1)));
    }

    /// <summary>Brings the direction and the length of a vector closer to those of <paramref name="to"/>, by at most the given amounts.</summary>
    /// <param name="mostDegrees">the largest turn</param>
    /// <param name="mostLength">the largest change of the length</param>
    public static Vector3 SwingTowards(this Vector3 from, Vector3 to, float mostDegrees, float mostLength)
    {
        var angle = from.AngleTo(to);
        var length = from.Length() + Math.Clamp(to.Length() - from.Length(), -mostLength, mostLength);
        if (angle <= mostDegrees || angle < 1e-3f) return Vector3.Zero.To(to) * length;
        var axis = Vector3.Cross(from, to);
        if (axis.LengthSquared() < 1e-12f) axis = Vector3.UnitY;
        return Vector3.Transform(Vector3.Zero.To(from), Rotations.About(axis, mostDegrees)) * length;
    }
}
