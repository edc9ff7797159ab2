using System.Numerics;

namespace Engine;

/// <summary>The triangles of a thing. A mesh never changes, so many objects can share it.</summary>
public sealed class Mesh
{
    public Vector3[] Positions { get; }

    public Vector3[] Normals { get; }

    /// <summary>
    /// The outline is a larger copy of the mesh. These are the directions in which the copy's corners are moved outwards. Corners at the same place
    /// have the same direction, so the outline has no gaps.
    /// </summary>
    public Vector3[] OutlineNormals { get; }

    /// <summary>The colour of each corner. Its alpha is the glow, not the transparency.</summary>
    public Color[] Colors { get; }

    /// <summary>Three corners a, b, c for each triangle; (b - a) x (c - a) points outwards.</summary>
    public int[] Indices { get; }

    public Vector3 Lowest { get; }
    public Vector3 Highest { get; }

    /// <summary>The distance from the origin to the farthest corner. The origin need not be the middle of the mesh.</summary>
    public float Radius { get; }

    /// <summary>Whether the mesh is so far away that no shadow falls on it. This makes it faster to draw.</summary>
    public bool IsDistant { get; init; }

    public int TriangleCount => Indices.Length / 3;

    public Mesh(Vector3[] positions, Vector3[] normals, Color[] colors, int[] indices)
        : this(positions, normals, MeshNormalSolver.SmoothNormals(positions, normals, angle: 180), colors, indices) { }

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
}
