using System.Numerics;

namespace Engine;

/// <summary>Tells a listener that two solid colliders have begun to touch.</summary>
/// <param name="Own">the listener's collider</param>
/// <param name="Normal">points away from the other collider</param>
/// <param name="Velocity">relative to the other collider, before the impact</param>
public readonly record struct Contact(Collider Own, Collider Other, Vector3 Point, Vector3 Normal, Vector3 Velocity)
{
    public float Speed => Velocity.Length();
}

/// <summary>
/// A component that is told when something touches its object.
/// If the object has a <see cref="Body"/>, the component is also told what touches the body's colliders on child objects.
/// </summary>
public interface ITouchListener
{
    void Touched(in Contact contact) { }

    /// <summary>Called when a touch begins and at least one of the two colliders is a trigger.</summary>
    void Entered(Collider other) { }

    /// <summary>Called in every physics step between <see cref="Entered"/> and <see cref="Left"/>.</summary>
    void Stayed(Collider other) { }

    void Left(Collider other) { }
}
