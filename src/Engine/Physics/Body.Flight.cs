using System.Numerics;

namespace Engine;

// The flight of a bullet.
public sealed partial class Body
{
    /// <summary>How far a bullet is moved away from a wall after a hit, in metres.</summary>
    const float GapToWall = 0.002f;
    const int MostContactsAStep = 8;

    readonly List<Collider> entered = [];

    /// <summary>Moves the bullet for one physics step. Listeners are called at each contact, and may change the bullet's velocity.</summary>
    internal void Fly(PhysicsWorld world, float seconds)
    {
        if (isKinematic || colliders.Count == 0) return;
        if (usesGravity) velocity += world.Gravity * seconds;
        var own = colliders[0];
        var radius = SweptRadius;
        LeaveTriggers(world, own, radius);
        for (var contacts = 0; detectsCollisions && velocity != Vector3.Zero; contacts++)
        {
            if (!world.SweepBullet(own, entered, position, radius, velocity, seconds, out var other, out var point, out var normal, out var time))
                break;
            if (contacts == MostContactsAStep) return;  // the bullet is caught in a corner, and waits there for the next step
            position += velocity * time;
            seconds -= time;
            if (other.IsTrigger || own.IsTrigger)
            {
                entered.Add(other);
                ShowTruth();
                world.TellEntered(own, other);
            }
            else if (Vector3.Dot(normal, velocity) > 0) position += normal * GapToWall;     // the bullet already moves away from the wall
            else
            {
                var before = velocity;
                if (normal == Vector3.Zero) normal = -Vector3.Normalize(velocity);      // the bullet is inside the wall
                else position += normal * GapToWall;
                Rebound(normal);
                ShowTruth();
                world.TellTouched(new(own, other, point, normal, before - (other.Body?.Velocity ?? Vector3.Zero)));
            }
            if (!IsActive || isKinematic) return;
        }
        position += velocity * seconds;
        ShowTruth();
    }

    internal float SweptRadius => colliders.Count > 0 && colliders[0].Shape is var shape
        ? shape.Rounding + MathF.Min(shape.Half.X, MathF.Min(shape.Half.Y, shape.Half.Z)) : 0.05f;

    void Rebound(Vector3 normal)
    {
        var into = Vector3.Dot(velocity, normal);
        if (into >= 0) return;
        var along = velocity - normal * into;
        velocity = along * (1 - friction * 0.5f) - normal * (into * bounciness);
    }

    void LeaveTriggers(PhysicsWorld world, Collider own, float radius)
    {
        for (var i = entered.Count - 1; i >= 0 && i < entered.Count; i--)
        {
            var other = entered[i];
            if (other.IsActive && other.IsWithin(position, radius + GapToWall)) continue;
            entered.RemoveAt(i);
            if (other.Exists()) world.TellLeft(own, other);
        }
    }
}
