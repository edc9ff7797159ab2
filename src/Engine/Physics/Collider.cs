using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;

namespace Engine;

/// <summary>
/// The solid form of an object. A trigger is not solid, but notices the colliders that enter it. A collider belongs to the nearest
/// <see cref="Engine.Body"/> on its object or a parent. Without a body, physics does not move the collider.
/// </summary>
public abstract class Collider : Component
{
    bool isTrigger, isHeard;
    int heardAmong;
    Vector3 seenPosition, seenScale;
    Quaternion seenRotation;

    /// <summary>
    /// Nothing bumps into a trigger. The listeners of both colliders are told when a collider enters the trigger, stays in it or leaves it.
    /// </summary>
    public bool IsTrigger
    {
        get => isTrigger;
        set
        {
            if (isTrigger == value) return;
            isTrigger = value;
            Body?.Reshape();
        }
    }

    /// <summary>Null unless both the collider and the body are active.</summary>
    public Body? Body { get; private set; }

    /// <summary>In world coordinates.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Identifies the collider. Searches use the number to return colliders in a fixed order.</summary>
    internal int Number { get; private set; }

    internal bool IgnoresSome { get; set; }

    /// <summary>The static rigid body for the shapes of a collider without a <see cref="Body"/>.</summary>
    internal RigidBody? Anchor { get; set; }

    internal abstract IReadOnlyList<RigidBodyShape> Shapes { get; }

    /// <summary>Updates the shapes after a change of the collider's fields or of the object's scale.</summary>
    internal abstract void Fit();

    internal abstract void PlaceIn(Vector3 bodyPosition, Quaternion bodyRotation);

    internal virtual (Vector3 position, Quaternion rotation) AnchorPlace => (Object.Position, Object.Rotation);

    internal abstract bool IsWithin(Vector3 point, float radius);

    internal static Collider Of(IDynamicTreeProxy proxy) =>
        proxy is ColliderShape shape ? shape.Collider : ((MeshShape)proxy).Collider;

    protected override void Enabled() => Attach();

    protected override void Disabled() => Detach();

    protected override void Destroyed() => PhysicsWorld.Current.Forget(this);

    protected override void ParentChanged()
    {
        if (Body == null && Anchor == null) return;
        Detach();
        if (IsActive) Attach();
    }

    /// <summary>
    /// Joins the nearest body, or becomes static if there is none. Body and collider may wake in any order, so both call this method.
    /// </summary>
    internal void Attach()
    {
        if (Body != null || Anchor != null) return;
        var world = PhysicsWorld.Current;
        if (Number == 0) Number = world.NextNumber();
        Remember();
        Fit();
        if (GetInParents<Body>() is { IsActive: true } body)
        {
            Body = body;
            body.Take(this);
        }
        else world.Stand(this);
    }

    internal void Detach()
    {
        Body?.Release(this);
        Body = null;
        heardAmong = 0;
        if (Anchor != null) PhysicsWorld.Current.TakeAway(this);
    }

    /// <summary>Called when a property of the collider's shape has changed.</summary>
    private protected void Refit()
    {
        if (Body == null && Anchor == null) return;
        Fit();
        if (Body != null) Body.Reshape();
        else PhysicsWorld.Current.Follow(this);
    }

    /// <summary>Whether the object was moved, turned or scaled since the last call.</summary>
    internal bool TakeChange()
    {
        var isResized = seenScale != Object.Scale;
        if (!isResized && seenPosition == Object.Position && seenRotation == Object.Rotation) return false;
        Remember();
        if (isResized) Fit();
        return true;
    }

    /// <summary>Like <see cref="TakeChange"/>, but ignores the movements of the collider's body.</summary>
    internal bool TakeChangeIn(SceneObject owner)
    {
        var isResized = seenScale != Object.Scale;
        if (Object == owner && !isResized) return false;
        var back = Quaternion.Conjugate(owner.Rotation);
        var (position, rotation) = (Vector3.Transform(Object.Position - owner.Position, back), back * Object.Rotation);
        if (!isResized && Vector3.DistanceSquared(position, seenPosition) < 1e-6f && (rotation - seenRotation).LengthSquared() < 1e-6f) return false;
        seenPosition = position;
        seenRotation = rotation;
        seenScale = Object.Scale;
        if (isResized) Fit();
        return true;
    }

    /// <summary>Whether any component listens to the collider's touches.</summary>
    internal bool IsHeard
    {
        get
        {
            var components = Object.Components.Count + (Body?.Object.Components.Count ?? 0);
            if (components == heardAmong) return isHeard;
            heardAmong = components;
            return isHeard = Object.Get<ITouchListener>() != null || Body?.Get<ITouchListener>() != null;
        }
    }

    void Remember() => (seenPosition, seenRotation, seenScale) = (Object.Position, Object.Rotation, Object.Scale);
}
