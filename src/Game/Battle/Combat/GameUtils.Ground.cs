namespace Game;

public static partial class GameUtils
{
    const float RaycastReach = 100, GroundReach = 50, FromAbove = 25, FreeWithin = 4;
    public const float BulletRadius = 0.15f;

    public static bool RaycastEnvironment(Ray ray, out Vector3 point)
    {
        var isHit = Physics.CastRay(ray.Origin, ray.Direction, RaycastReach, out var hit, Layers.EnvironmentMask);
        point = isHit ? hit.Point : Vector3.Zero;
        return isHit;
    }

    public static Vector3 GetGroundPoint(Vector3 point) =>
        Physics.CastRay(point, -Vector3.UnitY, GroundReach, out var hit, Layers.EnvironmentMask) ? hit.Point : point;

    /// <summary>Returns the point on the ground directly above or below the given point. Where a wall stands, returns the top of the wall.</summary>
    public static Vector3 GetGroundPointFromAbove(Vector3 point) => GetGroundPoint(point + Vector3.UnitY * FromAbove);

    /// <summary>Returns the ground below the point. Where a wall or cover stands, returns the nearest free ground beside it.</summary>
    public static Vector3 GetFreeGround(Vector3 point) =>
        Navigation.Nearest(point, FreeWithin, out var free) ? free : point with { Y = 0 };

    /// <summary>Whether a bullet can fly from one place to the other.</summary>
    public static bool IsWayFree(Vector3 from, Vector3 to) =>
        !Physics.CastSphere(from, BulletRadius, from.To(to), Vector3.Distance(from, to), out _, Layers.EnvironmentMask, triggers: false);

    public static bool IsInWall(Vector3 place, float radius)
    {
        const float hardlyAny = 0.001f;
        var touched = default(CastHit);
        return Physics.CastSphere(place, radius, Vector3.UnitY, hardlyAny, new Span<CastHit>(ref touched), Layers.EnvironmentMask,
            triggers: false) > 0;
    }

    /// <summary>Returns the speed at which a throw at this angle hits the target. If no speed is enough, the result is not finite.</summary>
    /// <param name="angle">in radians</param>
    /// <param name="gravityFactor">0 for the usual gravity, 1 for twice as much</param>
    public static float SolveBallistic(Vector3 from, Vector3 to, float angle, float gravityFactor)
    {
        var gravity = -(gravityFactor + 1) * Physics.Gravity.Y;
        var distance = new Vector2(to.X - from.X, to.Z - from.Z).Length();
        var slope = MathF.Tan(angle);
        return MathF.Sqrt(gravity) * MathF.Sqrt(distance) * MathF.Sqrt(1 + slope * slope) / MathF.Sqrt(2 * slope - 2 * (to.Y - from.Y) / distance);
    }
}
