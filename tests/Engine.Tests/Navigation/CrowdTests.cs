/*
 * Steps a Crowd of Pedestrians over a WalkSurface without a game process and checks that they
 * reach their goals and overlap neither walls nor each other. Join puts a walker on the surface
 * and adds it to the crowd, a test sets goals or wishes, and crowd.Step moves everyone.
 * AssertNoneIsInside then compares positions with the footprints themselves, not with the surface
 * made from them. Positions are Vector2, whose Y is the Z of the Vector3 goals.
 */
namespace Engine.Tests;

public class CrowdTests
{
    /// <summary>
    /// Seconds in one step, so 50 steps make a second and the 15,000 of the long chase make five
    /// minutes.
    /// </summary>
    const float Step = 0.02f;

    [Theory]
    [InlineData(5)]
    [InlineData(8)]
    [InlineData(11)]
    public void Thirty_walkers_chase_a_runner_through_clutter_for_five_minutes(uint seed)
    {
        var random = new TestRandom(seed);
        var surface = WalkSurfaceTests.Clutter(random, out var footprints);
        var crowd = new Crowd();
        var runner = Place(7);
        runner.IsStrong = true;
        runner.Acceleration = 300;
        // ToList places all walkers now and just once. Without it, each pass over the sequence
        // would draw new places and add 30 more walkers to the crowd.
        var walkers = Enumerable.Range(0, 30).Select(_ => Place(3.5f)).ToList();
        var rests = new Rest[walkers.Count];
        var runnerRest = new Rest();
        var lastSurrounded = 0;
        var ran = 0f;
        for (var step = 1; step <= 15_000; step++)
        {
            // The runner gets a new goal when it is nearly there and at least every 10 seconds, so
            // a goal it can't get to doesn't hold up the chase.
            if (runner.RemainingDistance < 1 || step % 500 == 0) runner.GoTo(random.Point(30, 60));
            if (step % 10 == 0)
                foreach (var walker in walkers) walker.GoTo(new(runner.Position.X, 0, runner.Position.Y));
            crowd.Step(Step);
            ran += runner.Velocity.Length() * Step;
            // The check compares every walker with 95 footprints and all other walkers, so it runs
            // only in every fifth step.
            if (step % 5 == 0) AssertNoneIsInside(crowd, footprints);
            runnerRest.Watch(runner.Position, step);
            // More than 100 steps within half a metre, which is 2 seconds, count as surrounded.
            if (runnerRest.Steps > 100) lastSurrounded = step;           // the runner is surrounded, so walkers may wait in a queue
            for (var i = 0; i < walkers.Count; i++)
            {
                // Watch changes the struct in place, which works because an array element is a
                // variable. Called on a copy, it would lose the count.
                rests[i].Watch(walkers[i].Position, step);
                // A walker fails only if it has rested for over 10 seconds, the runner has been
                // free for as long, and the goal is over 8 m away. Nearer walkers may just be
                // queueing behind others.
                if (rests[i].Steps > 500 && step - lastSurrounded > 500 && walkers[i].RemainingDistance > 8)
                    Assert.Fail($"Walker {i} is stuck at {walkers[i].Position}, {walkers[i].RemainingDistance} m from its goal");
            }
        }
        Assert.True(ran > 1000, $"The runner ran only {ran} m");

        Pedestrian Place(float speed)
        {
            Vector3 place;
            // Draws again until the place is clear of everyone placed so far. This relies on Join
            // adding each walker to the crowd before the next draw.
            do surface.Nearest(random.Point(30, 60), 3, out place);
            while (crowd.Members.Any(other => Vector2.Distance(other.Position, new(place.X, place.Z)) < other.Radius + 0.35f));
            return Join(crowd, surface, new(place.X, place.Z), speed);
        }
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(4, 1)]
    [InlineData(3, 3)]
    [InlineData(2, 2)]
    [InlineData(1, 4)]
    [InlineData(2, 4)]
    [InlineData(4, 4)]
    [InlineData(3, 2)]
    public void Walkers_that_meet_in_a_narrow_passage_get_through(int fromLeft, int fromRight)
    {
        var surface = new WalkSurface(new(0, 0), new(20, 9)).AddGround(new(0, 0), new(20, 9));
        // The walls cover z from 0 to 4 and from 5 to 9, which leaves a passage 1 m wide and 8 m
        // long, from x = 6 to 14. Two walkers of radius 0.35 need 1.4 m side by side, so they
        // can't pass each other inside.
        Footprint[] walls = [new(new(10, 2), new(8, 4)), new(new(10, 7), new(8, 4))];
        foreach (var wall in walls) surface.Block(wall);
        var crowd = new Crowd();
        // Goals lie 0.9 apart, more than two radii, so that all can arrive. The two groups also
        // end at different z, 7 and 2, away from the line of the passage.
        for (var i = 0; i < fromLeft; i++) Join(crowd, surface, new(3 - i * 0.9f, 4.5f), 3.5f).GoTo(new(17 + i * 0.9f, 0, 7));
        for (var i = 0; i < fromRight; i++) Join(crowd, surface, new(17 + i * 0.9f, 4.5f), 3.5f).GoTo(new(3 - i * 0.9f, 0, 2));
        for (var step = 0; step < 2000; step++)
        {
            crowd.Step(Step);
            AssertNoneIsInside(crowd, walls);
        }
        Assert.All(crowd.Members, member => Assert.True(member.RemainingDistance < 0.5f, $"A walker is {member.RemainingDistance} m from its goal"));
    }

