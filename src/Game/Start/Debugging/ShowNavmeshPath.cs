namespace Game;

/// <summary>Draws the path from this object to the target. A circle shows how far the target is from the edge of the walkable ground.</summary>
[AddOn]
public sealed class ShowNavmeshPath : Component
{
    const int CircleParts = 30;

    static readonly Color red = Color.Hex("#FF0000");

    /// <summary>The object to which the path leads. Null means the player.</summary>
    public SceneObject? target;

    /// <summary>Seconds between two updates of the path.</summary>
    public float rate = 0.1f;

    public PathStatus status;

    readonly WalkPath path = new();
    float elapsed;

    protected override void Frame()
    {
        if ((target ?? SceneReferences.Player?.Object) is not { IsDestroyed: false } goal) return;
        elapsed += Time.Delta;
        if (elapsed > rate)
        {
            elapsed -= rate;
            Search(goal.Position);
        }
        for (var i = 1; i < path.Corners.Count; i++) DebugLines.Add(path.Corners[i - 1], path.Corners[i], red);
    }

    void Search(Vector3 goal)
    {
        Navigation.FindPath(Object.Position, goal, path);
        status = path.Status;
        if (!Navigation.NearestEdge(goal, out var edge, out var distance)) return;
        DrawCircle(goal, distance, red);
        DebugLines.Add(edge, edge + Vector3.UnitY, red, rate);
    }

    void DrawCircle(Vector3 center, float radius, Color color)
    {
        var last = center + new Vector3(radius, 0, 0);
        for (var i = 1; i <= CircleParts; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / CircleParts);
            var next = center + new Vector3(cos, 0, sin) * radius;
            DebugLines.Add(last, next, color, rate);
            last = next;
        }
    }
}
