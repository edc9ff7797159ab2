namespace Engine;

/// <summary>Shows what hangs on this element only inside its rect. It stays upright: a turned mask clips to its upright frame.</summary>
public sealed class Mask : Component
{
    /// <summary>Radius of the clip's corners.</summary>
    public float Corner;
}
