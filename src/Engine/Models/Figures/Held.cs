using System.Numerics;

namespace Engine;

/// <summary>A thing in a figure's right hand. The grip is at the object's origin, and the barrel points to z.</summary>
public sealed class Held : Component
{
    /// <summary>Where the left hand takes hold.</summary>
    public Vector3 Hold;

    /// <summary>Whether the left hand stays free, as with pistols, clubs and thrown weapons.</summary>
    public bool IsForOneHand;

    /// <summary>Where shots start, or the tip of a weapon that does not shoot.</summary>
    public Vector3 Muzzle;
}
