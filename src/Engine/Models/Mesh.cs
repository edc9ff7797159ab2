using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The triangles of one thing. A mesh never changes, so it may be shared.
/// For the corners a, b and c of a triangle, (b - a) x (c - a) points out of the body.
/// </summary>
public sealed class Mesh
{
    public Vector3[] Positions { get; }

    /// <summary>The normals for light: hard at edges, soft on round bodies.</summary>
    public Vector3[] Normals { get; }

    /// <summary>The normals for outlines. All corners at the same place share one direction, so that the outline does not break at edges.</summary>
    public Vector3[] OutlineNormals { get; }

    /// <summary>The alpha is how much the place glows, not how transparent it is.</summary>
    public Color[] Colors { get; }

    public int[] Indices { get; }

    public Vector3 Lowest { get; }
    public Vector3 Highest { get; }

    /// <summary>The distance from the origin to the farthest corner.</summary>
    public float Radius { get; }

    public int TriangleCount => Indices.Length / 3;

    public Mesh(Vector3[] positions, Vector3[] normals, Color[] colors, int[] indices)
        : this(positions, normals, SharedNormals(positions, normals), colors, indices) { }

    Mesh(Vector3[] positions, Vector3[] normals, Vector3[] outlineNormals, Color[] colors, int[] indices)
    {
        Positions = positions;
        Normals = normals;
        OutlineNormals = outlineNormals;
        Colors = colors;
        Indices = indices;
        if (positions.Length == 0) return;
        (Lowest, Highest) = (positions[0], positions[0]);
        foreach (var position in positions)
        {
            Lowest = Vector3.Min(Lowest, position);
            Highest = Vector3.Max(Highest, position);
            Radius = MathF.Max(Radius, position.Length());
        }
    }

    /// <summary>One mesh is faster to draw than several.</summary>
    public static Mesh Join(IReadOnlyList<Mesh> meshes)
    {
        if (meshes.Count == 1) return meshes[0];
        var indices = new List<int>();
        var before = 0;
        foreach (var mesh in meshes)
        {
            foreach (var corner in mesh.Indices) indices.Add(before + corner);
            before += mesh.Positions.Length;
        }
        return new([.. meshes.SelectMany(static mesh => mesh.Positions)], [.. meshes.SelectMany(static mesh => mesh.Normals)],
            [.. meshes.SelectMany(static mesh => mesh.Colors)], [.. indices]);
    }

    static Vector3[] SharedNormals(Vector3[] positions, Vector3[] normals)
    {
        var sums = new Dictionary<(int, int, int), Vector3>(positions.Length);
        for (var i = 0; i < positions.Length; i++)
            CollectionsMarshal.GetValueRefOrAddDefault(sums, Place(positions[i]), out _) += normals[i];

        var shared = new Vector3[positions.Length];
        for (var i = 0; i < positions.Length; i++)
        {
            var sum = sums[Place(positions[i])];
            shared[i] = sum.LengthSquared() > 1e-4f ? Vector3.Normalize(sum) : normals[i];
        }
        return shared;
    }

    // Positions are rounded to half a millimetre.
    static (int, int, int) Place(Vector3 position)
    {
        var steps = position * 2000;
        return ((int)MathF.Round(steps.X), (int)MathF.Round(steps.Y), (int)MathF.Round(steps.Z));
    }
}
