namespace Robot;

/// <summary>Leads the robot round obstacles. Keeps a path for a moment, so that the robot does not turn back and forth.</summary>
sealed class Route
{
    const float SecondsBetweenSearches = 0.4f;
    const float CornerReach = 0.2f;

    public const float Shoulders = 0.45f;

    readonly WalkPath path = new();
    readonly Queue<Vector2> corners = new();
    float nextSearch;

    public void Forget() => nextSearch = 0;

    /// <returns>the direction to walk in; zero at the goal</returns>
    public Vector2 Towards(Vector3 goal, Vector3 from)
    {
        if (Time.Now >= nextSearch) FindWay(goal, from);
        while (corners.TryPeek(out var corner) && Vector2.Distance(corner, Battlefield.Flat(from)) < CornerReach) corners.Dequeue();
        var way = (corners.TryPeek(out var next) ? next : Battlefield.Flat(goal)) - Battlefield.Flat(from);
        return way.Length() < CornerReach ? default : Vector2.Normalize(way);
    }

    void FindWay(Vector3 goal, Vector3 from)
    {
        nextSearch = Time.Now + SecondsBetweenSearches;
        corners.Clear();
        // Between a box and a wall there can be a gap that only just lets the agent through. There the usual way ends, or begins behind the box.
        var isWide = Navigation.FindPath(from, goal, path, Shoulders) && path.Corners is [var start, ..] && Vector3.Distance(start, from) < Shoulders;
        if (!isWide) Navigation.FindPath(from, goal, path);
        if (path.Status != PathStatus.Invalid)
            foreach (var corner in path.Corners) corners.Enqueue(Battlefield.Flat(corner));
    }
}
