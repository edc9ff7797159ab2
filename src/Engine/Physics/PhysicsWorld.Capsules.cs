/*
 * Tests an upright capsule against solid surroundings for a walker. CastCapsule finds the first
 * collider on a straight way, and WayOut adds up the pushes that free the capsule from what it
 * overlaps already. Both store the walker and the layer mask in fields first, because the filter
 * IsSolidForWalker reads them there.
 */
using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

sealed partial class PhysicsWorld
{
    readonly DynamicTree.SweepCastFilterPre isSolidForWalker;
    Collider walker = null!;

    public bool CastCapsule(CapsuleCollider own, Vector3 centre, float inset, Vector3 way, float length, int layers, out CastHit hit)
    {
        hit = default;
        (walker, wantedLayers) = (own, layers);
        // Only the radius shrinks by the inset, so a capsule that just touches a floor or wall
        // starts a little apart from it. Hits that begin overlapped are refused.
        if (length <= 0 || !Simulation.DynamicTree.SweepCastCapsule(own.Shape.Rounding - inset, own.Shape.Half.Y, JQuaternion.Identity, centre,
                way, length, isSolidForWalker, isSweptFromOutside, out var proxy, out _, out var point, out var into, out var distance))
            return false;
        hit = new(Collider.Of(proxy!), point, -into, distance);
        return true;
    }

    /// <summary>The movement that brings the capsule out of all colliders that it overlaps.</summary>
    public Vector3 WayOut(CapsuleCollider own, Vector3 centre, int layers)
    {
        (walker, wantedLayers) = (own, layers);
        var capsule = SupportPrimitives.CreateCapsule(own.Shape.Rounding, own.Shape.Half.Y);
        // Half leaves out the round ends: with rounding 0.5 and Half.Y 0.5, the box reaches 1 up
        // and down but 0.5 sideways.
        var reach = new Vector3(own.Shape.Rounding) + own.Shape.Half;
        boxed.Clear();
        Simulation.DynamicTree.Query(boxed, new JBoundingBox(centre - reach, centre + reach));
        var start = centre;
        foreach (var proxy in boxed)
        {
            if (!IsSolidForWalker(proxy)) continue;
            var shape = (RigidBodyShape)proxy;
            // Each push moves the centre at once, so the next shape is tested from the corrected
            // place and adds only what is still missing.
            if (NarrowPhase.MprEpa(capsule, shape, JQuaternion.Identity, shape.RigidBody.Orientation, centre, shape.RigidBody.Position,
                    out _, out _, out var into, out var depth) && depth > 0)
                centre -= (Vector3)into * depth;
        }
        return centre - start;
    }

    // Dynamic bodies do not count, because the walker pushes them away.
    bool IsSolidForWalker(IDynamicTreeProxy proxy) => Collider.Of(proxy) is { IsTrigger: false, IsDestroyed: false } collider &&
        (wantedLayers >> collider.Object.Layer & 1) != 0 && collider.Body is null or { IsKinematic: true, DetectsCollisions: true } &&
        (collider.Body == null || collider.Body != walker.Body) && !IsIgnored(walker, collider);
}
