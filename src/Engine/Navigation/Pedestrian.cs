using System.Numerics;

namespace Engine;

/// <summary>One walker of a crowd: a circle on the ground. The Y of a <see cref="Vector2"/> is the scene's z.</summary>
sealed class Pedestrian
{
    /// <summary>After this many steps, a walker checks again whether it can cut a corner or has been pushed off its way.</summary>
    const int StepsBetweenLooks = 5;

    /// <summary>
    /// A walker turns round only for a way that is shorter by this many metres. Otherwise it would dither when the player stands behind a block.
    /// </summary>
    const float TurnBackGain = 2;

    /// <summary>A goal that has moved less than this many metres counts as the same.</summary>
    const float SameGoal = 1.5f;

    /// <summary>A goal this near counts as reached, in metres.</summary>
    const float Arrival = 0.02f;

    public WalkSurface? Surface;
    public Vector2 Position, Velocity;
    public float Radius = 0.35f, Speed = 3.5f, Acceleration = 20;

    public bool IsStopped;

    /// <summary>Whether the walker shoves other walkers aside, as the player does.</summary>
    public bool IsStrong;

    public bool PassesOthers;

    /// <summary>
    /// Whether other code moves this walker and sets <see cref="Wish"/>. Other walkers still make room for this walker.
    /// </summary>
    public bool IsLed;

    /// <summary>An extra movement in the next step, in metres, for example from a shove.</summary>
    public Vector2 Push;

    /// <summary>How many seconds the walker still staggers after a shove. Meanwhile it does not walk, and passes the shove on.</summary>
    public float StaggerTime;

    /// <summary>
    /// <see cref="Heading"/> is the direction in which the walker wants to go, or zero. <see cref="Wish"/> is the velocity that the
    /// walker wants in this step.
    /// </summary>
    public Vector2 Wish, Heading;

    /// <summary>Seconds for which the walker has hardly moved although it wants to.</summary>
    public float BlockedTime;

    /// <summary>Whether the walker stands in a queue: the walker ahead has arrived, or waits too.</summary>
    public bool IsWaiting;

    /// <summary>How many seconds the walker still backs off in a narrow passage.</summary>
    public float YieldTime;
    public Vector2 YieldWay;

    /// <summary>The order of joining the crowd. If two walkers block each other, the later one backs off if it can.</summary>
    public int Order;

    /// <summary>A walker that backs off does not shove walkers whose <see cref="Order"/> is this number or lower.</summary>
    public int GivesWayTo;

    /// <summary>The side on which the walker last passed another walker. The walker tries this side first next time.</summary>
    public float Side = 1;

    public WalkPath Path { get; private set; } = new();
    public Vector3 Destination { get; private set; }
    public bool HasPath => Path.Status != PathStatus.Invalid;
    int corner, version, stepsToLook;
    WalkPath other = new();

    public WalkGrid? Grid => Surface?.GridFor(Radius);

    public void Stand(WalkSurface? surface, Vector2 position)
    {
        Surface = surface;
        Position = position;
        Velocity = Push = Wish = Vector2.Zero;
        if (HasPath) GoTo(Destination);
    }

    public bool GoTo(Vector3 destination)
    {
        Destination = destination;
        (Path, other) = (other, Path);
        Path.Clear();
        Surface?.FindPath(new(Position.X, 0, Position.Y), destination, Path, Radius);
        if (HasPath && KeepsWay())
        {
            (Path, other) = (other, Path);
            return true;
        }
        corner = 1;
        stepsToLook = Order % StepsBetweenLooks;
        version = Surface?.Version ?? 0;
        return HasPath;
    }

    /// <summary>Whether the walker stays on its old path. A walker turns round only for a much shorter path.</summary>
    bool KeepsWay()
    {
        if (other.Status == PathStatus.Invalid || version != Surface!.Version || corner >= other.Corners.Count || Path.Corners.Count < 2)
            return false;
        Vector2 goal = Flat(Path.Corners[^1]), last = Flat(other.Corners[^1]), next = Flat(other.Corners[corner]);
        if (Vector2.Dot(next - Position, CornerAt(1) - Position) >= 0 || Vector2.Distance(goal, last) > SameGoal
            || !Grid!.IsClear(last, goal) || !Grid.IsPassable(Position, next)) return false;
        var left = Vector2.Distance(Position, next) + other.LengthFrom(corner) + Vector2.Distance(last, goal);
        if (Path.Length < left - TurnBackGain) return false;
        other.LeadOnTo(Path.Corners[^1]);
        return true;
    }

    public float RemainingDistance
    {
        get
        {
            if (!HasPath || corner >= Path.Corners.Count) return 0;
            return Vector2.Distance(Position, CornerAt(corner)) + Path.LengthFrom(corner);
        }
    }

    /// <summary>Sets <see cref="Wish"/> and <see cref="Heading"/>. The walker slows down before its goal.</summary>
    public void Steer(float seconds)
    {
        Wish = Heading = Vector2.Zero;
        if (StaggerTime > 0)
        {
            StaggerTime -= seconds;
            Velocity = Vector2.Zero;
            return;
        }
        var speed = Speed;
        if (YieldTime > 0)
        {
            YieldTime -= seconds;
            Heading = YieldWay;
        }
        else if (!IsStopped && HasPath && FollowPath() && RemainingDistance is > Arrival and var left)
        {
            Heading = Vector2.Normalize(CornerAt(corner) - Position);
            speed = MathF.Min(Speed, MathF.Min(MathF.Sqrt(2 * Acceleration * left), left / seconds));
        }
        var change = Heading * speed - Velocity;
        var most = Acceleration * seconds;
        Wish = change.LengthSquared() <= most * most ? Heading * speed : Velocity + change / change.Length() * most;
    }

    bool FollowPath()
    {
        if (version != Surface!.Version) GoTo(Destination);
        if (Path.Corners.Count < 2) return false;
        var last = Path.Corners.Count - 1;
        while (corner < last && Vector2.DistanceSquared(Position, CornerAt(corner)) < 0.01f) corner++;
        if (--stepsToLook > 0) return true;
        stepsToLook = StepsBetweenLooks;
        var grid = Grid!;
        while (corner < last && grid.IsPassable(Position, CornerAt(corner + 1))) corner++;
        return grid.IsPassable(Position, CornerAt(corner)) || GoTo(Destination) && Path.Corners.Count > 1;
    }

    Vector2 CornerAt(int index) => Flat(Path.Corners[index]);

    static Vector2 Flat(Vector3 point) => new(point.X, point.Z);
}
