namespace Game;

public static partial class GameUtils
{
    const float RaycastReach = 100, GroundReach = 50, FromAbove = 25;

    /// <summary>The ground or wall that a ray meets; a zero point when it meets none.</summary>
    public static bool RaycastEnvironment(Ray ray, out Vector3 point)
    {
        var isHit = Physics.CastRay(ray.Origin, ray.Direction, RaycastReach, out var hit, Layers.EnvironmentMask);
        point = isHit ? hit.Point : Vector3.Zero;
        return isHit;
    }

    /// <summary>Straight below a point; the point itself where nothing is.</summary>
    public static Vector3 GetGroundPoint(Vector3 point) =>
        Physics.CastRay(point, -Vector3.UnitY, GroundReach, out var hit, Layers.EnvironmentMask) ? hit.Point : point;

    /// <summary>The same for a point that may have sunk into the ground.</summary>
    public static Vector3 GetGroundPointFromAbove(Vector3 point) => GetGroundPoint(point + Vector3.UnitY * FromAbove);
}
