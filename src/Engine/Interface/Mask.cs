namespace Engine;

/// <summary>Clips the children of this element to its rect. A turned mask clips to the upright frame around its rect.</summary>
public sealed class Mask : Component
{
    /// <summary>Radius of the clip's corners.</summary>
    public float Corner;
}
