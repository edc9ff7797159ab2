namespace Engine;

/// <summary>Clips the children to the element's rect. If the rect is rotated, clips to the smallest unrotated box around it.</summary>
public sealed class Mask : Component
{
    public float Corner;
}
