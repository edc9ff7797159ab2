namespace Engine;

/// <summary>Clips the children to the element's rect. A turned mask clips to the upright frame around its rect.</summary>
public sealed class Mask : Component
{
    public float Corner;
}
