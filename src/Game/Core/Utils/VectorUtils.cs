namespace Game;

/// <summary>Points and directions on a plane.</summary>
public static partial class VectorUtils
{
    /// <summary>The vector as a place on the ground, at this height.</summary>
    public static Vector3 ToXZ(this Vector2 v, float height = 0) => new(v.X, height, v.Y);

    /// <summary>Turns the vector anticlockwise.</summary>
    public static Vector2 Rotate(this Vector2 v, float degrees)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        return new(cos * v.X - sin * v.Y, cos * v.Y + sin * v.X);
    }
}
