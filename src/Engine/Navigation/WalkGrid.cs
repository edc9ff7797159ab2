/*
 * Turns ground flags and footprints into a graph of cells, and answers questions about room,
 * straight lines and slides for walkers of one radius. The constructor lists the footprints near
 * each cell, gives open cells a stand, links neighbours and labels connected areas, and each step
 * reads what the one before it wrote. After that the map stays as it is, so a changed surface
 * needs a new grid. Questions about a point look only at the footprints listed for its cell,
 * except for the edge distance. Paths come from a search that walks the links and straightens the
 * result with the line test here.
 */
using System.Numerics;

namespace Engine;

/// <summary>
/// A map of the ground for walkers of one size, divided into square cells. Each open cell has a stand: a point where a walker has room.
/// Neighbouring cells are linked if a walker can go from one stand to the other. Linked cells form an area, which walkers can't leave.
/// </summary>
sealed class WalkGrid
{
    public const float Cell = 0.5f;
    /// <summary>
    /// Slack in metres against rounding. PushOut moves a point half of this beyond the wanted room
    /// and IsFree allows the whole of it, so a point that was just pushed clear of a footprint also
    /// passes the test.
    /// </summary>
    const float Tolerance = 0.001f;

    /// <summary>Spare room around a walker. Without it, walkers get caught in narrow gaps.</summary>
    const float ExtraRoom = 0.02f;
    /// <summary>
    /// The longest way, in metres, on which IsPassable tries to slide. It covers the step between
    /// neighbouring stands, even a diagonal one of about 0.71 m whose ends were moved.
    /// </summary>
    const float LongestSlide = 1.5f;
    const int Closed = -1;

    readonly Vector2 origin;
    readonly int width, depth;
    readonly Footprint[] footprints;

    readonly Vector2[] stands;
    /// <summary>
    /// Holds -1 for a closed cell and 0 for an open cell that has no label yet. After construction,
    /// open cells have labels from 1 upwards.
    /// </summary>
    readonly int[] areas;
    readonly byte[] links;
    /// <summary>
    /// The lists of all cells lie end to end in nearFootprints. The list of a cell begins at
    /// nearStart[cell] and ends before nearStart[cell + 1].
    /// </summary>
    readonly int[] nearStart, nearFootprints;
    /// <summary>
    /// The number of the last line test that looked at each footprint. IsClear compares it with
    /// look, so nothing has to be reset between tests. Tests on one grid share this state and must
    /// not overlap.
    /// </summary>
    readonly int[] seen;
    int look;

    readonly PathSearch search;

    public WalkGrid(Vector2 origin, int width, int depth, bool[] isGround, Footprint[] footprints, float radius)
    {
        this.origin = origin;
        this.width = width;
        this.depth = depth;
        this.footprints = footprints;
        Radius = radius;
        stands = new Vector2[width * depth];
        areas = new int[width * depth];
        links = new byte[width * depth];
        seen = new int[footprints.Length];
        (nearStart, nearFootprints) = FindNearFootprints();
        // Needs the lists of near footprints, and the links need the stands. The search comes last
        // because it sizes its arrays by Count.
        FindStands(isGround);
        LinkNeighbours();
        LabelAreas();
        search = new(this);
    }

    public float Radius { get; }

    public int Count => stands.Length;
    public Vector2 StandOf(int cell) => stands[cell];
    public byte LinksOf(int cell) => links[cell];
    public bool IsOpen(int cell) => areas[cell] != Closed;

    /// <summary>
    /// Checks no borders, so a step off the side would land in another row. Call it only for a way
    /// whose bit is set in LinksOf.
    /// </summary>
    public int NeighbourOf(int cell, int way) => cell + Ways[way].x + Ways[way].z * width;

    /// <summary>The steps from a cell to its eight neighbours, in the order of the bits in <see cref="links"/>.</summary>
    static readonly (int x, int z)[] Ways = [(1, 0), (1, 1), (0, 1), (-1, 1), (-1, 0), (-1, -1), (0, -1), (1, -1)];

    /// <summary>
    /// Odd ways are the diagonal ones, so this depends on the order of Ways.
    /// </summary>
    public static float StepLength(int way) => (way & 1) == 0 ? Cell : Cell * 1.41421356f;

    /// <summary>The length of the walk if nothing stood in the way.</summary>
    public float Estimate(int from, int to)
    {
        // Goes diagonally along the shorter side and straight for the rest: 5 columns and 2 rows
        // give 0.5 * (5 + 0.83), about 2.91 m. Apart from rounding, this is never more than the
        // steps add up to, which PathSearch needs to find the shortest way to a target.
        int x = Math.Abs(from % width - to % width), z = Math.Abs(from / width - to / width);
        return Cell * (Math.Max(x, z) + 0.41421356f * Math.Min(x, z));
    }

