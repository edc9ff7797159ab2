using System.Numerics;

namespace Engine;

/// <summary>Shows a mesh where its object stands.</summary>
public class Drawable : Visual
{
    public Mesh? Mesh;
    public MeshLook Look = new();

    public override void Draw(SceneDrawing drawing)
    {
        if (Mesh != null) drawing.Add(Mesh, Object.WorldMatrix, Look);
    }
}
