/*
 * Replaces or drops single coordinates of vectors and draws random points and directions, the cone
 * around a direction being handled by the one around a rotation.
 */
namespace Game;

public static partial class VectorExtensions
{
    public static Vector3 WithY(this Vector3 v, float y) => v with { Y = y };

    public static Vector2 ToXZ(this Vector3 v) => new(v.X, v.Z);

    /// <summary>A random point in the box from -e to e.</summary>
    public static Vector3 RandomInExtents(this Vector3 e) =>
        new(RandomSource.Range(-e.X, e.X), RandomSource.Range(-e.Y, e.Y), RandomSource.Range(-e.Z, e.Z));

    public static Vector3 RandomDirectionInCone(this Quaternion rotation, float minDegrees, float maxDegrees)
    {
        // This is the tilt away from the rotation's Z axis; 0 to 0 degrees gives exactly that
        // axis.
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(RandomSource.Range(minDegrees, maxDegrees)));
        // A full random turn around the axis spreads the directions to all sides of it.
        var (y, x) = MathF.SinCos(RandomSource.Range(0, MathF.Tau));
        return Vector3.Transform(new(x * sin, y * sin, cos), rotation);
    }

    public static Vector3 RandomDirectionInCone(this Vector3 direction, float minDegrees, float maxDegrees) =>
        Rotations.Look(direction).RandomDirectionInCone(minDegrees, maxDegrees);
}
