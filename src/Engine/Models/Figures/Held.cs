using System.Numerics;

namespace Engine;

/// <summary>A thing in a figure's right hand. Its grip is at the origin, and its barrel points to z.</summary>
public sealed class Held : Component
{
    /// <summary>Where the left hand takes hold.</summary>
    public Vector3 Hold;

    public bool IsForOneHand;

    /// <summary>Where the shots leave the weapon. For a weapon that does not shoot, this is its tip.</summary>
    public Vector3 Muzzle;
}
