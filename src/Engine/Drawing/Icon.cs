using System.Numerics;

namespace Engine;

/// <summary>A picture in the interface that shows a model. Keep and reuse icons, because each new one must be drawn.</summary>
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
