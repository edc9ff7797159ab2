/*
 * Ties the body to a rigid body of the Jitter2 simulation and keeps three poses in order: the true
 * one, the one before the last step, and the one shown on the object. Colliders enter through Take
 * and leave through Release, and Reshape then works out the mass data again. BeginStep must run
 * before the simulation's step, because EndStep measures movement from the pose it saved. Between
 * steps, ShowBetween blends the two poses. TakePlace works the other way and brings in moves that
 * other code made on the object.
 */
using System.Numerics;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Engine;

public sealed partial class Body
{
    /// <summary>
    /// Join can be reached from Take before Enabled runs, so this keeps the body from being added
    /// to the world twice. Disabled clears it.
    /// </summary>
    bool isJoined;

    /// <summary>Bodies connected by joints have the same number here, and do not collide with each other. Without joints it is 0.</summary>
    internal int Chain { get; set; }

    internal RigidBody? Rigid => rigid;

    internal Vector3 CentreOfMass => centre;

    /// <summary>Tells the body's joints that they must be made again.</summary>
    internal event Action? SimulationChanged;

    /// <summary>Cancels the last <see cref="MoveTo"/> and returns its target.</summary>
    internal Vector3? TakeTarget()
    {
        // Only the target place is cancelled. A turn requested with TurnTo stays.
        var place = target;
        target = null;
        return place;
    }

    bool HasTarget => target != null || targetTurn != null;

    protected override void Enabled()
    {
        Join();
        var world = PhysicsWorld.Current;
        foreach (var collider in world.CollidersBelow(Object))
        {
            // Passes over colliders this body already has, inactive ones, and those that belong to
            // another body further down the tree.
            if (collider.Body == this || !collider.IsActive || collider.GetInParents<Body>() != this) continue;
            collider.Detach();
            collider.Attach();
        }
    }

    protected override void Disabled()
    {
        PhysicsWorld.Current.Remove(this);
        isJoined = false;
        // Each Detach must take the collider out of the list, or this loop would not end.
        // Colliders that are still active attach again without this body.
        while (colliders.Count > 0)
        {
            var collider = colliders[^1];
            collider.Detach();
            if (collider.IsActive) collider.Attach();
        }
        DropRigid();
        velocity = Vector3.Zero;
        spin = Vector3.Zero;
        target = null;
        targetTurn = null;
        entered.Clear();
    }

    internal void Take(Collider collider)
    {
        // The pose must be read from the object before the collider is placed by it.
        Join();
        colliders.Add(collider);
        if (isSwept) return;
        // Runs after the collider is in the list, because a kinematic body without colliders gets
        // no rigid body. Preserve leaves the mass alone, since Reshape sets it afterwards.
        Simulate();
        rigid!.AddShape(collider.Shape, MassInertiaUpdateMode.Preserve);
        Reshape();
    }

    internal void Release(Collider collider)
    {
        if (!colliders.Remove(collider) || rigid == null) return;
        rigid.RemoveShape(collider.Shape, MassInertiaUpdateMode.Preserve);
        if (colliders.Count > 0) Reshape();
        else if (isKinematic) DropRigid();
    }

