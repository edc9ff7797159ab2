namespace Engine;

/// <summary>How one copy of a mesh is painted.</summary>
public struct MeshLook()
{
    /// <summary>Multiplies the mesh's own paint.</summary>
    public Color Tint = Color.White;

    /// <summary>A colour over the whole copy, such as the flash of a hit. The alpha is its strength.</summary>
    public Color Flash = Color.Clear;

    /// <summary>How much the copy glows, 0 to 1, in addition to the glow of its paint.</summary>
    public float Glow;

    /// <summary>The dark line round people and important things. 1 is the usual width.</summary>
    public float Outline;

    /// <summary>A bright rim round the whole figure, as elites have. The alpha is the width of the rim.</summary>
    public Color Rim = Color.Clear;

    /// <summary>The transparency, 0 to 1. A transparent copy has no outline and no rim.</summary>
    public float SeenThrough;

    public bool CastsShadow = true;
}
