/*
 * Describes a box along the axes by two opposite corners, and can join it with another or
 * transform it.
 */
using System.Numerics;

namespace Engine;

public readonly record struct Bounds(Vector3 Lowest, Vector3 Highest)
{
    public Vector3 Center => (Lowest + Highest) / 2;

    public Vector3 Size => Highest - Lowest;

    public static Bounds Of(Mesh mesh) => new(mesh.Lowest, mesh.Highest);

    public Bounds With(Bounds other) => new(Vector3.Min(Lowest, other.Lowest), Vector3.Max(Highest, other.Highest));

    public Bounds Transform(Matrix4x4 matrix)
    {
        var center = Vector3.Transform(Center, matrix);
        var half = Size / 2;
        // Absolute values keep opposite signs from cancelling out. A cube of size 2, turned by 45
        // degrees around Z, reaches 0.71 + 0.71 = 1.41 along X.
        var reach = Vector3.Abs(new Vector3(matrix.M11, matrix.M12, matrix.M13)) * half.X
            + Vector3.Abs(new Vector3(matrix.M21, matrix.M22, matrix.M23)) * half.Y
            + Vector3.Abs(new Vector3(matrix.M31, matrix.M32, matrix.M33)) * half.Z;
        return new(center - reach, center + reach);
    }
}
