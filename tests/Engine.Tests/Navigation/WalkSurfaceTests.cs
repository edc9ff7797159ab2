/*
 * Checks path finding and sliding moves on a WalkSurface against the shapes that block it. A test
 * adds ground, blocks footprints and asks for a path, which FindPath writes into the shared path
 * field, so corners, status and length describe the latest call. Clutter builds a crowded surface
 * and also hands out its footprints, so that results can be measured against the shapes
 * themselves. TestRandom makes each layout repeatable from its seed, and the crowd tests use both
 * as well.
 */
namespace Engine.Tests;

public class WalkSurfaceTests
{
    readonly WalkPath path = new();

    [Fact]
    public void Paths_lead_round_everything_that_stands_in_the_way()
    {
        var random = new TestRandom(3);
        var surface = Clutter(random, out var footprints);
        var found = 0;
        for (var i = 0; i < 500; i++)
        {
            // Random ends can lie where no complete path leads, so misses are skipped here and
            // limited by the count below.
            if (!surface.FindPath(random.Point(30, 60), random.Point(30, 60), path)) continue;
            found++;
            for (var corner = 1; corner < path.Corners.Count; corner++)
                for (var share = 0f; share <= 1; share += 0.1f)
                {
                    var at = Vector3.Lerp(path.Corners[corner - 1], path.Corners[corner], share);
                    Assert.DoesNotContain(footprints, footprint => footprint.DistanceTo(new(at.X, at.Z)) < 0.17f);
                }
            Assert.Equal(PathStatus.Complete, path.Status);
        }
        Assert.True(found > 450, $"Only {found} of 500 paths were found");
    }

    [Theory]
    [InlineData(0.8f, true)]
    [InlineData(0.65f, false)]
    public void A_path_leads_through_a_gap_only_if_the_walker_fits(float gap, bool isWay)
    {
        var surface = new WalkSurface(new(0, 0), new(10, 10)).AddGround(new(0, 0), new(10, 10));
        surface.Block(Box(0, 4, 4.3f, 5));
        surface.Block(Box(4.3f + gap, 4, 10, 5));
        Assert.Equal(isWay, surface.FindPath(new(5, 0, 1), new(5, 0, 9), path));
        // A radius of 0.7 needs 1.4 m, so neither gap lets it through, while the default walker
        // fits through 0.8 but not 0.65.
        Assert.False(surface.FindPath(new(5, 0, 1), new(5, 0, 9), path, radius: 0.7f));
    }

    [Fact]
    public void A_path_to_an_unreachable_goal_ends_as_near_as_possible()
    {
        var surface = new WalkSurface(new(0, 0), new(20, 10)).AddGround(new(0, 0), new(20, 10));
        surface.Block(Box(4, 4, 6, 6));
        surface.Block(Box(10, 0, 10.1f, 10));

        Assert.True(surface.FindPath(new(1, 0, 5), new(4.2f, 0, 5), path));
        // The goal is 0.2 m inside the box that starts at x = 4. The path counts as found and ends
        // a walker's radius before the box, at 4 - 0.35.
        Assert.Equal(3.65f, path.Corners[^1].X, 0.01f);

        Assert.False(surface.FindPath(new(1, 0, 5), new(15, 0, 5), path));
        // The second block spans the whole depth, so the goal is on the surface but cut off. The
        // path leads up to the block and is only partial.
        Assert.Equal(PathStatus.Partial, path.Status);
        Assert.Equal(9.5f, path.Corners[^1].X, 0.3f);

        Assert.False(surface.FindPath(new(1, 0, 5), new(40, 0, 5), path));
        // This goal is 20 m off the surface. The corners of the previous search must be gone too,
        // since the same path object is used again.
        Assert.Equal(PathStatus.Invalid, path.Status);
        Assert.Empty(path.Corners);
    }

