using System.Numerics;
using Jitter2.Collision;
using Jitter2.Dynamics;

namespace Engine;

/// <summary>
/// The solid form of an object. It belongs to the nearest <see cref="Engine.Body"/> on the object or a parent.
/// Without a body, physics never moves it.
/// </summary>
public abstract class Collider : Component
{
    Vector3 center;
    bool isTrigger, isHeard;
    int checkedComponents;
    Vector3 seenPosition, seenScale;
    Quaternion seenRotation;

    private protected Collider() => Shape = new(this);

    /// <summary>The collider's centre, relative to its object.</summary>
    public Vector3 Center
    {
        get => center;
        set => Change(ref center, value);
    }

    /// <summary>A trigger is not solid, but reports what enters, stays and leaves.</summary>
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

    /// <summary>The body that the collider belongs to. Null if there is none, or if the body or the collider is inactive.</summary>
    public Body? Body { get; private set; }

    /// <summary>The box around the collider, in world coordinates.</summary>
    public Bounds Bounds
    {
        get
        {
            Fit();
            var box = new Bounds(-Shape.Half, Shape.Half).Transform(Matrix4x4.CreateFromQuaternion(Object.Rotation));
            var reach = box.Highest + new Vector3(Shape.Rounding);
            return new(Middle - reach, Middle + reach);
        }
    }

    /// <summary>The collider's own number. Searches use it to return their results in a fixed order.</summary>
    internal int Number { get; private set; }

    internal bool IgnoresSome { get; set; }

    internal ColliderShape Shape { get; }

    /// <summary>The centre in the world.</summary>
    internal Vector3 Middle => Object.TransformPoint(center);

    /// <summary>The static rigid body that holds the shape while the collider has no <see cref="Body"/>.</summary>
    internal RigidBody? Anchor { get; set; }

    private protected abstract (Vector3 half, float rounding) Measure(Vector3 scale);

    internal void PlaceIn(Vector3 bodyPosition, Quaternion bodyRotation)
    {
        var back = Quaternion.Conjugate(bodyRotation);
        var turn = back * Object.Rotation;
        Shape.Place(Vector3.Transform(Middle - bodyPosition, back), MathF.Abs(turn.W) > 0.9999999f ? Quaternion.Identity : turn);
    }

    internal bool IsWithin(Vector3 point, float radius) => Shape.DistanceTo(point) <= radius;

    internal static Collider Of(IDynamicTreeProxy proxy) => ((ColliderShape)proxy).Collider;

    protected override void Created() => Number = PhysicsWorld.Current.NextNumber();

    protected override void Enabled() => Attach();

    protected override void Disabled() => Detach();

    protected override void Destroyed() => PhysicsWorld.Current.Forget(this);

    protected override void ParentChanged()
    {
        if (Body == null && Anchor == null || Body == FindBody()) return;
        Detach();
        if (IsActive) Attach();
    }

    /// <summary>
    /// Adds the collider to its body, or to the world if it has no active body. Both the collider and the body call this,
    /// because either may wake first.
    /// </summary>
    internal void Attach()
    {
        if (Body != null || Anchor != null) return;
        var world = PhysicsWorld.Current;
        Remember();
        Fit();
        if (FindBody() is { } body)
        {
            Body = body;
            body.Take(this);
        }
        else world.Stand(this);
    }

    Body? FindBody() => GetInParents<Body>() is { IsActive: true } body ? body : null;

    internal void Detach()
    {
        Body?.Release(this);
        Body = null;
        checkedComponents = 0;
        if (Anchor != null) PhysicsWorld.Current.TakeAway(this);
    }

    private protected void Change<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value)) return;
        field = value;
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

    /// <summary>Whether the object was moved, turned or scaled since the last call. Movements of the whole body don't count.</summary>
    internal bool TakeChangeIn(SceneObject bodyObject)
    {
        var isResized = seenScale != Object.Scale;
        if (Object == bodyObject && !isResized) return false;
        var back = Quaternion.Conjugate(bodyObject.Rotation);
        var (position, rotation) = (Vector3.Transform(Object.Position - bodyObject.Position, back), back * Object.Rotation);
        if (!isResized && Vector3.DistanceSquared(position, seenPosition) < 1e-6f && (rotation - seenRotation).LengthSquared() < 1e-6f) return false;
        seenPosition = position;
        seenRotation = rotation;
        seenScale = Object.Scale;
        if (isResized) Fit();
        return true;
    }

    internal bool IsHeard
    {
        get
        {
            var components = Object.Components.Count + (Body?.Object.Components.Count ?? 0);
            if (components == checkedComponents) return isHeard;
            checkedComponents = components;
            return isHeard = Object.Get<ITouchListener>() != null || Body?.Get<ITouchListener>() != null;
        }
    }

    void Fit()
    {
        var (half, rounding) = Measure(Vector3.Abs(Object.Scale));
        Shape.Resize(half, rounding);
    }

    void Remember() => (seenPosition, seenRotation, seenScale) = (Object.Position, Object.Rotation, Object.Scale);
}
