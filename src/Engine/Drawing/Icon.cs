using System.Numerics;

namespace Engine;

/// <summary>
/// A picture of a model for the interface. The window draws it once, when it is first seen. So keep one icon for each thing and reuse it.
/// </summary>
/// <param name="parts">the model; its size does not matter</param>
/// <param name="turned">the model's rotation; the camera looks along z</param>
/// <param name="fill">the share of the frame that the model fills</param>
public sealed class Icon(IReadOnlyList<IconPart> parts, Quaternion turned, float fill = 0.93f)
{
    public IReadOnlyList<IconPart> Parts => parts;
    public Quaternion Turned => turned;
    public float Fill => fill;

    public Icon(Mesh mesh, Quaternion turned, float fill = 0.93f) : this([new(mesh, Matrix4x4.Identity, Color.White)], turned, fill) { }
}

public readonly record struct IconPart(Mesh Mesh, Matrix4x4 Place, Color Tint);
