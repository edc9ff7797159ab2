namespace Engine;

/// <summary>How one copy of a mesh is painted. A <c>new()</c> look shows the mesh as it was made, with shadow and without outline.</summary>
public struct MeshLook()
{
    /// <summary>Multiplies the mesh's own paint.</summary>
    public Color Tint = Color.White;

    /// <summary>A colour laid over everything, as strong as its alpha: the flash of a hit, frost, a ghost.</summary>
    public Color Flash = Color.Clear;

    /// <summary>How much the copy glows, 0 to 1, in addition to the glow of its paint.</summary>
    public float Glow;

    /// <summary>The dark line round people and things that matter; 1 is the usual width, 0 none.</summary>
    public float Outline;

    /// <summary>A bright rim round the whole figure, as elites have; its alpha is its width, 0 none.</summary>
    public Color Rim = Color.Clear;

    /// <summary>How transparent the copy is, 0 to 1. A transparent copy has no outline and no bright rim.</summary>
    public float SeenThrough;

    public bool CastsShadow = true;
}