    public int CellAt(Vector2 point)
    {
        // An open cell counts for every point in it. A point in a closed cell, such as one close
        // to a wall, takes the nearest stand that it can reach.
        var (x, z) = Column(point);
        return IsInside(x, z) && IsOpen(z * width + x) ? z * width + x : EntryAt(point);
    }

    /// <summary>Returns the nearest cell to which a walker can go directly from this point, or -1 if there is none nearby.</summary>
    public int EntryAt(Vector2 point)
    {
        Span<int> entries = stackalloc int[9];
        var best = Closed;
        foreach (var cell in entries[..FindEntries(point, entries)])
            if (best == Closed || Vector2.DistanceSquared(stands[cell], point) < Vector2.DistanceSquared(stands[best], point)) best = cell;
        return best;
    }

    /// <summary>Finds all nearby cells to which a walker can go directly from this point. Returns how many it found, at most 9.</summary>
    public int FindEntries(Vector2 point, Span<int> entries)
    {
        var (x, z) = Column(point);
        var found = 0;
        // Looks at the cell of the point and the eight around it, cut off at the border of the
        // grid. The span must therefore have room for 9.
        for (var nz = Math.Max(z - 1, 0); nz <= Math.Min(z + 1, depth - 1); nz++)
            for (var nx = Math.Max(x - 1, 0); nx <= Math.Min(x + 1, width - 1); nx++)
                if (IsOpen(nz * width + nx) && IsPassable(point, stands[nz * width + nx])) entries[found++] = nz * width + nx;
        return found;
    }

    public int AreaAt(Vector2 point) => CellAt(point) is >= 0 and var cell ? areas[cell] : Closed;

    /// <summary>
    /// The first test keeps clear of footprints. The second rejects places from which no open cell
    /// can be reached, such as bare cells without ground.
    /// </summary>
    public bool HasRoom(Vector2 point) => IsFree(point, Radius) && CellAt(point) >= 0;

    bool IsFree(Vector2 point, float room)
    {
        var (x, z) = Column(point);
        if (!IsInside(x, z)) return false;
        foreach (var index in FootprintsNear(z * width + x))
            if (footprints[index].DistanceTo(point) < room - Tolerance) return false;
        return true;
    }

    /// <summary>Finds the nearest place with room for a walker, or returns false if none is near. Searches all areas unless one is given.</summary>
    public bool Nearest(Vector2 point, float within, out Vector2 place, int area = Closed)
    {
        place = point;
        // A point that already suits is returned unchanged, so walkers with room are not drawn to
        // the middle of a cell.
        if (HasRoom(point) && (area == Closed || AreaAt(point) == area)) return true;
        // Squared, like the distances in Offer. Starting at the limit rejects everything farther
        // away than asked.
        var best = within * within;
        var isFound = false;
        // Pushing the point out often gives a place much closer than the next stand, for example
        // right beside a wall. It can also fail or end in another area, so it is tested like any
        // other place.
        var pushed = PushOut(point, Radius);
        if (HasRoom(pushed) && (area == Closed || AreaAt(pushed) == area)) Offer(pushed, ref place);
        var (fromX, fromZ) = Column(point - new Vector2(within));
        var (toX, toZ) = Column(point + new Vector2(within));
        for (var z = Math.Max(fromZ, 0); z <= Math.Min(toZ, depth - 1); z++)
            for (var x = Math.Max(fromX, 0); x <= Math.Min(toX, width - 1); x++)
                if (IsOpen(z * width + x) && (area == Closed || areas[z * width + x] == area)) Offer(stands[z * width + x], ref place);
        return isFound;

        void Offer(Vector2 candidate, ref Vector2 place)
        {
            var distance = Vector2.DistanceSquared(candidate, point);
            if (distance > best) return;
            best = distance;
            place = candidate;
            isFound = true;
        }
    }

    /// <summary>True if a walker can go directly from one point to the other. It may slide round a corner on the way.</summary>
    public bool IsPassable(Vector2 from, Vector2 to)
    {
        if (IsClear(from, to)) return true;
        const float pace = 0.1f;
        var paces = Vector2.Distance(from, to) / pace;
        // The product is simply the distance. The line must also be clear for half the radius, so
        // that a slide can round a corner but not go through or around a whole obstacle.
        if (paces * pace > LongestSlide || !IsClear(from, to, Radius / 2)) return false;
        // Allows half as many paces again for the detour, plus one: 1 m takes 10 paces straight
        // and gets about 16. The limit also ends a slide that is stuck against an obstacle.
        for (paces = paces * 1.5f + 1; paces > 0; paces--)
        {
            var left = to - from;
            if (left.LengthSquared() < 0.03f * 0.03f) return true;
            from = PushOut(from + left * MathF.Min(1, pace / left.Length()), Radius + ExtraRoom);
            if (!IsFree(from, Radius + ExtraRoom)) return false;
        }
        return false;
    }

