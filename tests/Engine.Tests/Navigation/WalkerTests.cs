/*
 * Checks Walkers as components of scene objects, together with Navigation, physics bodies and a
 * player's motor. The constructor puts up a wall along x = 0 that leaves an opening only at z from
 * 6 to 10, and registers the blocked surface with Navigation. Tests place people through the
 * Arena, change goals, bodies or flags, and then let the arena step, 50 steps to a second.
 * Expected places follow from the wall's half thickness of 0.05 and the radius of 0.35 that
 * Arena.Person gives.
 */
namespace Engine.Tests;

public sealed class WalkerTests : IDisposable
{
    readonly Arena arena = new();
    readonly WalkSurface surface = new(new(-10, -10), new(10, 10));

    public WalkerTests()
    {
        var wall = new SceneObject("Wall") { Position = new(0, 1, -2) };
        wall.Add<BoxCollider>().Size = new(0.1f, 2, 16);
        wall.Wake();
        // The arena field is made before this body runs, so its scene is there for the wall. The
        // wall has its size and place before it blocks the surface.
        Navigation.Add(surface.AddGround(new(-10, -10), new(10, 10)).BlockBy(wall));
    }

    public void Dispose() => arena.Dispose();

    Walker Place(Vector3 place) => arena.Person<Walker>(place);

    [Fact]
    public void A_walker_goes_round_the_wall_to_its_goal_and_stops_when_told()
    {
        var walker = Place(new(-3, 0, 0));
        walker.Destination = new(3, 0, 0);
        // Read before any step, so setting the goal has to be enough to know the way. The straight
        // line is 6 m, but round the end of the wall it is about 2 * √(3² + 6.35²), or 14 m.
        Assert.Equal(14.2f, walker.RemainingDistance, 0.3f);
        arena.Steps(50);
        Assert.Equal(walker.Speed, walker.Velocity.Length(), 0.05f);
        walker.IsStopped = true;
        arena.Steps(50);
        Assert.Equal(Vector3.Zero, walker.Velocity);
        walker.IsStopped = false;
        arena.Steps(250);
        Assert.Equal(3, walker.Object.Position.X, 0.05f);
        Assert.True(walker.RemainingDistance < 0.1f);
    }

    [Fact]
    public void A_walker_that_lands_beyond_the_edge_comes_back_onto_the_surface()
    {
        var walker = Place(new(5, 0, 0));
        // While MovesObject is off, the test can put the object beyond the edge without the walker
        // holding it back.
        walker.MovesObject = false;
        walker.Object.Position = new(12, 0, 0);
        arena.Steps(1);
        walker.MovesObject = true;
        Assert.True(walker.IsOnSurface);
        Assert.True(Navigation.Nearest(new(12, 0, 0), 3, out var place));
        Assert.Equal(9.6f, place.X, 0.06f);
        // The nearest place is 2.4 m away, so a reach of 3 finds it and a reach of 1 doesn't.
        Assert.False(Navigation.Nearest(new(12, 0, 0), 1, out _));
    }

    [Fact]
    public void A_walker_cannot_be_moved_through_walls_or_other_walkers()
    {
        var walker = Place(new(-3, 0, 0));
        var other = Place(new(-3, 0, 4));
        var body = walker.Get<Body>()!;
        var lost = 0f;
        for (var i = 0; i < 50; i++)
        {
            var before = body.Position;
            body.MoveTo(before + new Vector3(0.2f, 0, 0));
            arena.Steps(1);
            // Adds up how much of each 0.2 m push didn't happen.
            lost += 0.2f - (body.Position.X - before.X);
        }
        Assert.Equal(-0.4f, body.Position.X, 0.01f);
        // The pushes ask for 10 m in all, but the body gets only from -3 to -0.4, where its side
        // touches the wall. That is 2.6 m, and the other 7.4 are lost.
        Assert.Equal(10 - 2.6f, lost, 0.05f);

        walker.Warp(new(-3, 0, 0));
        for (var i = 0; i < 30; i++)
        {
            walker.Move(new(0, 0, 0.5f));
            arena.Steps(1);
            // The moves would take the walker 15 m along z, past the other at z = 4. Two radii
            // make 0.7, and 1 cm is left for tolerance.
            Assert.True(Vector3.Distance(walker.Object.Position, other.Object.Position) > 0.69f);
        }
    }

