/*
 * Turns the settings of a sphere, box or capsule into the half box and rounding that the base
 * class gives to its shape. The setters go through Change, which ignores an equal value and
 * otherwise refits an attached collider.
 */
using System.Numerics;

namespace Engine;

public sealed class SphereCollider : Collider
{
    float radius = 0.5f;

    public float Radius
    {
        get => radius;
        set => Change(ref radius, value);
    }

    /// <summary>
    /// Takes the largest scale so that the sphere stays round: radius 0.5 at scale (1, 2, 1) gives
    /// 1.
    /// </summary>
    private protected override (Vector3 half, float rounding) Measure(Vector3 scale) =>
        (Vector3.Zero, radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
}

public sealed class BoxCollider : Collider
{
    Vector3 size = Vector3.One;

    public Vector3 Size
    {
        get => size;
        set => Change(ref size, value);
    }

    private protected override (Vector3 half, float rounding) Measure(Vector3 scale) => (size * scale / 2, 0);
}

public sealed class CapsuleCollider : Collider
{
    float radius = 0.5f, height = 2;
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
        var wide = radius * MathF.Max(scale[(direction + 1) % 3], scale[(direction + 2) % 3]);
        var half = Vector3.Zero;
        // With radius 0.5, height 2 and scale 1, this is 2 / 2 - 0.5 = 0.5. A height below twice
        // the radius gives 0, so the capsule becomes a sphere.
        half[direction] = MathF.Max(0, height * scale[direction] / 2 - wide);
        return (half, wide);
    }
}
