/*
 * Fires swept bodies at solid boxes and trigger boxes and checks what the physics step reports
 * through their Ears. Shoot makes each bullet in an Arena, the test may hook a callback that
 * changes the bullet during the step, and the arena then advances in steps of 0.02 s. The
 * assertions read the recorded contacts and visits and the final position. xUnit creates a new
 * instance for each test case, so no two cases share an arena.
 */
namespace Engine.Tests;

public sealed class BulletTests : IDisposable
{
    readonly Arena arena = new();

    public void Dispose() => arena.Dispose();

    [Theory]
    [InlineData(3)]
    [InlineData(20)]
    [InlineData(77.7f)]
    [InlineData(900)]
    public void No_bullet_flies_through_a_thin_wall(float speed)
    {
        arena.Box(new(0, 0, 5), new(20, 20, 0.1f));
        for (var i = 0; i < 50; i++)
        {
            var bullet = Shoot(new(i * 0.1f, 0, i * 0.013f), new(0.2f * speed, 0, speed));
            // This is enough time for 6 m of flight, past the wall at 5 m. At 900 m/s the bullet
            // covers 18 m in one step, the division yields 0 and the 2 extra steps do the work.
            arena.Steps((int)(6 / speed / 0.02f) + 2);
            Assert.Single(bullet.Get<Ears>()!.Contacts);
            Assert.True(bullet.Position.Z < 4.95f, $"{bullet.Position}");
            bullet.Object.DestroyNow();
        }
    }

    [Fact]
    public void A_bullet_bounces_from_wall_to_wall()
    {
        arena.Box(new(0, 0, 5), new(20, 20, 0.1f));
        arena.Box(new(0, 0, -5), new(20, 20, 0.1f));
        var bullet = Shoot(Vector3.Zero, new(0, 0, 300));
        var ears = bullet.Get<Ears>()!;
        // Reflecting the velocity reported with the contact keeps the full 300 m/s, as the last
        // assertion demands.
        ears.OnContact = contact => bullet.Velocity = Vector3.Reflect(contact.Velocity, contact.Normal);
        arena.Steps(50);
        // The bullet flies 300 m: about 30 times from one wall to the other.
        Assert.InRange(ears.Contacts.Count, 29, 31);
        // Two hits in a row on the same wall would mean that one bounce was counted twice.
        for (var i = 1; i < ears.Contacts.Count; i++) Assert.NotEqual(ears.Contacts[i - 1].Other, ears.Contacts[i].Other);
        Assert.Equal(300, bullet.Velocity.Length(), 0.1f);
    }

    [Fact]
    public void A_bullet_that_starts_inside_cover_hits_the_cover()
    {
        arena.Box(Vector3.Zero, new(2, 2, 2));
        var bullet = Shoot(new(0, 0, 0.5f), new(0, 0, 30));
        arena.Steps(1);
        var contact = Assert.Single(bullet.Get<Ears>()!.Contacts);
        // The normal points against the flight, although the bullet starts behind the face it
        // would have entered by. Unhindered it would reach z = 1.1, outside the cover.
        Assert.Equal(-Vector3.UnitZ, contact.Normal);
        Assert.True(bullet.Position.Z < 1);
    }

    [Fact]
    public void A_bullet_that_starts_inside_a_target_hits_it_once()
    {
        var target = arena.Box(Vector3.Zero, Vector3.One, isTrigger: true);
        var bullet = Shoot(new(0, 0, 0.2f), new(0, 0, 5));
        arena.Steps(30);
        Assert.Equal(target.Get<Collider>(), Assert.Single(bullet.Get<Ears>()!.Visits));
        Assert.Equal(bullet.Colliders[0], Assert.Single(target.Get<Ears>()!.Visits));
        Assert.Equal(1, target.Get<Ears>()!.Farewells);
    }

    [Fact]
    public void A_bullet_hits_targets_in_order_until_it_is_stopped()
    {
        var targets = Enumerable.Range(1, 4).Select(i => arena.Box(new(0, 0, i), new(1, 1, 0.2f), isTrigger: true)).ToList();
        var bullet = Shoot(Vector3.Zero, new(0, 0, 1000));
        var ears = bullet.Get<Ears>()!;
        ears.OnEntered = other =>
        {
            Physics.Ignore(bullet.Colliders[0], other);
            // At 1000 m/s all four targets lie within one 20 m step, so this change must take
            // effect in the middle of the step. The fourth target then gets no visit, and the
            // bullet rests at 2.9 - 0.05 = 2.85, touching the third.
            if (other.Object == targets[2]) (bullet.DetectsCollisions, bullet.IsKinematic) = (false, true);
        };
        arena.Steps(3);
        Assert.Equal(targets.Take(3).Select(target => target.Get<Collider>()), ears.Visits);
        Assert.Equal(2.85f, bullet.Position.Z, 0.01f);
    }

    [Fact]
    public void A_grenade_bounces_and_comes_to_rest()
    {
        arena.Floor();
        var grenade = arena.Ball(new(0, 2, 0), 0.1f, body => (body.IsSwept, body.Bounciness, body.Velocity) = (true, 0.5f, new(3, 0, 0)));
        arena.Steps(300);
        Assert.Equal(0.1f, grenade.Position.Y, 0.02f);
        Assert.True(grenade.Velocity.Length() < 0.3f, $"{grenade.Velocity}");
        Assert.InRange(grenade.Position.X, 1, 6);
    }

    Body Shoot(Vector3 from, Vector3 velocity) =>
        arena.Ball(from, 0.05f, body => (body.IsSwept, body.UsesGravity, body.Velocity) = (true, false, velocity));
}
