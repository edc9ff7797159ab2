/*
 * Checks the ray, sphere and overlap queries of Physics against colliders at known places, and
 * that colliders keep up with their objects. Each test builds its scene in the arena, queries it
 * and compares distances worked out from the sizes of the shapes. The hits array and the found
 * list are reused between queries, so only the entries of the latest query count. The last test
 * checks that a finished scene leaves nothing reachable.
 */
namespace Engine.Tests;

public sealed class QueryTests : IDisposable
{
    readonly Arena arena = new();
    readonly CastHit[] hits = new CastHit[20];
    readonly List<Collider> found = [];

    public void Dispose() => arena.Dispose();

    [Fact]
    public void Rays_and_spheres_find_only_the_wanted_colliders()
    {
        var wall = arena.Box(new(0, 0, 5), new(4, 4, 1), layer: 2).Get<Collider>()!;
        var hitbox = arena.Thing<CapsuleCollider>(new(0, 0, 2), capsule => (capsule.Radius, capsule.IsTrigger) = (0.5f, true), layer: 11)
            .Get<Collider>()!;

        // The direction has length 3, but the distance must still come out in metres: the
        // capsule's surface is at 2 - 0.5 = 1.5.
        Assert.True(Physics.CastRay(Vector3.Zero, Vector3.UnitZ * 3, 50, out var hit));
        Assert.Equal((hitbox, 1.5f), (hit.Collider, MathF.Round(hit.Distance, 3)));
        Assert.True(Physics.CastRay(Vector3.Zero, Vector3.UnitZ, 50, out hit, layers: 1 << 2));
        Assert.Equal((wall, 4.5f), (hit.Collider, MathF.Round(hit.Distance, 3)));
        Assert.Equal(-1, hit.Normal.Z, 0.001f);
        Assert.True(Physics.CastRay(Vector3.Zero, Vector3.UnitZ, 50, out hit, triggers: false));
        Assert.Equal(wall, hit.Collider);
        Assert.False(Physics.CastRay(Vector3.Zero, Vector3.UnitZ, 1.4f, out _));
        Assert.Equal(2, Physics.CastRay(Vector3.Zero, Vector3.UnitZ, 50, hits));
        Assert.Equal([hitbox, wall], hits.Take(2).Select(one => one.Collider));

        // The sphere's centre passes beside the capsule, but its edge reaches x = 0.45, inside the
        // capsule's 0.5. With triggers it therefore hits both, without them only the wall, after
        // 4.5 - 0.15 = 4.35.
        Assert.True(Physics.CastSphere(new(0.6f, 0, 0), 0.15f, Vector3.UnitZ, 50, out hit, triggers: false));
        Assert.Equal(4.35f, hit.Distance, 0.001f);
        Assert.Equal(4.5f, hit.Point.Z, 0.001f);
        Assert.Equal(2, Physics.CastSphere(new(0.6f, 0, 0), 0.15f, Vector3.UnitZ, 50, hits));
        // A cast without direction and length finds nothing, even though it starts inside the
        // capsule.
        Assert.Equal(0, Physics.CastSphere(new(0, 0, 2), 0.15f, Vector3.Zero, 0, hits));

        Physics.Overlap(new(0, 0, 3), 0.6f, found);
        Assert.Equal([hitbox], found);
        // A radius of 2 reaches both colliders, so only the layer mask keeps the capsule out. The
        // list must also lose the result of the previous query.
        Physics.Overlap(new(0, 0, 3), 2, found, layers: 1 << 2);
        Assert.Equal([wall], found);
    }

    [Fact]
    public void A_ray_or_sphere_does_not_hit_the_collider_in_which_it_starts()
    {
        arena.Box(Vector3.Zero, new(2, 2, 2));
        Assert.False(Physics.CastRay(Vector3.Zero, Vector3.UnitX, 20, out _));
        Assert.False(Physics.CastSphere(Vector3.Zero, 0.2f, Vector3.UnitX, 20, out _));
        // The other CastSphere, which lists all hits, also lists this collider.
        Assert.Equal((1, 0), (Physics.CastSphere(Vector3.Zero, 0.2f, Vector3.UnitX, 20, hits), hits[0].Distance));
        // Sight from inside a collider is not blocked by that collider, but a line through it is.
        Assert.False(Physics.IsBlocked(Vector3.Zero, new(5, 0, 0)));
        Assert.True(Physics.IsBlocked(new(-5, 0, 0), new(5, 0, 0)));
    }

    [Fact]
    public void Colliders_follow_their_objects_and_know_their_bounds()
    {
        var box = arena.Box(Vector3.Zero, new(2, 2, 2));
        box.Position = new(10, 0, 0);
        box.Rotation = Rotations.Yaw(45);
        box.LocalScale = new(2, 1, 2);
        arena.Steps(1);
        Assert.True(Physics.CastRay(new(10, 0, -10), Vector3.UnitZ, 20, out var hit));
        // Scaling makes the box 4 m wide and deep, and the turn by 45 degrees points a corner at
        // the ray. Half the diagonal is the root of 8, about 2.83, so the ray travels 7.17.
        Assert.Equal(10 - MathF.Sqrt(8), hit.Distance, 0.001f);
        Assert.False(Physics.CastRay(new(0, 0, -10), Vector3.UnitZ, 20, out _));
        var bounds = box.Get<Collider>()!.Bounds;
        Assert.Equal(10 - MathF.Sqrt(8), bounds.Lowest.X, 0.001f);
        Assert.Equal(1, bounds.Highest.Y, 0.001f);

        box.SetParent(arena.Box(new(0, 0, 20), Vector3.One), keepPlace: true);
        // No step runs after the change of parent, so the query itself must find the collider at
        // its kept place.
        Physics.Overlap(new(10, 0, 0), 0.1f, found);
        Assert.Equal([box.Get<Collider>()!], found);
    }

    [Fact]
    public void The_objects_of_a_finished_scene_are_garbage_collected()
    {
        var met = Meet();
        arena.Game.Scenes.Enter(new("Next"));
        GC.Collect();
        Assert.All(met, static thing => Assert.False(thing.IsAlive, $"{thing.Target} is still in memory"));
    }

    // This is a separate method, so that no local variable of the test keeps the objects in memory.
    [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
    WeakReference[] Meet()
    {
        arena.Floor();
        var box = arena.Box(new(0, 0.5f, 1), Vector3.One);
        var walker = arena.Person<CharacterMotor>(new(0, 0, -2));
        var ball = arena.Ball(new(3, 2, 0));
        arena.Steps(5);
        // The queries run so that anything they might hold on to would show up as a leak.
        Physics.CastRay(Vector3.Zero, Vector3.UnitZ, 50, out _);
        Physics.Overlap(Vector3.Zero, 5, found);
        // The list is a field of the test and would itself keep the colliders alive.
        found.Clear();
        return [new(box), new(walker.Object), new(ball.Object)];
    }
}
