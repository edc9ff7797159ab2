/*
 * Lifts flat vectors into the XZ plane at a given height and turns them within their own plane.
 */
namespace Game;

public static partial class VectorUtils
{
    public static Vector3 ToXZ(this Vector2 v, float height = 0) => new(v.X, height, v.Y);

    /// <summary>Returns the vector turned anticlockwise.</summary>
    public static Vector2 Rotate(this Vector2 v, float degrees)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        // Turning (1, 0) by 90 degrees gives (0, 1).
        return new(cos * v.X - sin * v.Y, cos * v.Y + sin * v.X);
    }
}
