/*
 * Answers rays, sphere sweeps, overlaps and bullet flights from the collision tree. A cast first
 * calls Begin, which stores its arguments in fields, and the filter delegates read them while the
 * tree is searched. Casts for one hit take the nearest from the tree, while casts into a span
 * gather hits in a shared list that Sort orders and copies. Because fields and lists are shared,
 * one query must end before the next one starts.
 */
using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine;

sealed partial class PhysicsWorld
{
    // These delegates are created only once, so that queries allocate no memory.
    readonly DynamicTree.RayCastFilterPre isWantedByRay;
    readonly DynamicTree.SweepCastFilterPre isWantedBySweep, isNewToBullet;
    readonly DynamicTree.RayCastFilterPost takeRayHit, isOutside;
    readonly DynamicTree.SweepCastFilterPost takeSweepHit, isSweptFromOutside;

    readonly List<IDynamicTreeProxy> boxed = [];
    readonly List<CastHit> hits = [];
    int wantedLayers;
    bool wantsTriggers;
    /// <summary>
    /// castWay has length 1, so the tree's lambda along it is a distance in world units.
    /// </summary>
    Vector3 castFrom, castWay;
    Collider bullet = null!;
    JBoundingBox flight;
    /// <summary>
    /// This is the caller's own list and not a copy. It is read while the bullet's sweep runs.
    /// </summary>
    List<Collider> entered = null!;

    /// <summary>Clears the results of the last queries, because they would keep a finished scene in memory.</summary>
    void ForgetQueries()
    {
        boxed.Clear();
        hits.Clear();
        below.Clear();
        bullet = null!;
        entered = null!;
        walker = null!;
    }

    public bool CastRay(Vector3 from, Vector3 way, float length, out CastHit hit, int layers, bool triggers)
    {
        hit = default;
        // Begin must come first because it computes castWay. If it returns false, the tree is not
        // searched.
        if (!Begin(from, way, length, layers, triggers) ||
            !Simulation.DynamicTree.RayCast(from, castWay, length, isWantedByRay, isOutside, out var proxy, out var normal, out var distance))
            return false;
        hit = new(Collider.Of(proxy!), from + castWay * distance, normal, distance);
        return true;
    }

    public int CastRay(Vector3 from, Vector3 way, float length, Span<CastHit> found, int layers, bool triggers)
    {
        if (!Begin(from, way, length, layers, triggers)) return 0;
        // TakeRayHit refuses each hit after noting it, so the ray's own results stay unused and
        // the list "hits" has the answer.
        Simulation.DynamicTree.RayCast(from, castWay, length, isWantedByRay, takeRayHit, out _, out _, out _);
        return Sort(found);
    }

    public bool CastSphere(Vector3 from, float radius, Vector3 way, float length, out CastHit hit, int layers, bool triggers)
    {
        hit = default;
        if (!Begin(from, way, length, layers, triggers) ||
            !Simulation.DynamicTree.SweepCastSphere(radius, from, castWay, length, isWantedBySweep, isSweptFromOutside,
                out var proxy, out _, out var point, out var into, out var distance)) return false;
        // The tree's normal leads from the sphere into the collider. It is reversed so that it
        // faces the sphere.
        hit = new(Collider.Of(proxy!), point, -into, distance);
        return true;
    }

    public int CastSphere(Vector3 from, float radius, Vector3 way, float length, Span<CastHit> found, int layers, bool triggers)
    {
        if (!Begin(from, way, length, layers, triggers)) return 0;
        Simulation.DynamicTree.SweepCastSphere(radius, from, castWay, length, isWantedBySweep, takeSweepHit, out _, out _, out _, out _, out _);
        return Sort(found);
    }

    public void Overlap(Vector3 centre, float radius, List<Collider> found, int layers, bool triggers)
    {
        found.Clear();
        boxed.Clear();
        (wantedLayers, wantsTriggers) = (layers, triggers);
        // The tree compares only bounding boxes, so IsWithin must still measure the real distance.
        // A collider with several shapes can come up more than once, hence the search in "found".
        Simulation.DynamicTree.Query(boxed, new JBoundingBox(centre - new Vector3(radius), centre + new Vector3(radius)));
        foreach (var proxy in boxed)
            if (IsWanted(proxy) && Collider.Of(proxy) is var collider && !found.Contains(collider) && collider.IsWithin(centre, radius))
                found.Add(collider);
        // The tree's order depends on how it was built. Sorting by number gives the same list for
        // the same inputs.
        found.Sort(static (one, other) => one.Number.CompareTo(other.Number));
    }

