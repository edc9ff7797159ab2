using System.Numerics;

namespace Engine;

/// <summary>Two solid colliders that have just met, seen by one of them.</summary>
/// <param name="Own">The collider of the listener.</param>
/// <param name="Normal">Away from the other one.</param>
/// <param name="Velocity">Of the own side against the other, before they met.</param>
public readonly record struct Contact(Collider Own, Collider Other, Vector3 Point, Vector3 Normal, Vector3 Velocity)
{
    /// <summary>How hard it was, in m/s.</summary>
    public float Speed => Velocity.Length();
}

/// <summary>
/// A component that hears what the colliders of its object meet, and those of the body on its object. It is told after a physics step, when
/// all bodies stand at their new places; a velocity that it changes stays so. Implement only what is needed.
/// </summary>
public interface ITouchListener
{
    /// <summary>A solid collider met another one.</summary>
    void Touched(in Contact contact) { }

    /// <summary>A collider came into a trigger: either of them may be the own one.</summary>
    void Entered(Collider other) { }

    /// <summary>Still there; every physics step.</summary>
    void Stayed(Collider other) { }

    void Left(Collider other) { }
}
