namespace Engine;

/// <summary>How one copy of a mesh is painted.</summary>
public struct MeshLook()
{
    public Color Tint = Color.White;

    /// <summary>A colour that covers the whole copy, for example after a hit. The alpha is its strength.</summary>
    public Color Flash = Color.Clear;

    /// <summary>How strongly the copy glows, from 0 to 1. This is added to the mesh's own glow.</summary>
    public float Glow;

    /// <summary>The width of the dark outline: 0 is none, and 1 is the usual width.</summary>
    public float Outline;

    /// <summary>The colour of a bright line round the copy, which marks elite enemies. The alpha is the line's width.</summary>
    public Color Rim = Color.Clear;

    /// <summary>How transparent the copy is, from 0 to 1. A transparent copy has no outline and no rim.</summary>
    public float SeenThrough;

    public bool CastsShadow = true;
}