    [Fact]
    public void A_closed_door_cuts_the_surface_until_it_opens()
    {
        var surface = new WalkSurface(new(0, 0), new(10, 10)).AddGround(new(0, 0), new(10, 10));
        surface.Block(Box(0, 5, 4, 5.2f));
        surface.Block(Box(6, 5, 10, 5.2f));
        // The two blocks leave x from 4 to 6 open, and the cut closes just that. Its key is what
        // Mend needs to open it again.
        surface.Cut("door", Box(4, 5, 6, 5.2f));
        Assert.False(surface.FindPath(new(5, 0, 1), new(5, 0, 9), path));
        surface.Mend("door");
        Assert.True(surface.FindPath(new(5, 0, 1), new(5, 0, 9), path));
        // The way is straight through the open door, from z = 1 to 9.
        Assert.Equal(8, path.Length, 0.01f);
    }

    [Fact]
    public void A_walker_stays_on_the_surface_even_after_a_strong_push()
    {
        var random = new TestRandom(5);
        var surface = Clutter(random, out var footprints);
        var grid = surface.GridFor(0);
        for (var i = 0; i < 3000; i++)
        {
            var from = random.Point(30, 60);
            if (!surface.Nearest(from, 2, out from)) continue;
            var start = new Vector2(from.X, from.Z);
            // Pushes reach up to 6 m along each axis, far enough to jump over a thin wall if only
            // the end point were tested.
            var end = grid.Move(start, new Vector2(random.Next() - 0.5f, random.Next() - 0.5f) * 12);
            // The limit is the radius of 0.35 less 2 mm for rounding.
            Assert.DoesNotContain(footprints, footprint => footprint.DistanceTo(end) < 0.348f);
            // An equal area shows that the push didn't carry the walker into a part that is cut
            // off from where it began.
            Assert.Equal(grid.AreaAt(start), grid.AreaAt(end));
        }
    }

    /// <summary>
    /// Turns edges into the centre and size that a Footprint takes: Box(0, 4, 4.3, 5) has its
    /// centre at (2.15, 4.5) and a size of (4.3, 1).
    /// </summary>
    static Footprint Box(float left, float near, float right, float far) =>
        new(new((left + right) / 2, (near + far) / 2), new(right - left, far - near));

    /// <summary>Makes a surface of 30 by 60 metres. Thin walls force detours, and ninety boxes and columns stand at random places.</summary>
    internal static WalkSurface Clutter(TestRandom random, out List<Footprint> footprints)
    {
        var surface = new WalkSurface(new(0, 0), new(30, 60)).AddGround(new(0, 0), new(30, 60));
        footprints = [];
        for (var wall = 0; wall < 5; wall++)
            footprints.Add(Box(wall % 2 == 0 ? 0 : 6, 8 + wall * 10.5f, wall % 2 == 0 ? 24 : 30, 8.1f + wall * 10.5f));
        for (var i = 0; i < 90; i++)
        {
            var centre = new Vector2(random.Next() * 30, random.Next() * 60);
            // Every third piece is a column, the others are boxes turned by up to 180 degrees. The
            // order of the draws decides the layout, so another call to Next in here changes it
            // for every seed.
            footprints.Add(i % 3 == 0
                ? Footprint.Round(centre, 0.3f + random.Next() * 0.5f)
                : new(centre, new(0.8f + random.Next() * 2, 0.4f + random.Next()), random.Next() * 180));
        }
        foreach (var footprint in footprints) surface.Block(footprint);
        return surface;
    }
}

sealed class TestRandom(uint seed)
{
    /// <summary>
    /// The product wraps round at 32 bits. A state of zero would stay zero in the shifts below, and
    /// adding 1 keeps seed 0 away from that.
    /// </summary>
    uint state = seed * 2654435761 + 1;

    public float Next()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        // Drops the low 8 bits and divides the other 24 by 2^24. A float holds such values
        // exactly, so the result is at least 0 and stays below 1.
        return (state >> 8) / 16777216f;
    }

    public Vector3 Point(float width, float depth) => new(Next() * width, 0, Next() * depth);
}
