/*
 * Gives sphere, box and capsule colliders their single shape, described as a box of half sizes
 * with a rounding radius around it. Each subclass computes these two values from its own sizes and
 * the object's scale in Measure. Fit hands them to the shape, and PlaceIn sets the shape's offset
 * and turn within a body. The setters go through Change, which refits only after a real change.
 */
using System.Numerics;
using Jitter2.Collision.Shapes;

namespace Engine;

/// <summary>The base of the sphere, box and capsule colliders.</summary>
public abstract class SimpleCollider : Collider
{
    readonly ColliderShape[] shapes;
    Vector3 center;

    private protected SimpleCollider() => shapes = [new(this)];

    /// <summary>The collider's centre, relative to its object.</summary>
    public Vector3 Center
    {
        get => center;
        set => Change(ref center, value);
    }

    public override Bounds Bounds
    {
        get
        {
            // The scale may have changed since the last fit, and the bounds must use the present
            // size.
            Fit();
            var box = new Bounds(-Shape.Half, Shape.Half).Transform(Matrix4x4.CreateFromQuaternion(Object.Rotation));
            // The turned box is symmetric about zero, so its highest corner is enough. The
            // rounding reaches equally far in each direction and is added after the turn.
            var reach = box.Highest + new Vector3(Shape.Rounding);
            return new(Middle - reach, Middle + reach);
        }
    }

    internal ColliderShape Shape => shapes[0];

    internal override IReadOnlyList<RigidBodyShape> Shapes => shapes;

    /// <summary>The centre in the world.</summary>
    internal Vector3 Middle => Object.TransformPoint(center);

    internal override (Vector3 position, Quaternion rotation) AnchorPlace => (Middle, Object.Rotation);

    private protected abstract (Vector3 half, float rounding) Measure(Vector3 scale);

    internal sealed override void Fit()
    {
        // A mirrored object has a negative scale, but sizes must stay positive.
        var (half, rounding) = Measure(Vector3.Abs(Object.Scale));
        Shape.Resize(half, rounding);
    }

    internal sealed override void PlaceIn(Vector3 bodyPosition, Quaternion bodyRotation)
    {
        // For a rotation of length 1 the conjugate is the inverse, so it turns world values into
        // the body's space.
        var back = Quaternion.Conjugate(bodyRotation);
        var turn = back * Object.Rotation;
        // W near 1 or -1 means almost no turn, as both signs stand for the same rotation. Identity
        // keeps rounding errors out of the shape.
        Shape.Place(Vector3.Transform(Middle - bodyPosition, back), MathF.Abs(turn.W) > 0.9999999f ? Quaternion.Identity : turn);
    }

    internal sealed override bool IsWithin(Vector3 point, float radius) => Shape.DistanceTo(point) <= radius;

    private protected void Change<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value)) return;
        field = value;
        Refit();
    }
}

public sealed class SphereCollider : SimpleCollider
{
    float radius = 0.5f;

    public float Radius
    {
        get => radius;
        set => Change(ref radius, value);
    }

    /// <summary>
    /// A sphere stays round under an uneven scale, and the largest axis counts: radius 0.5 with
    /// scale (1, 3, 2) gives 1.5.
    /// </summary>
    private protected override (Vector3 half, float rounding) Measure(Vector3 scale) =>
        (Vector3.Zero, radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
}

public sealed class BoxCollider : SimpleCollider
{
    Vector3 size = Vector3.One;

    public Vector3 Size
    {
        get => size;
        set => Change(ref size, value);
    }

    private protected override (Vector3 half, float rounding) Measure(Vector3 scale) => (size * scale / 2, 0);
}

public sealed class CapsuleCollider : SimpleCollider
{
    float radius = 0.5f, height = 2;
    /// <summary>
    /// Must be 0, 1 or 2, because Measure uses it as an index into vectors.
    /// </summary>
    int direction = 1;

    public float Radius
    {
        get => radius;
        set => Change(ref radius, value);
    }

    /// <summary>The capsule's height, including both round ends.</summary>
    public float Height
    {
        get => height;
        set => Change(ref height, value);
    }

    /// <summary>The capsule lies along x (0), y (1) or z (2).</summary>
    public int Direction
    {
        get => direction;
        set => Change(ref direction, value);
    }

    private protected override (Vector3 half, float rounding) Measure(Vector3 scale)
    {
        // These are the two axes across the capsule: direction 1 gives 2 and 0, which are z and x.
        var wide = radius * MathF.Max(scale[(direction + 1) % 3], scale[(direction + 2) % 3]);
        var half = Vector3.Zero;
        // This is half of the straight part: height 2 and radius 0.5 at scale 1 give 0.5. If the
        // round ends need the whole height, it is 0 and a sphere remains.
        half[direction] = MathF.Max(0, height * scale[direction] / 2 - wide);
        return (half, wide);
    }
}
