/*
 * Gives a mesh to the physics as one triangle shape for each usable triangle. Fit bakes the
 * object's scale into the corners and rebuilds the shapes only when the mesh or scale differs from
 * the last build. Attaching and searching then work on that list, which is empty without a mesh.
 */
using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>The exact surface of a mesh, for large things that stand still. Prefer boxes: they are faster, and nothing sinks into them.</summary>
public sealed class MeshCollider : Collider
{
    MeshShape[] shapes = [];
    Mesh? mesh;
    (Mesh? mesh, Vector3 scale) built;

    public Mesh? Mesh
    {
        get => mesh;
        set
        {
            if (mesh == value) return;
            mesh = value;
            if (Body == null && Anchor == null) return;
            // Detach must come first, because Attach returns at once while a body or anchor is
            // set. Attach then calls Fit, which replaces the shapes.
            Detach();
            Attach();
        }
    }

    public override Bounds Bounds =>
        Mesh == null ? new(Object.Position, Object.Position) : new Bounds(Mesh.Lowest, Mesh.Highest).Transform(Object.WorldMatrix);

    internal override IReadOnlyList<RigidBodyShape> Shapes => shapes;

    internal override void Fit()
    {
        var wanted = (Mesh, Object.Scale);
        if (built == wanted) return;
        built = wanted;
        if (Mesh == null)
        {
            shapes = [];
            return;
        }
        var corners = new JVector[Mesh.Positions.Length];
        for (var i = 0; i < corners.Length; i++) corners[i] = Mesh.Positions[i] * Object.Scale;
        var surface = new TriangleMesh(corners, Mesh.Indices.AsSpan(), ignoreDegenerated: true);
        // Counts the triangles of the surface, not of the mesh, because degenerate ones were left
        // out.
        shapes = [.. Enumerable.Range(0, surface.Indices.Length).Select(index => new MeshShape(this, surface, index))];
    }

    /// <summary>Does nothing, because a mesh never moves within its rigid body.</summary>
    internal override void PlaceIn(Vector3 bodyPosition, Quaternion bodyRotation) { }

    /// <summary>
    /// Tests in coordinates centred on the point, so the sphere sits at the origin. Only the
    /// surface counts: a point deep inside a closed mesh is not within a small radius.
    /// </summary>
    internal override bool IsWithin(Vector3 point, float radius)
    {
        var sphere = SupportPrimitives.CreateSphere(radius);
        foreach (var shape in shapes)
            if (NarrowPhase.Overlap(sphere, shape, shape.RigidBody.Orientation, shape.RigidBody.Position - point)) return true;
        return false;
    }
}

sealed class MeshShape(Collider collider, TriangleMesh mesh, int index) : TriangleShape(mesh, index)
{
    public Collider Collider => collider;
}
