namespace Game;

public static partial class VectorExtensions
{
    public static Vector3 WithY(this Vector3 v, float y) => v with { Y = y };

    public static Vector2 ToXZ(this Vector3 v) => new(v.X, v.Z);

    /// <summary>A random point in the box from -e to e.</summary>
    public static Vector3 RandomInExtents(this Vector3 e) =>
        new(RandomSource.Range(-e.X, e.X), RandomSource.Range(-e.Y, e.Y), RandomSource.Range(-e.Z, e.Z));

    /// <summary>A random direction. Its angle to the rotation's forward is between the two bounds, in degrees.</summary>
    public static Vector3 RandomDirectionInCone(this Quaternion rotation, float bound1, float bound2)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(RandomSource.Range(bound1, bound2)));
        var (y, x) = MathF.SinCos(RandomSource.Range(0, MathF.Tau));
        return Vector3.Transform(new(x * sin, y * sin, cos), rotation);
    }

    public static Vector3 RandomDirectionInCone(this Vector3 direction, float bound1, float bound2) =>
        Rotations.Look(direction).RandomDirectionInCone(bound1, bound2);
}