    /// <summary>True if a walker can go straight from one point to the other without touching an obstacle.</summary>
    public bool IsClear(Vector2 from, Vector2 to) => IsClear(from, to, Radius - Tolerance);

    bool IsClear(Vector2 from, Vector2 to, float room)
    {
        look++;
        var (x, z) = Column(from);
        var (endX, endZ) = Column(to);
        if (!IsInside(x, z) || !IsInside(endX, endZ)) return false;
        var along = to - from;
        int stepX = along.X > 0 ? 1 : -1, stepZ = along.Y > 0 ? 1 : -1;
        var start = (from - origin) / Cell;
        var pace = new Vector2(Pace(along.X), Pace(along.Y));
        // Both parts tell at which share of the whole line it crosses the next cell border on that
        // axis. The smaller one is crossed first.
        var next = new Vector2(stepX > 0 ? x + 1 - start.X : start.X - x, stepZ > 0 ? z + 1 - start.Y : start.Y - z) * pace;
        // The number of borders to cross is known beforehand: from cell (2, 3) to (5, 4) it is 3 +
        // 1, so five cells are looked at.
        for (var left = Math.Abs(endX - x) + Math.Abs(endZ - z); ; left--)
        {
            foreach (var index in FootprintsNear(z * width + x))
            {
                // A large footprint is listed in many cells, but one test against the whole line
                // is enough.
                if (seen[index] == look) continue;
                seen[index] = look;
                if (footprints[index].IsInTheWay(from, to, room)) return false;
            }
            if (left == 0) return true;
            if (next.X < next.Y)
            {
                x += stepX;
                next.X += pace.X;
            }
            else
            {
                z += stepZ;
                next.Y += pace.Y;
            }
            if (!IsInside(x, z)) return false;
        }

        // The share of the line between two borders on one axis, such as 0.25 for a move of 2 m.
        // The huge number avoids dividing by almost zero.
        static float Pace(float move) => MathF.Abs(move) < 1e-6f ? 1e9f : Cell / MathF.Abs(move);
    }

    /// <summary>Returns where a walker arrives if it tries to move by the offset. It slides along obstacles, and does not leave its area.</summary>
    public Vector2 Move(Vector2 from, Vector2 offset)
    {
        // No step is longer than half a radius, so a walker can't jump over a thin obstacle. With
        // a radius of 0.35, an offset of 0.5 takes 3 steps. A zero offset takes none and returns
        // the start.
        var steps = (int)MathF.Ceiling(offset.Length() / (Radius / 2));
        for (var step = 0; step < steps; step++)
        {
            var next = PushOut(from + offset / steps, Radius);
            // Stops at the last good place instead of undoing the whole move.
            if (!HasRoom(next) || AreaAt(next) != AreaAt(from)) return from;
            from = next;
        }
        return from;
    }

    public float EdgeDistance(Vector2 point, out Vector2 edge)
    {
        var nearest = float.MaxValue;
        edge = point;
        // Goes through all footprints, because the lists of the cells leave out distant ones.
        // Without footprints, the distance is float.MaxValue and the edge is the point itself.
        foreach (var footprint in footprints)
        {
            var distance = footprint.DistanceTo(point, out var away);
            if (distance >= nearest) continue;
            nearest = distance;
            edge = point - away * distance;
        }
        return nearest;
    }

    public bool FindPath(Vector2 from, Vector2 to, List<Vector2> corners) => search.Find(from, to, corners);

    Vector2 PushOut(Vector2 point, float room)
    {
        // Leaving one footprint can lead into the next, as in a corner, so it tries up to four
        // times. The result may still lack room, and callers must test it.
        for (var round = 0; round < 4; round++)
        {
            var (x, z) = Column(point);
            if (!IsInside(x, z)) break;
            var isFree = true;
            foreach (var index in FootprintsNear(z * width + x))
            {
                var distance = footprints[index].DistanceTo(point, out var away);
                if (distance >= room) continue;
                point += away * (room - distance + Tolerance / 2);
                isFree = false;
            }
            if (isFree) break;
        }
        return point;
    }

    (int x, int z) Column(Vector2 point)
    {
        // Rounds down instead of towards zero. Otherwise a point 0.2 m before the origin would
        // fall into column 0 and count as inside.
        var place = (point - origin) / Cell;
        return ((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y));
    }

    /// <summary>
    /// As an unsigned number, -1 becomes very large, so one comparison checks both ends.
    /// </summary>
    bool IsInside(int x, int z) => (uint)x < (uint)width && (uint)z < (uint)depth;

