/*
 * Tests spheres against five planes taken from a view and projection matrix, and rejects a sphere
 * that lies wholly outside one of them.
 */
namespace Desktop;

/// <summary>What a camera, or the sun, can see.</summary>
readonly struct Frustum
{
    readonly Vector4 left, right, lower, upper, far;

    public Frustum(in Matrix4x4 m)
    {
        // A point is a row vector, so its clip x is its dot product with the first column; the
        // limit x >= -w becomes w + x >= 0.
        Vector4 x = new(m.M11, m.M21, m.M31, m.M41), y = new(m.M12, m.M22, m.M32, m.M42);
        Vector4 z = new(m.M13, m.M23, m.M33, m.M43), w = new(m.M14, m.M24, m.M34, m.M44);
        (left, right, lower, upper, far) = (Unit(w + x), Unit(w - x), Unit(w + y), Unit(w - y), Unit(w - z));

        // With a normal of length 1, the dot product is a distance that can be compared with a
        // radius.
        static Vector4 Unit(Vector4 plane) => plane / new Vector3(plane.X, plane.Y, plane.Z).Length();
    }

    public bool Sees(Vector3 middle, float radius)
    {
        var point = new Vector4(middle, 1);
        // A middle 1.5 outside a plane passes with radius 2, as -1.5 > -2.
        return Vector4.Dot(left, point) > -radius && Vector4.Dot(right, point) > -radius && Vector4.Dot(lower, point) > -radius
            && Vector4.Dot(upper, point) > -radius && Vector4.Dot(far, point) > -radius;
    }

    /// <summary>How much longer the longest side becomes at a place.</summary>
    public static float Stretch(in Matrix4x4 place) => MathF.Sqrt(MathF.Max(
        place.M11 * place.M11 + place.M12 * place.M12 + place.M13 * place.M13, MathF.Max(
            place.M21 * place.M21 + place.M22 * place.M22 + place.M23 * place.M23,
            place.M31 * place.M31 + place.M32 * place.M32 + place.M33 * place.M33)));
}
