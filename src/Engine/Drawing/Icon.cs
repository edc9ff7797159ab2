using System.Numerics;

namespace Engine;

/// <summary>A picture of a model for the interface. Keep and reuse it, because each new icon must be drawn.</summary>
/// <param name="rotation">turns the model in front of the camera, which looks along +z</param>
/// <param name="fill">how much of the picture the model fills</param>
public sealed class Icon(IReadOnlyList<IconPart> parts, Quaternion rotation, float fill = 0.93f)
{
    public IReadOnlyList<IconPart> Parts => parts;
    public Quaternion Turned => rotation;
    public float Fill => fill;

    public Icon(Mesh mesh, Quaternion rotation, float fill = 0.93f) : this([new(mesh, Matrix4x4.Identity, Color.White)], rotation, fill) { }
}

public readonly record struct IconPart(Mesh Mesh, Matrix4x4 Place, Color Tint);