    /// <summary>Computes the centre of mass and the inertia.</summary>
    internal void Reshape()
    {
        // The first pass finds the centre of mass, and the second sums the inertia around it. For
        // example, shares of 1 and 3 at x = 0 and x = 4 give a weight of 4 and a centre at x = 3.
        // Triggers are placed too, but weigh nothing.
        if (rigid == null) return;
        var weight = 0f;
        var middle = JVector.Zero;
        foreach (var collider in colliders)
        {
            collider.PlaceIn(position, rotation);
            if (collider.IsTrigger) continue;
            collider.Shape.CalculateMassInertia(out _, out var place, out var share);
            weight += share;
            middle += place * share;
        }
        centre = weight > 0 && !isKinematic ? middle * (1 / weight) : Vector3.Zero;
        var inertia = JSymmetricMatrix.Zero;
        foreach (var collider in colliders)
        {
            // The rigid body's origin is the centre of mass, so the shapes must be placed relative
            // to it, not to the object.
            if (centre != Vector3.Zero) collider.PlaceIn(position + Vector3.Transform(centre, rotation), rotation);
            if (collider.IsTrigger) continue;
            collider.Shape.CalculateMassInertia(out var own, out var place, out var share);
            // The parallel axis theorem. In the example above the distances are 3 and 1, which
            // adds 1 * 9 + 3 * 1 = 12 across the x axis.
            inertia += own + share * (place.LengthSquared() * JSymmetricMatrix.Identity - JSymmetricMatrix.Outer(place));
        }
        // The shapes' shares serve only as proportions. Scaling by mass / weight makes the inertia
        // fit the body's own mass.
        if (weight > 0) rigid.SetMassInertia(inertia * (mass / weight), mass);
        else rigid.SetMassInertia(JSymmetricMatrix.Identity * (mass * 0.01f), mass);
        Settle();
        SimulationChanged?.Invoke();
    }

    void Join()
    {
        if (isJoined) return;
        isJoined = true;
        PhysicsWorld.Current.Add(this);
        (position, rotation) = (Object.Position, Object.Rotation);
        // With all poses equal, nothing is blended from an old place in the first frames.
        lastPosition = position;
        lastRotation = rotation;
        shownPosition = position;
        shownRotation = rotation;
        Simulate();
    }

    /// <summary>Creates or updates <see cref="rigid"/>, if the body needs it.</summary>
    void Simulate()
    {
        if (isSwept || isKinematic && colliders.Count == 0) return;
        var motion = isKinematic ? MotionType.Kinematic : MotionType.Dynamic;
        // A new rigid body, or one whose motion type changes, doesn't have the velocities that
        // were set earlier. They are handed over at the end, when the motion type is right.
        var isNew = rigid == null;
        if (rigid == null)
        {
            rigid = PhysicsWorld.Current.Simulation.CreateRigidBody();
            rigid.Tag = this;
            (rigid.Position, rigid.Orientation) = (position, rotation);
        }
        isNew |= rigid.MotionType != motion;
        rigid.MotionType = motion;
        Tune();
        if (isNew) (Velocity, AngularVelocity) = (velocity, spin);
    }

    void Tune()
    {
        rigid!.Friction = friction;
        rigid.Restitution = bounciness;
        rigid.AffectedByGravity = usesGravity;
        rigid.EnableCcd = isContinuous && !isKinematic;
        rigid.AllowedMotion = keepsUpright ? MotionAxes.Linear : MotionAxes.All;
        // Jitter's own damping is off, because BeginStep applies angularDrag.
        rigid.Damping = (0, 0);
    }

    internal void ForgetContacts()
    {
        rigid?.ClearContactCache();
        // A sleeping body would otherwise go on resting on contacts that no longer count.
        rigid?.SetActivationState(true);
    }

    void DropRigid()
    {
        if (rigid == null) return;
        var gone = rigid;
        // Cleared before the event, so that listeners find no rigid body, while the old one is
        // still in the simulation until they have finished.
        rigid = null;
        SimulationChanged?.Invoke();
        PhysicsWorld.Current.Simulation.Remove(gone);
    }

    /// <summary>If other code has moved the object, moves the body to the same place.</summary>
    internal void TakePlace()
    {
        if (!IsActive) return;
        // Compared with the shown pose, not the true one, because a blended pose on the object
        // must not count as a move. Moved is a squared distance, so 1e-8 means 0.1 mm.
        var isElsewhere = Vector3.DistanceSquared(Object.Position, shownPosition) > Moved;
        var isTurned = (Object.Rotation - shownRotation).LengthSquared() > Turned;
        if (!isElsewhere && !isTurned) return;
        // The last position changes too, so that the jump is not drawn as a glide.
        if (isElsewhere) position = lastPosition = shownPosition = Object.Position;
        if (isTurned) rotation = lastRotation = shownRotation = Object.Rotation;
        MoveRigid();
    }

