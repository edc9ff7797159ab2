/*
 * Checks rigid bodies in an Arena: falling, contacts, triggers, drawing between steps, ignored
 * collisions and bodies made of several colliders. A test builds objects, lets the arena run 0.02
 * s steps and compares positions with what gravity or the given velocity yields. Touches are read
 * from the Ears on an object. Body.Position is the simulated place, whereas Object.Position is the
 * one that is drawn and can lie between two steps.
 */
namespace Engine.Tests;

public sealed class BodyTests : IDisposable
{
    readonly Arena arena = new();

    public void Dispose() => arena.Dispose();

    [Fact]
    public void A_falling_ball_lands_once_and_rests()
    {
        var floor = arena.Floor();
        var ball = arena.Ball(new(0, 5, 0));
        arena.Steps(200);
        Assert.Equal(0.5f, ball.Position.Y, 0.02f);
        Assert.True(ball.IsResting);
        // Single also shows that the contact is reported on landing and not again in each step of
        // the rest.
        var contact = Assert.Single(ball.Get<Ears>()!.Contacts);
        Assert.Equal(floor.Get<Collider>(), contact.Other);
        Assert.Equal(1, contact.Normal.Y, 0.01f);
        // The centre falls from 5 to 0.5, and √(2 * 9.81 * 4.5) is 9.4.
        Assert.Equal(9.4f, contact.Speed, 0.3f);
        // Each side gets the normal that points towards itself, so up for the ball and down for
        // the floor.
        Assert.Equal(-1, Assert.Single(floor.Get<Ears>()!.Contacts).Normal.Y, 0.01f);
    }

    [Fact]
    public void A_body_keeps_the_velocity_that_a_contact_listener_sets()
    {
        arena.Floor();
        var ball = arena.Ball(new(0, 2, 0));
        // The listener runs during the physics step, so whatever follows in that step must not
        // overwrite the new velocity.
        ball.Get<Ears>()!.OnContact = _ => ball.Velocity = new(0, 12, 0);
        arena.Steps(40);
        // The ball lands after about 0.55 s and has 0.25 s left to rise, to about 3 m. Without the
        // new velocity it would lie at 0.5.
        Assert.True(ball.Position.Y > 2.5f, $"{ball.Position}");
    }

    [Theory]
    [InlineData(60)]
    [InlineData(144)]
    public void A_body_is_drawn_smoothly_at_any_frame_rate(int rate)
    {
        var ball = arena.Ball(Vector3.Zero, set: body => (body.UsesGravity, body.Velocity) = (false, new(10, 0, 0)));
        // These frames let the drawing settle before it is measured.
        for (var i = 0; i < 20; i++) arena.Game.Frame(1f / rate);
        for (var i = 0; i < 100; i++)
        {
            var before = ball.Object.Position.X;
            arena.Game.Frame(1f / rate);
            // Physics runs 50 steps a second, so at 144 frames most frames have no step. Without
            // blending, the object would stand still in those and jump by 0.2 in the others, but
            // it must move by 10 / 144 = 0.069 in each.
            Assert.Equal(10f / rate, ball.Object.Position.X - before, 0.002f);
        }
    }

    [Fact]
    public void Setting_a_position_moves_the_object_and_its_body_at_once()
    {
        var ball = arena.Ball(Vector3.Zero, set: body => (body.UsesGravity, body.Velocity) = (false, new(1, 0, 0)));
        for (var i = 0; i < 20; i++) arena.Game.Frame(1 / 144f);
        ball.Object.Position = new(100, 0, 0);
        for (var i = 0; i < 20; i++)
        {
            // At 1 m/s the ball gets only 0.14 m further in these 20 frames. A drawing that still
            // blended from the old place would show it somewhere between 0 and 100.
            Assert.InRange(ball.Object.Position.X, 100, 101);
            arena.Game.Frame(1 / 144f);
        }
        Assert.Equal(1, ball.Velocity.X, 0.001f);
        ball.Position = new(-50, 0, 0);
        // No frame runs in between, so setting the body's position has to move the object
        // directly.
        Assert.Equal(-50, ball.Object.Position.X);
    }

    [Fact]
    public void Kinematic_bodies_enter_triggers_and_push_other_bodies()
    {
        arena.Floor();
        var zone = arena.Box(new(0, 1, 0), new(2, 2, 2), isTrigger: true).Get<Ears>()!;
        var pusher = arena.Ball(new(-5, 0.5f, 0), set: body => body.IsKinematic = true);
        var pushed = arena.Ball(new(-2, 0.5f, 0));
        for (var i = 0; i < 100; i++)
        {
            // Moves on from where the body really is, 0.1 m a step, and 100 steps take it from -5
            // to 5.
            pusher.MoveTo(pusher.Position + new Vector3(0.1f, 0, 0));
            arena.Steps(1);
        }
        Assert.Equal(5, pusher.Position.X, 0.01f);
        Assert.True(pushed.Position.X > 5.5f, $"{pushed.Position}");
        Assert.Contains(pusher.Colliders[0], zone.Visits);
        // Pusher and pushed ball each enter and leave once, because the zone ends at x = 1 and
        // both go beyond it.
        Assert.Equal(2, zone.Visits.Count);
        Assert.Equal(2, zone.Farewells);
        Assert.True(zone.Stays > 30);
    }