    ReadOnlySpan<int> FootprintsNear(int cell) => nearFootprints.AsSpan(nearStart[cell], nearStart[cell + 1] - nearStart[cell]);

    Vector2 CentreOf(int cell) => origin + new Vector2(cell % width + 0.5f, cell / width + 0.5f) * Cell;

    (int[] start, int[] near) FindNearFootprints()
    {
        // Counts first and fills later. Counts of 2, 0 and 3 become the starts 0, 2, 2 and 5, and
        // the copy in filled then moves on as each list is written. Both visits must report the
        // same pairs.
        var counts = new int[Count + 1];
        Visit((cell, _) => counts[cell + 1]++);
        for (var cell = 0; cell < Count; cell++) counts[cell + 1] += counts[cell];
        var filled = counts.AsSpan(0, Count).ToArray();
        var found = new int[counts[Count]];
        Visit((cell, index) => found[filled[cell]++] = index);
        return (counts, found);

        void Visit(Action<int, int> touches)
        {
            // Half the diagonal of a cell. Added to the radius, it finds footprints that are too
            // close to any point of the cell, not only to its centre.
            const float halfCell = Cell * 0.70710678f;
            for (var index = 0; index < footprints.Length; index++)
            {
                var reach = new Vector2(footprints[index].Reach + Radius + Cell);
                var (fromX, fromZ) = Column(footprints[index].Centre - reach);
                var (toX, toZ) = Column(footprints[index].Centre + reach);
                for (var z = Math.Max(fromZ, 0); z <= Math.Min(toZ, depth - 1); z++)
                    for (var x = Math.Max(fromX, 0); x <= Math.Min(toX, width - 1); x++)
                        if (footprints[index].DistanceTo(CentreOf(z * width + x)) < Radius + halfCell + 0.01f)
                            touches(z * width + x, index);
            }
        }
    }

    void FindStands(bool[] isGround)
    {
        for (var cell = 0; cell < Count; cell++)
        {
            areas[cell] = Closed;
            stands[cell] = CentreOf(cell);
            if (!isGround[cell]) continue;
            // Prefers a stand with a quarter of the radius to spare and settles for less in narrow
            // places: 0.44 m, then 0.37 m for a radius of 0.35. Cells without footprints nearby
            // keep their centre.
            if (FootprintsNear(cell).Length > 0 && !FindStand(cell, Radius * 1.25f) && !FindStand(cell, Radius + ExtraRoom)) continue;
            areas[cell] = 0;
        }
    }

    /// <summary>Moves a cell's stand away from obstacles. Returns false if it finds no free place in the cell.</summary>
    bool FindStand(int cell, float room)
    {
        var point = PushOut(CentreOf(cell), room);
        var offset = Vector2.Abs(point - CentreOf(cell));
        // The stand must stay in its own cell, give or take 1 cm, since the searches around a
        // point expect it there.
        if (MathF.Max(offset.X, offset.Y) > Cell / 2 + 0.01f) return false;
        if (!IsFree(point, Radius + ExtraRoom)) return false;
        stands[cell] = point;
        return true;
    }

    void LinkNeighbours()
    {
        // Four ways are enough, because each pair is then met once and linked in both directions.
        // The opposite of a way is four further on: way 1 sets bit 1 here and bit 5 in the other
        // cell.
        for (var cell = 0; cell < Count; cell++)
            for (var way = 0; way < 4; way++)
            {
                var (x, z) = (cell % width + Ways[way].x, cell / width + Ways[way].z);
                var other = z * width + x;
                if (!IsOpen(cell) || !IsInside(x, z) || !IsOpen(other)) continue;
                // The costly test is needed only if a footprint is near one of the two cells.
                if ((FootprintsNear(cell).Length > 0 || FootprintsNear(other).Length > 0) && !IsPassable(stands[cell], stands[other])) continue;
                links[cell] |= (byte)(1 << way);
                links[other] |= (byte)(1 << way + 4);
            }
    }

    void LabelAreas()
    {
        // Spreads each label along the links until no cell without a label is left. Comparing two
        // labels then tells whether a way exists, without a search.
        var label = 0;
        var open = new Stack<int>();
        for (var first = 0; first < Count; first++)
        {
            if (areas[first] != 0) continue;
            areas[first] = ++label;
            open.Push(first);
            while (open.TryPop(out var cell))
                for (var way = 0; way < 8; way++)
                {
                    if ((links[cell] >> way & 1) == 0) continue;
                    var other = NeighbourOf(cell, way);
                    if (areas[other] != 0) continue;
                    areas[other] = label;
                    open.Push(other);
                }
        }
    }
}
