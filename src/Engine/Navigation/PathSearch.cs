using System.Numerics;

namespace Engine;

/// <summary>
/// Finds short ways through a grid. The first search for a goal finds only one way. All later searches for this goal share a
/// <see cref="Field"/> that begins at the goal. This saves time, because many enemies walk to the same player.
/// </summary>
sealed class PathSearch(WalkGrid grid)
{
    const int None = -1;
    const int MostFields = 4;

    const int LongestLeap = 16;

    readonly List<Vector2> way = new(256);
    readonly Field single = new(grid);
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
            var length = Vector2.Distance(from, grid.StandOf(entry)) + field.LengthTo(entry);
            if (length >= least) continue;
            least = length;
            cell = entry;
        }
        if (cell == None) return false;
        for (; cell != None; cell = field.Before(cell)) way.Add(grid.StandOf(cell));
        return true;
    }

    bool Search(Vector2 from, ReadOnlySpan<int> entries, int goal)
    {
        single.Begin(goal);
        foreach (var entry in entries) single.Reach(entry, None, Vector2.Distance(from, grid.StandOf(entry)));
        if (single.LengthTo(goal) == float.MaxValue) return false;
        var first = way.Count;
        for (var cell = goal; cell != None; cell = single.Before(cell)) way.Add(grid.StandOf(cell));
        way.Reverse(first, way.Count - first);
        return true;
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

    Field? FieldTo(int goal)
    {
        foreach (var ready in fields)
            if (ready.Goal == goal) return ready;
        if (Array.IndexOf(lastGoals, goal) < 0)
        {
            lastGoals[asked++ % lastGoals.Length] = goal;
            return null;
        }
        var field = fields.Count < MostFields ? new Field(grid) : fields[0];
        fields.Remove(field);
        fields.Add(field);
        field.Goal = goal;
        field.Begin();
        field.Reach(goal, None, 0);
        return field;
    }

    /// <summary>The shortest ways from one or several cells to all others. A way is computed only when its length is asked for.</summary>
    sealed class Field(WalkGrid grid)
    {
        readonly float[] lengths = new float[grid.Count];
        readonly int[] before = new int[grid.Count];
        readonly bool[] isDone = new bool[grid.Count];
        readonly PriorityQueue<int, uint> open = new(1024);
        int target;

        /// <summary>The goal of the searches that share this field.</summary>
        public int Goal { get; set; } = None;

        /// <param name="target">If only the way to this cell is wanted, the search goes towards it.</param>
        public void Begin(int target = None)
        {
            this.target = target;
            Array.Fill(lengths, float.MaxValue);
            Array.Clear(isDone);
            open.Clear();
        }

        public void Reach(int cell, int from, float length)
        {
            if (length >= lengths[cell]) return;
            lengths[cell] = length;
            before[cell] = from;
            var whole = target == None ? length : length + grid.Estimate(cell, target);
            // The bits of positive numbers have the same order as the numbers, and the queue compares them faster.
            open.Enqueue(cell, BitConverter.SingleToUInt32Bits(whole));
        }

        /// <summary>Searches cell by cell until it comes to this one. Returns <see cref="float.MaxValue"/> if no way leads there.</summary>
        public float LengthTo(int cell)
        {
            while (!isDone[cell] && open.TryDequeue(out var next, out _))
            {
                if (isDone[next]) continue;
                isDone[next] = true;
                var links = grid.LinksOf(next);
                for (var step = 0; step < 8; step++)
                    if ((links >> step & 1) != 0) Reach(grid.NeighbourOf(next, step), next, lengths[next] + WalkGrid.StepLength(step));
            }
            return lengths[cell];
        }

        /// <summary>The cell before this one on the way, or <see cref="None"/> at the start.</summary>
        public int Before(int cell) => before[cell];
    }
}