    /// <summary>The goal moves to and fro behind the block, so the shortest way is sometimes on the left and sometimes on the right.</summary>
    [Fact]
    public void A_hunter_gets_round_a_block()
    {
        var surface = new WalkSurface(new(0, 0), new(20, 12)).AddGround(new(0, 0), new(20, 12)).Block(new(new(10, 6), new(12, 4)));
        var crowd = new Crowd();
        var hunter = Join(crowd, surface, new(10, 3), 3.5f);
        for (var step = 0; step < 300; step++)
        {
            // The goal changes sides every 5 steps, a tenth of a second. A way round either end is
            // about 17 m and the hunter can cover 21 m in 300 steps, so it fails if it keeps
            // turning back.
            hunter.GoTo(new(step / 5 % 2 == 0 ? 10.6f : 9.4f, 0, 9));
            crowd.Step(Step);
        }
        Assert.True(hunter.RemainingDistance < 1, $"The hunter is {hunter.RemainingDistance} m from its goal");
    }

    [Fact]
    public void A_walker_at_a_wall_slides_out_of_a_runners_way_and_does_not_leap()
    {
        // The runner covers 7 * 0.02 = 0.14 m in a step and the walker 0.056 m by itself, so 0.17
        // allows a push at the runner's pace but no jump.
        const float longestMove = 0.17f;
        var surface = new WalkSurface(new(0, 0), new(10, 10)).AddGround(new(0, 0), new(10, 10));
        var crowd = new Crowd();
        var walker = Join(crowd, surface, new(5, 0.35f), 2.8f);
        var runner = Join(crowd, surface, new(5.03f, 3), 7);
        runner.IsLed = runner.IsStrong = true;
        for (var step = 0; step < 50; step++)
        {
            // The runner needs about 19 steps to the wall and then stands there. The remaining
            // steps give the walker time to slide out.
            runner.Wish = runner.Position.Y > runner.Radius ? new(0, -runner.Speed) : Vector2.Zero;
            var from = walker.Position;
            crowd.Step(Step);
            // A led walker is moved by its owner, here the test, and only after the crowd has
            // stepped with its wish.
            runner.Position += runner.Wish * Step;
            Assert.InRange(Vector2.Distance(from, walker.Position), 0, longestMove);
        }
        AssertNoneIsInside(crowd, []);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(0.35f)]                                                  // in a corner
    [InlineData(9.65f)]
    public void A_walker_that_dashed_between_a_runner_and_a_wall_slides_out(float x)
    {
        var surface = new WalkSurface(new(0, 0), new(10, 10)).AddGround(new(0, 0), new(10, 10));
        var crowd = new Crowd();
        Join(crowd, surface, new(x, 0.35f), 2.8f);
        // The centres start 0.35 apart where two radii are needed. The runner has no wish and
        // isn't moved, so the walker has to clear the overlap itself within 0.2 seconds.
        var runner = Join(crowd, surface, new(x, 0.7f), 7);
        runner.IsLed = runner.IsStrong = true;
        for (var step = 0; step < 10; step++) crowd.Step(Step);
        AssertNoneIsInside(crowd, []);
    }

    /// <summary>Counts the steps since a walker last moved half a metre.</summary>
    struct Rest
    {
        Vector2 place;
        int since;

        public int Steps { get; private set; }

        public void Watch(Vector2 position, int step)
        {
            // Leaving the half-metre circle starts a new one at the present position. Slow drift
            // therefore counts as movement once it adds up, while trembling on the spot doesn't.
            if (Vector2.Distance(position, place) > 0.5f) (place, since) = (position, step);
            Steps = step - since;
        }
    }

    static Pedestrian Join(Crowd crowd, WalkSurface surface, Vector2 place, float speed)
    {
        var one = new Pedestrian { Speed = speed };
        one.Stand(surface, place);
        crowd.Add(one);
        return one;
    }

    static void AssertNoneIsInside(Crowd crowd, IEnumerable<Footprint> footprints)
    {
        foreach (var one in crowd.Members)
        {
            foreach (var footprint in footprints)
                if (footprint.DistanceTo(one.Position) < one.Radius - 0.005f) Assert.Fail($"{one.Position} is in a wall");
            foreach (var other in crowd.Members)
                if (one != other && Vector2.Distance(one.Position, other.Position) < one.Radius + other.Radius - 0.005f)
                    Assert.Fail($"The walkers at {one.Position} and {other.Position} overlap");
        }
    }
}
