/*
 * Collects ground and footprints, and builds a grid for a size of walker when one is first asked
 * for. Every change raises the version and drops all grids, so the next question builds a new one
 * from the full lists. Fixtures stay for good, while cuts belong to a key and can be mended.
 * Points are flattened to x and z for the grids and come back at height 0.
 */
using System.Numerics;

namespace Engine;

/// <summary>
/// Where walkers can go in a stage: rectangles of ground at the height 0, minus the footprints of the things on it. Each size of walker has its
/// own <see cref="WalkGrid"/>.
/// </summary>
public sealed class WalkSurface(Vector2 from, Vector2 to)
{
    /// <summary>
    /// How far, in metres, a start or goal may lie from a place with room and still count as that
    /// place.
    /// </summary>
    const float Nearby = 1.5f;
    const float Anywhere = 1000;

    /// <summary>
    /// Must be in rising order, because GridFor takes the first size that is large enough.
    /// </summary>
    static readonly float[] Radii = [0.35f, 0.46f, 0.7f, 0.9f];

    /// <summary>
    /// A started cell counts as a whole one: 5.2 m gives 11 columns.
    /// </summary>
    readonly int width = (int)MathF.Ceiling((to.X - from.X) / WalkGrid.Cell);
    readonly int depth = (int)MathF.Ceiling((to.Y - from.Y) / WalkGrid.Cell);
    readonly List<(Vector2 from, Vector2 to)> ground = [];
    readonly List<Footprint> fixtures = [];
    readonly List<(object key, Footprint footprint)> cuts = [];
    readonly WalkGrid?[] grids = new WalkGrid?[Radii.Length];

    /// <summary>A number that grows with every change of the surface. Paths that were found for an older version may be blocked.</summary>
    public int Version { get; private set; }

    public WalkSurface AddGround(Vector2 from, Vector2 to)
    {
        ground.Add((from, to));
        Change();
        return this;
    }

    public WalkSurface Block(Footprint footprint)
    {
        fixtures.Add(footprint);
        Change();
        return this;
    }

    /// <summary>Blocks the ground where fixed colliders stand in a walker's way.</summary>
    public WalkSurface BlockBy(SceneObject top)
    {
        const float knee = 0.3f, head = 1.5f;
        foreach (var collider in top.AllInChildren<Collider>())
        {
            // Triggers, and colliders that belong to a body, do not become fixtures.
            if (collider.IsTrigger || collider.GetInParents<Body>() != null) continue;
            var bounds = collider.Bounds;
            // Leaves out things that end at or below the knee or begin at or above the head:
            // neither a step of 0.2 m nor a beam at 2 m blocks the way.
            if (bounds.Highest.Y > knee && bounds.Lowest.Y < head &&
                bounds.Highest.X > from.X && bounds.Lowest.X < to.X && bounds.Highest.Z > from.Y
                    && bounds.Lowest.Z < to.Y) fixtures.Add(Footprint.Of(collider));
        }
        Change();
        return this;
    }

    /// <summary>Blocks the footprint until <see cref="Mend"/> is called.</summary>
    public void Cut(object key, Footprint footprint)
    {
        // A key has one cut at most, so cutting again moves it. Keys are compared by reference,
        // and a boxed number would not be found again.
        cuts.RemoveAll(cut => cut.key == key);
        cuts.Add((key, footprint));
        Change();
    }

    public void Mend(object key)
    {
        // An unknown key changes nothing, which spares building the grids and finding paths again.
        if (cuts.RemoveAll(cut => cut.key == key) > 0) Change();
    }

    public bool Contains(Vector3 point) => point.X >= from.X && point.X <= to.X && point.Z >= from.Y && point.Z <= to.Y;

    public bool Nearest(Vector3 point, float within, out Vector3 place, float radius = 0)
    {
        // If nothing is found, the place is the point itself at height 0.
        var isFound = GridFor(radius).Nearest(Flat(point), within, out var flat);
        place = new(flat.X, 0, flat.Y);
        return isFound;
    }

