using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// Moves its object by physics. The colliders of the object and its children give the body its shape.
/// For smooth movement, the object is drawn between its positions in the last two physics steps.
/// </summary>
public sealed partial class Body : Component
{
    const float Moved = 1e-8f, Turned = 1e-9f;

    readonly List<Collider> colliders = [];
    RigidBody? rigid;
    Vector3 centre;                                     // of its mass, in the object's own space

    Vector3 position, lastPosition, shownPosition;
    Quaternion rotation, lastRotation, shownRotation;
    Vector3 velocity, spin;
    Vector3? target;
    Quaternion? targetTurn;

    float mass = 1, drag, angularDrag = 0.05f, friction = 0.5f, bounciness;
    bool isKinematic, isSwept, isContinuous, usesGravity = true, detectsCollisions = true, keepsUpright;

    /// <summary>In kilograms.</summary>
    public float Mass
    {
        get => mass;
        set
        {
            mass = MathF.Max(value, 1e-3f);
            Reshape();
        }
    }

    /// <summary>The share of the body's speed that the air takes in a second.</summary>
    public float Drag { get => drag; set => drag = value; }

    public float AngularDrag { get => angularDrag; set => angularDrag = value; }

    public float Friction { get => friction; set => Set(ref friction, value); }

    /// <summary>The share of its speed that the body keeps when it bounces off.</summary>
    public float Bounciness { get => bounciness; set => Set(ref bounciness, value); }

    public bool UsesGravity { get => usesGravity; set => Set(ref usesGravity, value); }

    /// <summary>If true, physics moves the body but never turns it.</summary>
    public bool KeepsUpright { get => keepsUpright; set => Set(ref keepsUpright, value); }

    /// <summary>If true, a fast body also hits things that it would otherwise pass through between two steps.</summary>
    public bool IsContinuous { get => isContinuous; set => Set(ref isContinuous, value); }

    /// <summary>
    /// Whether the body is a bullet: a sphere that is swept through every step, so that it misses nothing. A bullet pushes nothing. Set this before
    /// the object wakes.
    /// </summary>
    public bool IsSwept { get => isSwept; set => isSwept = value; }

    /// <summary>Whether code, not physics, moves the body. It pushes other bodies and is never pushed.</summary>
    public bool IsKinematic
    {
        get => isKinematic;
        set
        {
            if (isKinematic == value) return;
            isKinematic = value;
            (velocity, spin) = (Vector3.Zero, Vector3.Zero);
            if (!IsActive) return;
            TakePlace();
            (lastPosition, lastRotation) = (position, rotation);
            Simulate();
            Reshape();
            Settle();
        }
    }

    /// <summary>If false, the body touches nothing and enters no trigger. Queries still find the body.</summary>
    public bool DetectsCollisions
    {
        get => detectsCollisions;
        set
        {
            if (detectsCollisions == value) return;
            detectsCollisions = value;
            ForgetContacts();
        }
    }

    public Vector3 Velocity
    {
        get => IsFree ? rigid!.Velocity + JVector.Cross(rigid.AngularVelocity, Vector3.Transform(-centre, rotation)) : velocity;
        set
        {
            velocity = isKinematic ? Vector3.Zero : value;
            if (IsFree) rigid!.Velocity = value + Vector3.Cross(AngularVelocity, Vector3.Transform(centre, rotation));
        }
    }

    /// <summary>In radians a second, about the axes of the world.</summary>
    public Vector3 AngularVelocity
    {
        get => IsFree ? rigid!.AngularVelocity : spin;
        set
        {
            spin = isKinematic ? Vector3.Zero : value;
            if (IsFree) rigid!.AngularVelocity = value;
        }
    }

    /// <summary>The position in the simulation. The drawn object may still be on its way there.</summary>
    public Vector3 Position
    {
        get
        {
            TakePlace();
            return position;
        }
        set
        {
            TakePlace();
            position = lastPosition = value;
            Settle();
        }
    }

    public Quaternion Rotation
    {
        get
        {
            TakePlace();
            return rotation;
        }
        set
        {
            TakePlace();
            rotation = lastRotation = value;
            Settle();
        }
    }

    public IReadOnlyList<Collider> Colliders => colliders;

    /// <summary>A resting body costs nothing until something touches it.</summary>
    public bool IsResting => IsFree && !rigid!.IsActive;

    /// <summary>Moves a kinematic body in the next physics step. Bodies in the way are pushed.</summary>
    public void MoveTo(Vector3 place) => target = place;

    public void TurnTo(Quaternion turn) => targetTurn = turn;

    /// <summary>In newtons. The force acts for one physics step, so call this method in every step.</summary>
    public void AddForce(Vector3 force) => Velocity += force * (Time.FixedDelta / mass);

    /// <summary>In m/s², whatever the body's mass. Acts for one physics step.</summary>
    public void AddAcceleration(Vector3 acceleration) => Velocity += acceleration * Time.FixedDelta;

    /// <summary>Changes the velocity immediately, whatever the body's mass.</summary>
    public void AddVelocity(Vector3 change) => Velocity += change;

    public void Stop() => (Velocity, AngularVelocity) = (Vector3.Zero, Vector3.Zero);

    /// <summary>Whether physics, not code, decides where the body goes.</summary>
    bool IsFree => rigid != null && !isKinematic;

    void Set<T>(ref T field, T value)
    {
        field = value;
        if (rigid != null) Tune();
    }
}
