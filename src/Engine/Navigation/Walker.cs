using System.Numerics;

namespace Engine;

/// <summary>
/// Makes an object walk to a destination, around walls and other walkers. In each physics step the <see cref="Crowd"/> moves the walker's
/// <see cref="Pedestrian"/>, and the object follows.
/// </summary>
public sealed class Walker : Component
{
    Body body = null!;
    bool movesObject = true;

    internal Pedestrian Pedestrian { get; } = new();

    public float Speed { get => Pedestrian.Speed; set => Pedestrian.Speed = value; }

    public float Acceleration { get => Pedestrian.Acceleration; set => Pedestrian.Acceleration = value; }

    public float Radius { get; set; } = 0.35f;

    public float WorldRadius => Radius * Object.Scale.X;

    /// <summary>The place to which the walker goes. If it is out of reach, the walker goes as near as it can.</summary>
    public Vector3 Destination
    {
        get => HasPath ? Pedestrian.Destination : Object.Position;
        set => Pedestrian.GoTo(value);
    }

    public bool HasPath => Pedestrian.HasPath;

    public float RemainingDistance => Pedestrian.RemainingDistance;

    /// <summary>If true, the walker stands still, but keeps its destination.</summary>
    public bool IsStopped { get => Pedestrian.IsStopped; set => Pedestrian.IsStopped = value; }

    /// <summary>The velocity of the walker's own movement, without pushes from others.</summary>
    public Vector3 Velocity
    {
        get => new(Pedestrian.Velocity.X, 0, Pedestrian.Velocity.Y);
        set => Pedestrian.Velocity = new(value.X, value.Z);
    }

    /// <summary>Set this to false while other code moves the object, as in a jump.</summary>
    public bool MovesObject
    {
        get => movesObject;
        set
        {
            if (movesObject == value) return;
            movesObject = value;
            if (!value) Pedestrian.Surface = null;
            else if (IsActive) Land(Object.Position);
        }
    }

    /// <summary>If true, the walker passes through other walkers, but not through walls.</summary>
    public bool PassesOthers { get => Pedestrian.PassesOthers; set => Pedestrian.PassesOthers = value; }

    public bool IsOnSurface => Pedestrian.Surface != null;

    public void ClearPath() => Pedestrian.Path.Clear();

    /// <summary>Puts the object at this place, or at the nearest one with room.</summary>
    public void Warp(Vector3 place)
    {
        Land(place);
        body.Position = Pedestrian.Surface != null ? PlaceOnGround : place;
    }

    /// <summary>Moves the walker by this offset in the next physics step, as far as there is room.</summary>
    public void Move(Vector3 offset) => Pedestrian.Push += new Vector2(offset.X, offset.Z);

    public bool FindPath(Vector3 to, WalkPath path) => Navigation.FindPath(Object.Position, to, path, Pedestrian.Radius);

    public Vector3 NearestReachable(Vector3 to) => Pedestrian.Surface?.NearestReachable(Object.Position, to, Pedestrian.Radius) ?? Object.Position;

    protected override void Created()
    {
        body = Object.GetOrAdd<Body>();
        body.IsKinematic = true;
    }

    protected override void Enabled()
    {
        Pedestrian.Radius = WorldRadius;
        ClearPath();
        Land(Object.Position);
        Navigation.Join(this);
    }

    protected override void Disabled()
    {
        Navigation.Leave(this);
        ClearPath();
        Pedestrian.Surface = null;
    }

    /// <summary>If other code has moved the object, moves the pedestrian there too.</summary>
    internal void BeginStep()
    {
        if (!movesObject) return;
        var place = body.Position;
        if (Pedestrian.Surface is { } surface && Navigation.Has(surface) &&
            Vector2.DistanceSquared(WalkSurface.Flat(place), Pedestrian.Position) < 1e-5f)
        {
            if (body.TakeTarget() is { } target) Pedestrian.Push += WalkSurface.Flat(target - place);
        }
        else Land(place);
    }

    internal void EndStep()
    {
        if (!movesObject || Pedestrian.Surface == null) return;
        var place = PlaceOnGround;
        if (place != body.Position) body.MoveTo(place);
    }

    Vector3 PlaceOnGround => new(Pedestrian.Position.X, 0, Pedestrian.Position.Y);

    void Land(Vector3 place)
    {
        var surface = Navigation.SurfaceNear(place, within: 4, out place, Pedestrian.Radius);
        Pedestrian.Stand(surface, WalkSurface.Flat(place));
    }
}
