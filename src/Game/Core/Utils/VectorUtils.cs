namespace Game;

/// <summary>Points and directions on a plane.</summary>
public static class VectorUtils
{
    public static Vector2 WithX(this Vector2 v, float x) => v with { X = x };

    public static Vector2 WithY(this Vector2 v, float y) => v with { Y = y };

    /// <summary>On the ground at a height.</summary>
    public static Vector3 ToXZ(this Vector2 v, float height = 0) => new(v.X, height, v.Y);

    public static Vector3 ToXY(this Vector2 v, float z = 0) => new(v, z);

    public static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    /// <summary>From 0 to 360, counted from the left: 180 points right, 270 up.</summary>
    public static float AngleDegrees(this Vector2 v) => 180 + float.RadiansToDegrees(MathF.Atan2(v.Y, v.X));

    /// <summary>Against the clock.</summary>
    public static Vector2 Rotate(this Vector2 v, float degrees)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        return new(cos * v.X - sin * v.Y, cos * v.Y + sin * v.X);
    }

    /// <summary>Steps along a grid; throws where 32 bits cannot count them.</summary>
    public static int ManhattanDistance((int X, int Y) a, (int X, int Y) b) => checked(Math.Abs(a.X - b.X) + Math.Abs(a.Y - b.Y));
}