    [Fact]
    public void A_walker_enters_the_trigger_that_another_walker_carries()
    {
        var guard = arena.Ball(Vector3.Zero, set: body => body.IsKinematic = true);
        // As a child of the guard, the trigger belongs to the guard's body, so this is a meeting
        // of two kinematic bodies.
        var sight = new SceneObject("Sight") { Parent = guard.Object };
        sight.Add<SphereCollider>().Radius = 3;
        sight.Get<Collider>()!.IsTrigger = true;
        sight.Add<Ears>();
        sight.Wake();
        var passer = arena.Ball(new(10, 0, 0), set: body => body.IsKinematic = true);
        for (var i = 0; i < 100; i++)
        {
            passer.MoveTo(passer.Position - new Vector3(0.2f, 0, 0));
            arena.Steps(1);
        }
        // The passer goes from 10 to -10 and overlaps the sphere while it is within 3 + 0.5 of the
        // middle. The guard's own ball is inside all the time and must not count as a visit.
        Assert.Equal((1, 1), (sight.Get<Ears>()!.Visits.Count, sight.Get<Ears>()!.Farewells));
    }

    [Fact]
    public void Bodies_can_ignore_the_floor_in_three_ways()
    {
        arena.Floor().Layer = 3;
        Physics.SetMeeting(3, 5, false);
        // Layer 3 meets all 32 layers except 5, so only that bit is clear.
        Assert.Equal(~(1 << 5), Physics.MaskOf(3));
        var free = arena.Ball(new(0, 1, 0));
        var ghost = arena.Ball(new(3, 1, 0));
        // The ball is already awake, so the change of layer has to reach a collider that is in
        // use.
        ghost.Object.Layer = 5;
        var off = arena.Ball(new(6, 1, 0));
        off.DetectsCollisions = false;
        var ignoring = arena.Ball(new(9, 1, 0));
        // The floor is the only box in the scene, so FindFirst finds it.
        Physics.Ignore(ignoring.Colliders[0], Scenes.Active.FindFirst<BoxCollider>()!);
        arena.Steps(100);
        Assert.Equal(0.5f, free.Position.Y, 0.02f);
        // Two seconds of free fall take them nearly 20 m down, far below this limit. The balls
        // stand 3 m apart and don't touch each other.
        Assert.All([ghost, off, ignoring], body => Assert.True(body.Position.Y < -5));
        Assert.Empty(off.Get<Ears>()!.Contacts);
    }

    [Fact]
    public void A_resting_ball_falls_when_the_floor_no_longer_holds_it()
    {
        var floor = arena.Floor().Get<Collider>()!;
        Body[] balls = [arena.Ball(new(0, 0.5f, 0)), arena.Ball(new(3, 0.5f, 0)), arena.Ball(new(6, 0.5f, 0))];
        // Three seconds let the balls come to rest first. A resting body has to notice each of the
        // changes below, although nothing touches or pushes it.
        arena.Steps(150);
        balls[0].DetectsCollisions = false;
        Physics.Ignore(balls[1].Colliders[0], floor);
        arena.Steps(50);
        // One second of free fall is about 4.9 m, which leads well below -2.
        Assert.True(balls[0].Position.Y < -2, $"{balls[0].Position}");
        Assert.True(balls[1].Position.Y < -2, $"{balls[1].Position}");
        floor.Object.Active = false;
        arena.Steps(50);
        Assert.True(balls[2].Position.Y < -2, $"{balls[2].Position}");
    }

    [Fact]
    public void A_body_of_several_colliders_falls_without_tilting()
    {
        arena.Floor();
        var plank = new SceneObject("Plank") { Position = new(0, 3, 0) };
        foreach (var x in new[] { 0f, 2, 4 })
        {
            // The parts lie at 0, 2 and 4, so the middle of the mass is 2 m away from the plank's
            // own position. A body that turned about that position instead would tilt on landing.
            var part = new SceneObject("Part") { Parent = plank, LocalPosition = new(x, 0, 0) };
            part.Add<BoxCollider>().Size = new(2, 0.4f, 1);
        }
        var body = plank.Add<Body>();
        plank.Wake();
        arena.Steps(150);
        Assert.Equal(0.2f, plank.Position.Y, 0.03f);
        Assert.Equal(0, plank.Position.X, 0.1f);
        Assert.Equal(1, plank.Up.Y, 0.01f);

        plank.Children[2].Get<Collider>()!.IsEnabled = false;
        // A disabled collider leaves the body's list at once, without a step.
        Assert.Equal(2, body.Colliders.Count);
    }

    [Fact]
    public void A_part_that_leaves_its_body_falls_by_itself()
    {
        arena.Floor();
        var owner = arena.Ball(new(0, 3, 0), set: body => body.IsKinematic = true);
        var part = SceneObject.New("Part", owner.Object);
        part.Add<BoxCollider>().Center = new(2, 0, 0);
        Assert.Equal(2, owner.Colliders.Count);
        // Keeping the place leaves the part at its height of 3, so it has something to fall once
        // it has a body of its own.
        part.SetParent(null, keepPlace: true);
        var body = part.Add<Body>();
        arena.Steps(100);
        // The owner is kinematic and stays up, and each body is left with just its own collider.
        Assert.Single(owner.Colliders);
        Assert.Single(body.Colliders);
        Assert.Equal(0.5f, part.Position.Y, 0.03f);
    }

    [Fact]
    public void A_reused_body_starts_afresh()
    {
        arena.Floor();
        var ball = arena.Ball(new(0, 2, 0));
        arena.Steps(100);
        ball.Object.Active = false;
        ball.Object.Position = new(5, 4, 0);
        // Time passes while the ball is inactive, and it must not fall during it.
        arena.Steps(10);
        ball.Object.Active = true;
        Assert.Equal(Vector3.Zero, ball.Velocity);
        arena.Steps(10);
        Assert.Equal(5, ball.Position.X, 0.001f);
        // Ten steps of fall from 4 m at rest lead to about 3.8. A speed kept from before, or a
        // fall while inactive, would put the ball lower.
        Assert.InRange(ball.Position.Y, 3.6f, 3.9f);
    }
}
