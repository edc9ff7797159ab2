/*
 * Measures how far points and straight ways are from a solid, seen from above. The shape is a
 * turned rectangle, grown on all sides by a rounding; a circle is a rectangle of size zero with
 * its radius as the rounding, so the same formulas serve both. Questions about points first go
 * through ToLocal, which puts the centre at zero and the sides along the axes. The rest then needs
 * only half and rounding, and a direction found there is turned back before it is returned.
 */
using System.Numerics;

namespace Engine;

/// <summary>
/// The part of the ground that a solid thing covers: a rectangle or a circle. Everything is seen from above, so a point's Y is the scene's z.
/// </summary>
public readonly struct Footprint
{
    /// <summary>
    /// half leaves out the rounding, so the covered ground reaches half plus rounding along each
    /// local axis.
    /// </summary>
    readonly Vector2 centre, half, right;
    readonly float rounding;

    /// <param name="turn">in degrees</param>
    public Footprint(Vector2 centre, Vector2 size, float turn = 0, float rounding = 0)
    {
        this.centre = centre;
        this.rounding = rounding;
        half = size / 2;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(turn));
        // A turn of 90 gives (0, -1), so the footprint's own x axis then points along the scene's
        // -z.
        right = new(cos, -sin);
    }

    public static Footprint Round(Vector2 centre, float radius) => new(centre, Vector2.Zero, 0, radius);

    /// <summary>Returns the ground under a collider. A tilted collider counts as the upright box around it.</summary>
    public static Footprint Of(Collider collider)
    {
        var bounds = collider.Bounds;
        var middle = new Vector2(bounds.Center.X, bounds.Center.Z);
        var isUpright = collider.Object.Up.Y > 0.999f;
        var scale = Vector3.Abs(collider.Object.Scale);
        return collider switch
        {
            SphereCollider => Round(middle, bounds.Size.X / 2),
            CapsuleCollider { Direction: 1 } when isUpright => Round(middle, bounds.Size.X / 2),
            BoxCollider box when isUpright => new(middle, new(box.Size.X * scale.X, box.Size.Z * scale.Z), collider.Object.EulerAngles.Y),
            _ => new(middle, new(bounds.Size.X, bounds.Size.Z)),
        };
    }

    public Vector2 Centre => centre;

    /// <summary>The distance from the centre to the farthest point.</summary>
    public float Reach => half.Length() + rounding;

    /// <summary>Returns the distance from the point to the footprint's edge. It is negative for a point inside.</summary>
    public float DistanceTo(Vector2 point) => EdgeDistance(ToLocal(point), out _);

    /// <summary>
    /// Here away has length one and leads out by the shortest way, also for a point inside.
    /// </summary>
    public float DistanceTo(Vector2 point, out Vector2 away)
    {
        var distance = EdgeDistance(ToLocal(point), out var local);
        away = right * local.X + new Vector2(-right.Y, right.X) * local.Y;
        return distance;
    }

    public bool IsInTheWay(Vector2 from, Vector2 to, float clearance)
    {
        var a = ToLocal(from);
        var b = ToLocal(to);
        var reach = clearance + rounding;
        if (MathF.Min(a.X, b.X) > half.X + reach || MathF.Max(a.X, b.X) < -half.X - reach ||
            MathF.Min(a.Y, b.Y) > half.Y + reach || MathF.Max(a.Y, b.Y) < -half.Y - reach) return false;
        var reachSquared = reach * reach;
        // If the way misses the box, it comes closest at one of its ends or at one of the box's
        // corners, so these tests are enough.
        return OutsideSquared(a) < reachSquared || OutsideSquared(b) < reachSquared || CrossesBox(a, b) ||
               IsNear(new(half.X, half.Y)) || IsNear(new(-half.X, half.Y)) || IsNear(new(half.X, -half.Y)) || IsNear(-half);

        bool IsNear(Vector2 corner)
        {
            var along = b - a;
            // The lower limit avoids a division by zero when both ends are the same; share is then
            // 0.
            var share = Math.Clamp(Vector2.Dot(corner - a, along) / MathF.Max(along.LengthSquared(), 1e-9f), 0, 1);
            return Vector2.DistanceSquared(a + along * share, corner) < reachSquared;
        }
    }

    Vector2 ToLocal(Vector2 point)
    {
        var offset = point - centre;
        return new(Vector2.Dot(offset, right), offset.Y * right.X - offset.X * right.Y);
    }

    float EdgeDistance(Vector2 local, out Vector2 away)
    {
        var side = new Vector2(local.X < 0 ? -1 : 1, local.Y < 0 ? -1 : 1);
        var beyond = Vector2.Abs(local) - half;
        if (beyond.X <= 0 && beyond.Y <= 0)
        {
            // With half (2, 1) and local (1.5, 0), beyond is (-0.5, -1). The x side is nearer, so
            // away is (1, 0) and the distance is -0.5 less the rounding.
            away = beyond.X > beyond.Y ? new(side.X, 0) : new(0, side.Y);
            return MathF.Max(beyond.X, beyond.Y) - rounding;
        }
        beyond = Vector2.Max(beyond, Vector2.Zero);
        var length = beyond.Length();
        // At least one part of beyond is above zero here, so length is not zero.
        away = beyond / length * side;
        return length - rounding;
    }

    float OutsideSquared(Vector2 local) => Vector2.Max(Vector2.Abs(local) - half, Vector2.Zero).LengthSquared();

    bool CrossesBox(Vector2 from, Vector2 to)
    {
        var along = to - from;
        float enter = 0, leave = 1;
        return Cut(from.X, along.X, half.X) && Cut(from.Y, along.Y, half.Y);

        // Narrows the share of the way that lies between two opposite sides. Both calls work on
        // the same enter and leave, so the box is crossed only if some share is left after both.
        bool Cut(float start, float move, float limit)
        {
            if (MathF.Abs(move) < 1e-9f) return MathF.Abs(start) <= limit;
            // From -4 to 4 with a limit of 2, near is 0.25 and far is 0.75.
            var (near, far) = ((-limit - start) / move, (limit - start) / move);
            if (near > far) (near, far) = (far, near);
            enter = MathF.Max(enter, near);
            leave = MathF.Min(leave, far);
            return enter <= leave;
        }
    }
}
