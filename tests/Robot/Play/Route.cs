namespace Robot;

/// <summary>
/// Leads the robot round obstacles. The way stays the same for a moment, so that the robot does not turn back and forth.
/// </summary>
sealed class Route
{
    /// <summary>Seconds between two searches for the way.</summary>
    const float LookEvery = 0.4f;

    /// <summary>Metres within which a corner counts as reached.</summary>
    const float Near = 0.2f;

    public const float Shoulders = 0.45f;

    readonly WalkPath path = new();
    readonly Queue<Vector2> corners = new();
    float nextLook;

    /// <summary>Makes <see cref="Towards"/> search for a new way.</summary>
    public void Forget() => nextLook = 0;

    /// <returns>the direction to go in now, with length 1, or zero at the goal</returns>
    public Vector2 Towards(Vector3 goal, Vector3 from)
    {
        if (Time.Now >= nextLook) Look(goal, from);
        while (corners.TryPeek(out var corner) && Vector2.Distance(corner, Battlefield.Flat(from)) < Near) corners.Dequeue();
        var way = (corners.TryPeek(out var next) ? next : Battlefield.Flat(goal)) - Battlefield.Flat(from);
        return way.Length() < Near ? default : Vector2.Normalize(way);
    }

    void Look(Vector3 goal, Vector3 from)
    {
        nextLook = Time.Now + LookEvery;
        corners.Clear();
        Navigation.FindPath(from, goal, path, Shoulders);
        if (path.Status != PathStatus.Invalid)
            foreach (var corner in path.Corners) corners.Enqueue(Battlefield.Flat(corner));
    }
}
