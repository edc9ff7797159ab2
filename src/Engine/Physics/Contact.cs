using System.Numerics;

namespace Engine;

/// <summary>Two solid colliders that have just met, seen by one of them.</summary>
/// <param name="Own">The collider of the listener.</param>
/// <param name="Normal">Points away from the other collider.</param>
/// <param name="Velocity">The own collider's velocity relative to the other one, before they met.</param>
public readonly record struct Contact(Collider Own, Collider Other, Vector3 Point, Vector3 Normal, Vector3 Velocity)
{
    /// <summary>The speed of the impact, in m/s.</summary>
    public float Speed => Velocity.Length();
}

/// <summary>
/// A component that is told what the colliders of its object touch and, if its object has a body, all colliders of that body. This happens after a
/// physics step, when all bodies stand at their new places, so the listener may change their velocities. Implement only the methods that are needed.
/// </summary>
public interface ITouchListener
{
    /// <summary>A solid collider met another one.</summary>
    void Touched(in Contact contact) { }

    /// <summary>A collider entered a trigger; the listener's own collider may be either of them.</summary>
    void Entered(Collider other) { }

    /// <summary>The collider is still in the trigger; called every physics step.</summary>
    void Stayed(Collider other) { }

    void Left(Collider other) { }
}