    public bool FindPath(Vector3 from, Vector3 to, WalkPath path, float radius = 0)
    {
        path.Clear();
        var grid = GridFor(radius);
        // Only the two ends are settled here. The path finds its corners when they are first read.
        if (!grid.Nearest(Flat(from), Nearby, out var start) || !grid.Nearest(Flat(to), Nearby, out var goal)) return false;
        var area = grid.AreaAt(start);
        // Different areas have no way between them, so the goal moves to the nearest place in the
        // area of the start. It looks close by first, because the wide search goes through far
        // more cells. The result is false for such a partial path, though the path can be used.
        if (grid.AreaAt(goal) == area)
            path.Set(PathStatus.Complete, grid, start, goal);
        else if (grid.Nearest(Flat(to), Nearby, out goal, area) || grid.Nearest(Flat(to), Anywhere, out goal, area))
            path.Set(PathStatus.Partial, grid, start, goal);
        return path.Status == PathStatus.Complete;
    }

    public Vector3 NearestReachable(Vector3 from, Vector3 to, float radius = 0)
    {
        var grid = GridFor(radius);
        return grid.Nearest(Flat(from), Nearby, out var start) && grid.Nearest(Flat(to), Anywhere, out var place, grid.AreaAt(start))
            ? new(place.X, 0, place.Y) : from;
    }

    public float EdgeDistance(Vector3 point, out Vector3 edge)
    {
        // The distance is measured from the point, not from a walker's rim, so any grid would do.
        // The borders of the ground are footprints too and count as edges.
        var distance = GridFor(0).EdgeDistance(Flat(point), out var flat);
        edge = new(flat.X, 0, flat.Y);
        return distance;
    }

    internal WalkGrid GridFor(float radius)
    {
        // Takes the next larger size: 0.4 uses the grid for 0.46, and 0 the one for 0.35. Anything
        // above 0.9 uses the largest.
        var size = 0;
        while (size < Radii.Length - 1 && Radii[size] < radius) size++;
        return grids[size] ??= Build(Radii[size]);
    }

    internal static Vector2 Flat(Vector3 point) => new(point.X, point.Z);

    void Change()
    {
        Version++;
        Array.Clear(grids);
    }

    WalkGrid Build(float radius)
    {
        var isGround = new bool[width * depth];
        for (var cell = 0; cell < isGround.Length; cell++)
        {
            // Cells are numbered row by row from the same corner as in WalkGrid, which reads these
            // flags by number. A cell is ground if its centre lies inside a rectangle, so
            // overlapping rectangles do no harm.
            var centre = from + new Vector2(cell % width + 0.5f, cell / width + 0.5f) * WalkGrid.Cell;
            foreach (var (low, high) in ground)
                isGround[cell] |= centre.X > low.X && centre.X < high.X && centre.Y > low.Y && centre.Y < high.Y;
        }
        return new(from, width, depth, isGround, [.. fixtures, .. cuts.Select(cut => cut.footprint), .. Borders(isGround)], radius);
    }

    IEnumerable<Footprint> Borders(bool[] isGround)
    {
        // Starts one cell outside and ends one cell outside, so that ground reaching the rim of
        // the surface is fenced in as well.
        for (var z = -1; z <= depth; z++)
            for (var x = -1; x <= width; x++)
            {
                if (!IsBorder(x, z)) continue;
                // Joins neighbouring border cells of a row into one footprint. Cells 2 to 5 become
                // a single strip, 2 m long and 0.5 m deep.
                var first = x;
                while (x < width && IsBorder(x + 1, z)) x++;
                var size = new Vector2(x - first + 1, 1) * WalkGrid.Cell;
                yield return new(from + new Vector2(first, z) * WalkGrid.Cell + size / 2, size);
            }

        bool IsBorder(int x, int z)
        {
            if (IsGround(x, z)) return false;
            // Runs through the 3 by 3 cells around this one. Diagonal neighbours count too, which
            // closes the corners of the fence.
            for (var way = 0; way < 9; way++)
                if (IsGround(x + way % 3 - 1, z + way / 3 - 1)) return true;
            return false;
        }

        bool IsGround(int x, int z) => (uint)x < (uint)width && (uint)z < (uint)depth && isGround[z * width + x];
    }
}
