namespace Engine;

/// <summary>How one copy of a mesh is painted.</summary>
public struct MeshLook()
{
    public Color Tint = Color.White;

    /// <summary>Covers the whole copy, for example after a hit. The alpha is its strength.</summary>
    public Color Flash = Color.Clear;

    /// <summary>0 to 1, added to the mesh's own glow.</summary>
    public float Glow;

    /// <summary>1 is the usual width.</summary>
    public float Outline;

    /// <summary>A bright line round elites. The alpha is its width.</summary>
    public Color Rim = Color.Clear;

    /// <summary>0 to 1. A transparent copy has no outline and no rim.</summary>
    public float SeenThrough;

    public bool CastsShadow = true;
}
