namespace Engine;

/// <summary>Clips the children of this element to its rect. It stays upright: a turned mask clips to its upright frame.</summary>
public sealed class Mask : Component
{
    /// <summary>Radius of the clip's corners.</summary>
    public float Corner;
}
