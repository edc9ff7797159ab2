using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;

namespace Engine;

/// <summary>
/// The solid form of an object or, as a trigger, a space that notices other colliders in it. A collider belongs to the nearest <see
/// cref="Engine.Body"/> on its object or above. Without a body it stands still until its object is moved.
/// </summary>
public abstract class Collider : Component
{
    bool isTrigger, isHeard;
    int heardAmong;
    Vector3 seenPosition, seenScale;
    Quaternion seenRotation;

    /// <summary>Nothing bumps into a trigger. When a collider enters it, stays in it or leaves it, the listeners of both are told.</summary>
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

    /// <summary>The body that carries the collider, while both are active.</summary>
    public Body? Body { get; private set; }

    /// <summary>The smallest box along the axes around the collider, where it stands now.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>The collider's own number in this run; pairs are ordered by this number.</summary>
    internal int Number { get; private set; }

    /// <summary>Whether any pair with this collider is ignored; otherwise no pair has to be looked up.</summary>
    internal bool IgnoresSome { get; set; }

    /// <summary>The static rigid body that holds a collider without a body.</summary>
    internal RigidBody? Anchor { get; set; }

    internal abstract IReadOnlyList<RigidBodyShape> Shapes { get; }

    /// <summary>Resizes the shapes to the collider's fields and the scale of its object.</summary>
    internal abstract void Fit();

    /// <summary>Places the shapes within a body that stands at this place.</summary>
    internal abstract void PlaceIn(Vector3 bodyPosition, Quaternion bodyRotation);

    /// <summary>Where the anchor of a collider without a body stands.</summary>
    internal virtual (Vector3 position, Quaternion rotation) AnchorPlace => (Object.Position, Object.Rotation);

    /// <summary>Whether a sphere touches the collider.</summary>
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

    /// <summary>Joins the body above, or stands by itself. Body and collider may wake in any order, so both call this.</summary>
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

    /// <summary>Called when code has changed the collider's measures; updates a collider that is in use.</summary>
    private protected void Refit()
    {
        if (Body == null && Anchor == null) return;
        Fit();
        if (Body != null) Body.Reshape();
        else PhysicsWorld.Current.Follow(this);
    }

    /// <summary>Whether the object was moved, turned or scaled since the last question.</summary>
    internal bool TakeChange()
    {
        var isResized = seenScale != Object.Scale;
        if (!isResized && seenPosition == Object.Position && seenRotation == Object.Rotation) return false;
        Remember();
        if (isResized) Fit();
        return true;
    }

    /// <summary>Whether the collider of a moving body was changed since the last question, relative to the body's object.</summary>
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

    /// <summary>Whether any component listens to what the collider touches.</summary>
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