    void Settle()
    {
        if (!IsActive) return;
        MoveRigid();
        Show(position, rotation);
    }

    void MoveRigid()
    {
        if (rigid == null) return;
        rigid.Data.Orientation = rotation;
        rigid.Position = position + Vector3.Transform(centre, rotation);        // last, because this setter updates the collision tree
    }

    internal void ShowTruth() => Show(position, rotation);

    internal void ShowBetween(float share)
    {
        // Without movement in the last step there is nothing to blend. Otherwise a share of 0.25
        // between x = 1 and x = 2 shows 1.25.
        if (lastPosition == position && lastRotation == rotation) return;
        Show(Vector3.Lerp(lastPosition, position, share), Quaternion.Slerp(lastRotation, rotation, share));
    }

    void Show(Vector3 place, Quaternion turn)
    {
        if (shownPosition == place && shownRotation == turn) return;
        Object.Position = place;
        // The pose written here is remembered, so that TakePlace can tell it from a move by other
        // code.
        Object.Rotation = turn;
        (shownPosition, shownRotation) = (place, turn);
    }

    internal void BeginStep(float seconds)
    {
        (lastPosition, lastRotation) = (position, rotation);
        foreach (var collider in colliders)
            if (collider.TakeChangeIn(Object) && rigid != null) PlaceAgain(collider);
        if (isKinematic)
        {
            if (rigid == null) return;
            // The velocity that reaches the target in exactly one step, so that things in the way
            // are pushed: 0.1 m in 0.02 s gives 5 m/s.
            rigid.Velocity = target is { } place ? (place - position) / seconds : Vector3.Zero;
            rigid.AngularVelocity = targetTurn is { } turn ? SpinTo(turn, seconds) : Vector3.Zero;
        }
        else if (rigid is { IsActive: true })
        {
            // Setting rigid.AngularVelocity would keep the body awake.
            rigid.Data.AngularVelocity *= 1 / (1 + angularDrag * seconds);
        }
    }

    internal void EndStep(float seconds)
    {
        if (isKinematic)
        {
            velocity = Vector3.Zero;
            if (!HasTarget) return;
            // Takes the target itself, not the simulated pose, so that no error builds up. The
            // targets are then cleared, so each request lasts one step.
            position = target ?? position;
            rotation = targetTurn ?? rotation;
            velocity = (position - lastPosition) / seconds;
            (target, targetTurn) = (null, null);
            if (rigid != null) (rigid.Data.Position, rigid.Data.Orientation) = (position, rotation);
        }
        else if (rigid is { IsActive: true })
        {
            // The rotation must be read first, because it turns the centre's offset in the next
            // line.
            rotation = rigid.Orientation;
            position = rigid.Position - (JVector)Vector3.Transform(centre, rotation);
        }
        else return;
        ShowTruth();
    }

    void PlaceAgain(Collider collider)
    {
        collider.PlaceIn(position + Vector3.Transform(centre, rotation), rotation);
        // The shape moved without its rigid body, so the collision tree must be told. Mass and
        // inertia stay as they were.
        PhysicsWorld.Current.Simulation.DynamicTree.Update(collider.Shape);
    }

    Vector3 SpinTo(Quaternion turn, float seconds)
    {
        // The turn from the present rotation to the wanted one. Its negative is the same turn, and
        // W >= 0 picks the shorter way round.
        var way = turn * Quaternion.Conjugate(rotation);
        if (way.W < 0) way = -way;
        var axis = new Vector3(way.X, way.Y, way.Z);
        var sine = axis.Length();
        // The sine and W belong to half the angle. For 90 degrees both are 0.707, which gives
        // 1.571 radians, or 78.5 a second over a step of 0.02 s. A tiny sine would make the
        // division useless.
        return sine < 1e-6f ? Vector3.Zero : axis * (2 * MathF.Atan2(sine, way.W) / (sine * seconds));
    }
}
