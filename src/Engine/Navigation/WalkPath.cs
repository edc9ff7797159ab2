using System.Numerics;

namespace Engine;

public enum PathStatus
{
    /// <summary>Leads to the goal, or beside it if something stands there.</summary>
    Complete = 0,

    /// <summary>Leads as near to the goal as the walker can get.</summary>
    Partial = 1,

    Invalid = 2,
}

/// <summary>The way of a walker to a goal. It is calculated only when its corners are read.</summary>
public sealed class WalkPath
{
    readonly List<Vector2> flat = new(32);
    readonly List<Vector3> corners = new(32);
    WalkGrid? grid;
    Vector2 from, to;

    public PathStatus Status { get; private set; } = PathStatus.Invalid;

    /// <summary>The start of the path, each point where it turns, and its end. An invalid path has no corners.</summary>
    public IReadOnlyList<Vector3> Corners
    {
        get
        {
            if (grid == null) return corners;
            if (!grid.FindPath(from, to, flat)) Status = PathStatus.Invalid;
            foreach (var corner in flat) corners.Add(new(corner.X, 0, corner.Y));
            grid = null;
            return corners;
        }
    }

    public float Length => LengthFrom(0);

    public float LengthFrom(int corner)
    {
        var length = 0f;
        for (var i = corner + 1; i < Corners.Count; i++) length += Vector3.Distance(corners[i - 1], corners[i]);
        return length;
    }

    public void Clear()
    {
        Status = PathStatus.Invalid;
        grid = null;
        corners.Clear();
    }

    internal void LeadOnTo(Vector3 goal)
    {
        if (Vector3.Distance(corners[^1], goal) > 0.01f) corners.Add(goal);
    }

    internal void Set(PathStatus status, WalkGrid grid, Vector2 from, Vector2 to)
    {
        Clear();
        Status = status;
        this.grid = grid;
        this.from = from;
        this.to = to;
    }
}
