using System.Numerics;

namespace Engine;

/// <summary>
/// A walking character, which takes up a circle on the ground. <see cref="Steer"/> decides where the walker wants to go. Then the
/// <see cref="Crowd"/> moves the walker, as far as there is room. If <see cref="IsLed"/> is true, a <see cref="CharacterMotor"/> moves it instead.
/// In positions and directions, Y is the scene's z.
/// </summary>
sealed class Pedestrian
{
    const int StepsBetweenPathChecks = 5;
    const float LeastGainToTurnBack = 2;
    const float SameGoalDistance = 1.5f;
    const float ArrivalDistance = 0.02f;

    public WalkSurface? Surface;
    public Vector2 Position, Velocity;
    public float Radius = 0.35f, Speed = 3.5f, Acceleration = 20;

    public bool IsStopped;

    /// <summary>Whether it shoves others aside and never makes way.</summary>
    public bool IsStrong;

    public bool PassesOthers;

    /// <summary>Whether a <see cref="CharacterMotor"/> moves the walker. All other walkers are moved by the <see cref="Crowd"/>.</summary>
    public bool IsLed;

    /// <summary>An extra movement in the next step, in metres.</summary>
    public Vector2 Push;

    /// <summary>Counts down while the walker staggers from a shove.</summary>
    public float StaggerTime;

    /// <summary>The velocity that the walker would have in this step if nothing were in its way.</summary>
    public Vector2 Wish;

    /// <summary>The direction in which the walker wants to go, or zero if the walker does not want to move.</summary>
    public Vector2 Heading;

    /// <summary>Counts up while the walker is stuck.</summary>
    public float BlockedTime;

    /// <summary>Whether the walker waits in a queue. A waiting walker does not count as stuck.</summary>
    public bool IsWaiting;

    /// <summary>Counts down while the walker backs off to let another pass.</summary>
    public float YieldTime;

    /// <summary>The direction in which the walker backs off.</summary>
    public Vector2 YieldWay;

    /// <summary>Walkers are numbered as they join the crowd. If two block each other, the one with the higher number usually backs off.</summary>
    public int Order;

    public int LowestOrderToShove;

    /// <summary>1 or -1: the side on which the walker first tries to pass others.</summary>
    public float Side = 1;

    public WalkPath Path { get; private set; } = new();
    public Vector3 Destination { get; private set; }
    public bool HasPath => Path.Status != PathStatus.Invalid;
    int corner, version, stepsToPathCheck;
    WalkPath oldPath = new();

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
        (Path, oldPath) = (oldPath, Path);
        Path.Clear();
        Surface?.FindPath(new(Position.X, 0, Position.Y), destination, Path, Radius);
        if (HasPath && KeepsWay())
        {
            (Path, oldPath) = (oldPath, Path);
            return true;
        }
        corner = 1;
        stepsToPathCheck = Order % StepsBetweenPathChecks;
        version = Surface?.Version ?? 0;
        return HasPath;
    }

    /// <summary>
    /// Returns true if the walker should stay on its old path, because the new path leads the other way and is hardly shorter.
    /// Without this check, the walker could keep going to and fro.
    /// </summary>
    bool KeepsWay()
    {
        if (oldPath.Status == PathStatus.Invalid || version != Surface!.Version || corner >= oldPath.Corners.Count || Path.Corners.Count < 2)
            return false;
        Vector2 goal = Flat(Path.Corners[^1]), last = Flat(oldPath.Corners[^1]), next = Flat(oldPath.Corners[corner]);
        if (Vector2.Dot(next - Position, CornerAt(1) - Position) >= 0 || Vector2.Distance(goal, last) > SameGoalDistance
            || !Grid!.IsClear(last, goal) || !Grid.IsPassable(Position, next)) return false;
        var left = Vector2.Distance(Position, next) + oldPath.LengthFrom(corner) + Vector2.Distance(last, goal);
        if (Path.Length < left - LeastGainToTurnBack) return false;
        oldPath.LeadOnTo(Path.Corners[^1]);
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
        else if (!IsStopped && HasPath && FollowPath() && RemainingDistance is > ArrivalDistance and var left)
        {
            Heading = Vector2.Normalize(CornerAt(corner) - Position);
            // Slows down before the goal.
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
        if (--stepsToPathCheck > 0) return true;
        stepsToPathCheck = StepsBetweenPathChecks;
        var grid = Grid!;
        while (corner < last && grid.IsPassable(Position, CornerAt(corner + 1))) corner++;
        return grid.IsPassable(Position, CornerAt(corner)) || GoTo(Destination) && Path.Corners.Count > 1;
    }

    Vector2 CornerAt(int index) => Flat(Path.Corners[index]);

    static Vector2 Flat(Vector3 point) => new(point.X, point.Z);
}
