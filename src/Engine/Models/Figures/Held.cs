using System.Numerics;

namespace Engine;

/// <summary>
/// Something that a figure carries in its right hand: the grip is at the object's origin, the barrel points to z.
/// </summary>
public sealed class Held : Component
{
    /// <summary>Where the left hand takes hold.</summary>
    public Vector3 Hold;

    /// <summary>Whether the left hand stays free, as with pistols, clubs and thrown weapons.</summary>
    public bool IsForOneHand;

    /// <summary>Where shots start; the tip of a weapon that does not shoot.</summary>
    public Vector3 Muzzle;
}
