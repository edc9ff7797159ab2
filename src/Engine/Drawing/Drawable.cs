using System.Numerics;

namespace Engine;

public abstract class MeshVisual : Visual
{
    public MeshLook Look = new();
}

/// <summary>Shows a mesh at the place of its object.</summary>
public class Drawable : MeshVisual
{
    public Mesh? Mesh;

    public override void Draw(SceneDrawing drawing)
    {
        if (Mesh != null) drawing.Add(Mesh, Object.WorldMatrix, Look);
    }
}
