using System.Numerics;

namespace Engine;

/// <summary>Tells a listener that its solid collider has begun to touch another one.</summary>
/// <param name="Own">the listener's collider</param>
/// <param name="Normal">points away from the other collider</param>
/// <param name="Velocity">relative to the other collider, before the impact</param>
public readonly record struct Contact(Collider Own, Collider Other, Vector3 Point, Vector3 Normal, Vector3 Velocity)
{
    /// <summary>In m/s.</summary>
    public float Speed => Velocity.Length();
}

/// <summary>
/// A component that is told what the colliders of its object touch. If the object has a body, the colliders of its child objects count too.
/// The calls come after a physics step, so the listener may change velocities.
/// </summary>
public interface ITouchListener
{
    void Touched(in Contact contact) { }

    /// <summary>The listener's collider entered a trigger, or a collider entered the listener's trigger.</summary>
    void Entered(Collider other) { }

    /// <summary>Called in every physics step between <see cref="Entered"/> and <see cref="Left"/>.</summary>
    void Stayed(Collider other) { }

    void Left(Collider other) { }
}
