using System.Numerics;

namespace Engine;

/// <summary>The part of the world that a camera sees.</summary>
public readonly struct Frustum
{
    readonly Vector4 left, right, lower, upper, far;

    public Frustum(in Matrix4x4 m)
    {
        Vector4 x = new(m.M11, m.M21, m.M31, m.M41), y = new(m.M12, m.M22, m.M32, m.M42);
        Vector4 z = new(m.M13, m.M23, m.M33, m.M43), w = new(m.M14, m.M24, m.M34, m.M44);
        left = Unit(w + x);
        right = Unit(w - x);
        lower = Unit(w + y);
        upper = Unit(w - y);
        far = Unit(w - z);

        static Vector4 Unit(Vector4 plane) => plane / new Vector3(plane.X, plane.Y, plane.Z).Length();
    }

    /// <param name="shadow">the vector from the top of the mesh to the end of its shadow; zero to test only the mesh</param>
    public bool Sees(Mesh mesh, in Matrix4x4 place, Vector3 shadow = default)
    {
        const float outline = 0.1f;
        var half = (mesh.Highest - mesh.Lowest) / 2;
        var middle = new Vector4(Vector3.Transform(mesh.Lowest + half, place), 1);
        Vector4 x = place.X * half.X, y = place.Y * half.Y, z = place.Z * half.Z, fall = new(shadow, 0);
        return Holds(left) && Holds(right) && Holds(lower) && Holds(upper) && Holds(far);

        bool Holds(Vector4 plane) => Vector4.Dot(plane, middle) + MathF.Max(Vector4.Dot(plane, fall), 0)
            > -(MathF.Abs(Vector4.Dot(plane, x)) + MathF.Abs(Vector4.Dot(plane, y)) + MathF.Abs(Vector4.Dot(plane, z)) + outline);
    }

    /// <summary>Returns the largest of the matrix's scales along its three axes.</summary>
    public static float Stretch(in Matrix4x4 place) => MathF.Sqrt(MathF.Max(
        place.M11 * place.M11 + place.M12 * place.M12 + place.M13 * place.M13, MathF.Max(
            place.M21 * place.M21 + place.M22 * place.M22 + place.M23 * place.M23,
            place.M31 * place.M31 + place.M32 * place.M32 + place.M33 * place.M33)));
}
