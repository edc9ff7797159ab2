using System.Numerics;

namespace Engine;

/// <summary>
/// Finds short ways through a grid. The first search for a goal finds only one way. The second search finds the ways from all cells to this
/// goal, and stores them in a <see cref="Field"/> for later searches. This saves time, because many enemies walk to the same player.
/// </summary>
sealed class PathSearch(WalkGrid grid)
{
    const int None = -1;
    const int MostFields = 4;

    const int LongestLeap = 16;

    readonly float[] walked = new float[grid.Count];
    readonly int[] cameFrom = new int[grid.Count];
    readonly int[] reachedInRound = new int[grid.Count];
    readonly int[] doneInRound = new int[grid.Count];
    int round;

    readonly PriorityQueue<int, float> open = new(1024);
    readonly List<Vector2> way = new(256);

    readonly List<Field> fields = [];
    readonly int[] lastGoals = [None, None, None, None, None, None, None, None];
    int asked;

    public bool Find(Vector2 from, Vector2 to, List<Vector2> corners)
    {
        corners.Clear();
        if (grid.IsClear(from, to))
        {
            corners.Add(from);
            corners.Add(to);
            return true;
        }
        Span<int> entries = stackalloc int[9];
        entries = entries[..grid.FindEntries(from, entries)];
        var goal = grid.EntryAt(to);
        if (entries.IsEmpty || goal == None) return false;
        way.Clear();
        way.Add(from);
        if (!(FieldTo(goal) is { } field ? Follow(field, from, entries) : Search(from, entries, goal))) return false;
        way.Add(to);
        PullStraight(corners);
        return true;
    }

    bool Follow(Field field, Vector2 from, ReadOnlySpan<int> entries)
    {
        var cell = None;
        var least = float.MaxValue;
        foreach (var entry in entries)
        {
            var length = Vector2.Distance(from, grid.StandOf(entry)) + field.Length[entry];
            if (length >= least) continue;
            least = length;
            cell = entry;
        }
        if (cell == None) return false;
        for (; cell != None; cell = field.Next[cell]) way.Add(grid.StandOf(cell));
        return true;
    }

    bool Search(Vector2 from, ReadOnlySpan<int> entries, int goal)
    {
        round++;
        open.Clear();
        foreach (var entry in entries) Reach(entry, None, Vector2.Distance(from, grid.StandOf(entry)), goal);
        Spread(goal);
        if (reachedInRound[goal] != round) return false;
        var first = way.Count;
        for (var cell = goal; cell != None; cell = cameFrom[cell]) way.Add(grid.StandOf(cell));
        way.Reverse(first, way.Count - first);
        return true;
    }

    /// <summary>Searches cell by cell until it reaches the goal. If the goal is <see cref="None"/>, it searches the whole grid.</summary>
    void Spread(int goal)
    {
        while (open.TryDequeue(out var cell, out _))
        {
            if (cell == goal) break;
            if (doneInRound[cell] == round) continue;
            doneInRound[cell] = round;
            var links = grid.LinksOf(cell);
            for (var step = 0; step < 8; step++)
            {
                if ((links >> step & 1) == 0) continue;
                var next = grid.NeighbourOf(cell, step);
                var length = walked[cell] + WalkGrid.StepLength(step);
                if (reachedInRound[next] != round || length < walked[next]) Reach(next, cell, length, goal);
            }
        }
    }

    void Reach(int cell, int from, float length, int goal)
    {
        reachedInRound[cell] = round;
        cameFrom[cell] = from;
        walked[cell] = length;
        open.Enqueue(cell, goal == None ? length : length + grid.Estimate(cell, goal));
    }

    void PullStraight(List<Vector2> corners)
    {
        corners.Add(way[0]);
        for (var at = 0; at < way.Count - 1;)
        {
            var far = at + 1;
            for (var leap = Math.Min(LongestLeap, way.Count - 1 - far); leap > 0; leap /= 2)
                while (far + leap < way.Count && grid.IsClear(way[at], way[far + leap])) far += leap;
            corners.Add(way[far]);
            at = far;
        }
    }

    sealed class Field(int size)
    {
        public int Goal = None;
        public readonly int[] Next = new int[size];
        public readonly float[] Length = new float[size];
    }

    Field? FieldTo(int goal)
    {
        foreach (var ready in fields)
            if (ready.Goal == goal) return ready;
        if (Array.IndexOf(lastGoals, goal) < 0)
        {
            lastGoals[asked++ % lastGoals.Length] = goal;
            return null;
        }
        var field = fields.Count < MostFields ? new Field(grid.Count) : fields[0];
        fields.Remove(field);
        fields.Add(field);
        Fill(field, goal);
        return field;
    }

    void Fill(Field field, int goal)
    {
        round++;
        open.Clear();
        Reach(goal, None, 0, None);
        Spread(None);
        field.Goal = goal;
        cameFrom.CopyTo(field.Next, 0);
        for (var cell = 0; cell < walked.Length; cell++) field.Length[cell] = reachedInRound[cell] == round ? walked[cell] : float.MaxValue;
    }
}
