using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// Lets physics move an object. The colliders on the object and its children are the body's shape.
/// For smooth movement, the object is drawn a moment behind <see cref="Position"/>.
/// </summary>
public sealed partial class Body : Component
{
    const float Moved = 1e-8f, Turned = 1e-9f;

    readonly List<Collider> colliders = [];
    RigidBody? rigid;
    Vector3 centre;                                     // of mass, relative to the object

    Vector3 position, lastPosition, shownPosition;
    Quaternion rotation, lastRotation, shownRotation;
    Vector3 velocity, spin;
    Vector3? target;
    Quaternion? targetTurn;

    float mass = 1, angularDrag = 0.05f, friction = 0.5f, bounciness;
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

    /// <summary>Slows the body's turning. At 1, the body loses about two thirds of its spin in a second.</summary>
    public float AngularDrag { get => angularDrag; set => angularDrag = value; }

    public float Friction { get => friction; set => Set(ref friction, value); }

    /// <summary>The share of speed that is left after a bounce.</summary>
    public float Bounciness { get => bounciness; set => Set(ref bounciness, value); }

    public bool UsesGravity { get => usesGravity; set => Set(ref usesGravity, value); }

    /// <summary>If true, physics moves the body, but never turns it.</summary>
    public bool KeepsUpright { get => keepsUpright; set => Set(ref keepsUpright, value); }

    /// <summary>Keeps a fast body from passing through thin things.</summary>
    public bool IsContinuous { get => isContinuous; set => Set(ref isContinuous, value); }

    /// <summary>Makes the body a bullet: a sphere that hits everything in its path, but pushes nothing. Set this before the object wakes.</summary>
    public bool IsSwept { get => isSwept; set => isSwept = value; }

    /// <summary>Whether code, not physics, moves the body. Such a body pushes others, but is never pushed.</summary>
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

    /// <summary>Whether the body touches other things. If not, it passes through everything, but ray casts and other queries still find it.</summary>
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
        get => IsMovedByPhysics ? rigid!.Velocity + JVector.Cross(rigid.AngularVelocity, Vector3.Transform(-centre, rotation)) : velocity;
        set
        {
            velocity = isKinematic ? Vector3.Zero : value;
            if (IsMovedByPhysics) rigid!.Velocity = value + Vector3.Cross(AngularVelocity, Vector3.Transform(centre, rotation));
        }
    }

    /// <summary>In radians a second.</summary>
    public Vector3 AngularVelocity
    {
        get => IsMovedByPhysics ? rigid!.AngularVelocity : spin;
        set
        {
            spin = isKinematic ? Vector3.Zero : value;
            if (IsMovedByPhysics) rigid!.AngularVelocity = value;
        }
    }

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

    public bool IsResting => IsMovedByPhysics && !rigid!.IsActive;

    /// <summary>Moves a kinematic body in the next physics step.</summary>
    public void MoveTo(Vector3 place) => target = place;

    public void TurnTo(Quaternion turn) => targetTurn = turn;

    /// <summary>Pushes the body for one physics step, with a force in newtons.</summary>
    public void AddForce(Vector3 force) => Velocity += force * (Time.FixedDelta / mass);

    /// <summary>Accelerates the body for one physics step. The acceleration is in m/s².</summary>
    public void AddAcceleration(Vector3 acceleration) => Velocity += acceleration * Time.FixedDelta;

    public void AddVelocity(Vector3 change) => Velocity += change;

    public void Stop() => (Velocity, AngularVelocity) = (Vector3.Zero, Vector3.Zero);

    bool IsMovedByPhysics => rigid != null && !isKinematic;

    void Set<T>(ref T field, T value)
    {
        field = value;
        if (rigid != null) Tune();
    }
}