    /// <summary>Finds the next collider on a bullet's way. If the bullet starts inside that collider, the normal is zero.</summary>
    public bool SweepBullet(Collider own, List<Collider> inside, Vector3 from, float radius, Vector3 velocity, float seconds,
        out Collider other, out Vector3 point, out Vector3 normal, out float time)
    {
        (bullet, entered) = (own, inside);
        var (to, reach) = (from + velocity * seconds, new Vector3(radius));
        flight = new(Vector3.Min(from, to) - reach, Vector3.Max(from, to) + reach);
        // The way is a velocity and the length a time, so the result is in seconds: at speed 100,
        // a hit after 2 units gives 0.02. There is no filter for the hits, so a collider around
        // the start counts too.
        var isHit = Simulation.DynamicTree.SweepCastSphere(radius, from, velocity, seconds, isNewToBullet, null,
            out var proxy, out _, out var at, out var into, out time);
        (other, point, normal) = isHit ? (Collider.Of(proxy!), at, -into) : default;
        // The sweep gives no normal if the sphere touches at the start. TouchedSide tells touching
        // from overlapping: with radius 0.1, a centre 0.0995 from the surface gets a normal, but
        // one at 0.05 keeps zero.
        if (isHit && into == JVector.Zero && !other.IsTrigger) normal = TouchedSide((RigidBodyShape)proxy!, from, radius);
        return isHit;
    }

    /// <summary>The shape's normal where the sphere touches it, or zero if the two overlap.</summary>
    static Vector3 TouchedSide(RigidBodyShape shape, Vector3 centre, float radius) =>
        shape.Distance(SupportPrimitives.CreatePoint(), JQuaternion.Identity, centre, out var point, out var nearest, out _, out var distance) &&
        distance > radius - 0.001f ? Vector3.Normalize(point - nearest) : Vector3.Zero;

    /// <summary>
    /// Stores the query for the filters and empties the list of hits. It returns false if the way
    /// is too short to have a direction or the length is not positive; castWay then still belongs
    /// to an earlier query and must not be used.
    /// </summary>
    bool Begin(Vector3 from, Vector3 way, float length, int layers, bool triggers)
    {
        wantedLayers = layers;
        wantsTriggers = triggers;
        castFrom = from;
        hits.Clear();
        var size = way.Length();
        if (size < 1e-9f || length <= 0) return false;
        castWay = way / size;
        return true;
    }

    /// <summary>
    /// The mask has one bit for each layer. Mask 5 wants layers 0 and 2: shifted right by 2 its
    /// last bit is 1, shifted by 1 it is 0.
    /// </summary>
    bool IsWanted(IDynamicTreeProxy proxy) => Collider.Of(proxy) is { IsDestroyed: false } collider &&
        (wantedLayers >> collider.Object.Layer & 1) != 0 && (wantsTriggers || !collider.IsTrigger);

    /// <summary>
    /// The cheap box test comes first. Colliders in "entered" are passed over, so that a bullet
    /// inside one can find the next.
    /// </summary>
    bool IsNewToBullet(IDynamicTreeProxy proxy) => !JBoundingBox.Disjoint(proxy.WorldBoundingBox, flight) &&
        Collider.Of(proxy) is { IsDestroyed: false } collider && CanMeet(bullet, collider) && !entered.Contains(collider);

    /// <summary>
    /// A zero normal means that the ray began inside the shape. Refusing the hit lets the search go
    /// on to others.
    /// </summary>
    static bool IsOutside(DynamicTree.RayCastResult hit) => hit.Normal != JVector.Zero;

    static bool IsSweptFromOutside(DynamicTree.SweepCastResult hit) => hit.Normal != JVector.Zero;

    bool TakeRayHit(DynamicTree.RayCastResult hit)
    {
        if (IsOutside(hit)) hits.Add(new(Collider.Of(hit.Entity!), castFrom + castWay * hit.Lambda, hit.Normal, hit.Lambda));
        return false;                                   // the ray goes on, to find what is behind
    }

    bool TakeSweepHit(DynamicTree.SweepCastResult hit)
    {
        // A sphere that overlaps at the start has no usable normal, so the hit gets the start
        // point, the reversed way and distance 0. The cast for a single hit leaves such colliders
        // out.
        hits.Add(IsSweptFromOutside(hit) ? new(Collider.Of(hit.Entity!), hit.PointB, -(Vector3)hit.Normal, hit.Lambda)
            : new(Collider.Of(hit.Entity!), castFrom, -castWay, 0));
        return false;
    }

    int Sort(Span<CastHit> found)
    {
        // Equal distances are ordered by the collider's number, so the result does not depend on
        // the order of discovery.
        hits.Sort(static (one, other) => one.Distance != other.Distance
            ? one.Distance.CompareTo(other.Distance) : one.Collider.Number.CompareTo(other.Collider.Number));
        // If the span is too small, it gets the nearest hits: 5 hits and room for 3 return 3.
        var count = Math.Min(hits.Count, found.Length);
        for (var i = 0; i < count; i++) found[i] = hits[i];
        return count;
    }
}
