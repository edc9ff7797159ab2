using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>The shape of a collider: a box with rounded edges. For a sphere the box is a point, for a capsule a line.</summary>
sealed class ColliderShape(Collider collider) : RigidBodyShape
{
    JVector offset, half;
    JQuaternion turn = JQuaternion.Identity;
    bool isTurned;
    float rounding;

    public Collider Collider => collider;

    /// <summary>Half the size of the box, before the rounding is added on all sides.</summary>
    public Vector3 Half => half;

    public float Rounding => rounding;

    public void Resize(Vector3 half, float rounding)
    {
        this.half = half;
        this.rounding = rounding;
    }

    /// <summary>Moves and turns the shape within its body. The caller must then update the collision tree.</summary>
    public void Place(Vector3 offset, Quaternion turn)
    {
        this.offset = offset;
        this.turn = turn;
        isTurned = turn != Quaternion.Identity;
    }

    public override void SupportMap(in JVector direction, out JVector result)
    {
        var along = isTurned ? JVector.ConjugatedTransform(direction, turn) : direction;
        result = new(along.X < 0 ? -half.X : half.X, along.Y < 0 ? -half.Y : half.Y, along.Z < 0 ? -half.Z : half.Z);
        if (isTurned) result = JVector.Transform(result, turn);
        result += offset;
        if (rounding > 0) result += direction * (rounding / direction.Length());
    }

    public override void GetCenter(out JVector point) => point = offset;

    public override void CalculateBoundingBox(in JQuaternion orientation, in JVector position, out JBoundingBox box)
    {
        var axes = JMatrix.CreateFromQuaternion(isTurned ? orientation * turn : orientation);
        var reach = new JVector(rounding) + new JVector(
            MathF.Abs(axes.M11) * half.X + MathF.Abs(axes.M12) * half.Y + MathF.Abs(axes.M13) * half.Z,
            MathF.Abs(axes.M21) * half.X + MathF.Abs(axes.M22) * half.Y + MathF.Abs(axes.M23) * half.Z,
            MathF.Abs(axes.M31) * half.X + MathF.Abs(axes.M32) * half.Y + MathF.Abs(axes.M33) * half.Z);
        var centre = position + JVector.Transform(offset, orientation);
        box = new(centre - reach, centre + reach);
    }

    /// <summary>Returns the distance from the point to the shape's surface. It is negative inside the shape.</summary>
    public float DistanceTo(Vector3 point)
    {
        JVector local = point;
        if (RigidBody != null) local = JVector.ConjugatedTransform(local - RigidBody.Position, RigidBody.Orientation);
        local -= offset;
        if (isTurned) local = JVector.ConjugatedTransform(local, turn);
        var beyond = Vector3.Abs(local) - (Vector3)half;
        return Vector3.Max(beyond, Vector3.Zero).Length() + MathF.Min(0, MathF.Max(beyond.X, MathF.Max(beyond.Y, beyond.Z))) - rounding;
    }

    // Calculates with a box that has sharp edges and about the same volume.
    public override void CalculateMassInertia(out JSymmetricMatrix inertia, out JVector com, out float mass)
    {
        var side = half + new JVector(rounding * 0.8f);
        mass = 8 * side.X * side.Y * side.Z;
        var axes = JMatrix.CreateFromQuaternion(turn);
        var square = new JVector(side.X * side.X, side.Y * side.Y, side.Z * side.Z) * (mass / 3);
        inertia = JSymmetricMatrix.Transform(JSymmetricMatrix.CreateScale(square.Y + square.Z, square.X + square.Z, square.X + square.Y), axes);
        com = offset;
    }
}