    [Fact]
    public void Walkers_that_land_in_the_same_place_step_apart()
    {
        var (one, other) = (Place(new(5, 0, 0)), Place(new(5, 0, 0.1f)));
        arena.Steps(50);
        Assert.Equal(0.75f, Vector3.Distance(one.Object.Position, other.Object.Position), 0.06f);
        // Both may give way, so the first can drift as well, but not much further than the gap
        // that is needed.
        Assert.Equal(0, Vector3.Distance(one.Object.Position, new(5, 0, 0)), 0.8f);
    }

    sealed class RunsEast : IMotorController
    {
        /// <summary>
        /// Closes a share of the gap to 7 m/s that depends on the time passed: 1 - e^-0.3, about
        /// 26%, in a step of 0.02 s. The exponential makes two half steps equal to one whole step.
        /// </summary>
        public void UpdateVelocity(ref Vector3 velocity, float seconds) =>
            velocity = Vector3.Lerp(velocity, new(7, 0, 0), 1 - MathF.Exp(-15 * seconds));
    }

    [Fact]
    public void The_player_pushes_through_a_crowd_of_walkers()
    {
        arena.Floor();
        var motor = arena.Person<CharacterMotor>(new(1, 0, 0));
        var player = motor.Object;
        // Integer division sorts the twelve into three rows at x = 3, 4 and 5, with four walkers 1
        // m apart in each.
        var crowd = Enumerable.Range(0, 12).Select(i => Place(new(3 + i / 4, 0, i % 4 - 1.5f))).ToList();
        for (var step = 0; step < 400; step++)
        {
            // For the first 2 seconds the player has no controller, so the walkers can close in
            // before it starts to push.
            if (step == 100) motor.Controller = new RunsEast();
            if (step % 10 == 0)
                foreach (var walker in crowd) walker.Destination = player.Position;
            arena.Steps(1);
            foreach (var walker in crowd)
                Assert.True(Vector3.Distance(walker.Object.Position, player.Position) > 0.66f, $"{step}: {walker.Object.Position} {player.Position}");
        }
        Assert.True(player.Position.X > 8, $"{player.Position}");
    }

    [Fact]
    public void A_walker_returns_to_the_surface_after_a_throw()
    {
        var walker = Place(new(-3, 0, 0));
        var body = walker.Get<Body>()!;
        walker.MovesObject = false;
        (body.IsKinematic, body.DetectsCollisions) = (false, false);
        // The body is made dynamic first, so that the throw can carry it, and without collisions
        // it flies through the wall.
        body.AddVelocity(new(6, 5, 0));
        arena.Steps(45);
        // In 0.9 s it flies 6 * 0.9 = 5.4 m, from -3 to about 2.4, and is still roughly half a
        // metre up. The walker has to bring it down to the surface after taking over again.
        Assert.True(body.Position.X > 2);
        body.IsKinematic = true;
        body.DetectsCollisions = true;
        walker.MovesObject = true;
        arena.Steps(2);
        Assert.Equal(0, body.Position.Y, 0.01f);
        Assert.True(walker.IsOnSurface);
    }

    [Fact]
    public void An_obstacle_blocks_paths_while_it_is_active()
    {
        var path = new WalkPath();
        Assert.True(Navigation.FindPath(new(-3, 0, 0), new(3, 0, 0), path));
        // Covers z from 5.9 to 10.1 and so overlaps both the wall's end and the edge of the
        // ground, which closes the opening. No step runs before the searches, so switching the
        // door must take effect at once.
        var door = new SceneObject("Door") { Position = new(0, 1, 8) };
        door.Add<BoxCollider>().Size = new(0.2f, 2, 4.2f);
        door.Add<Obstacle>();
        door.Wake();
        Assert.False(Navigation.FindPath(new(-3, 0, 0), new(3, 0, 0), path));
        door.Active = false;
        Assert.True(Navigation.FindPath(new(-3, 0, 0), new(3, 0, 0), path));
    }
}
