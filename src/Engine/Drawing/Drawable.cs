using System.Numerics;

namespace Engine;

/// <summary>A visual made of meshes that share one look.</summary>
public abstract class MeshVisual : Visual
{
    public MeshLook Look = new();
}

/// <summary>Shows a mesh where its object stands.</summary>
public class Drawable : MeshVisual
{
    public Mesh? Mesh;

    public override void Draw(SceneDrawing drawing)
    {
        if (Mesh != null) drawing.Add(Mesh, Object.WorldMatrix, Look);
    }
}
