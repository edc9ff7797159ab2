namespace Game;

/// <summary>A rectangle of ground.</summary>
public readonly record struct StageArea(float MinX, float MinZ, float MaxX, float MaxZ)
{
    public Vector3 Centre => new((MinX + MaxX) / 2, 0, (MinZ + MaxZ) / 2);

    public Vector2 Size => new(MaxX - MinX, MaxZ - MinZ);

    public StageArea Moved(Vector3 way) => new(MinX + way.X, MinZ + way.Z, MaxX + way.X, MaxZ + way.Z);

    public Vector3 Clamp(Vector3 place) => new(Math.Clamp(place.X, MinX, MaxX), place.Y, Math.Clamp(place.Z, MinZ, MaxZ));
}

/// <summary>A thing that stands in a stage, such as a wall or a lamp. Turn is in degrees.</summary>
public readonly record struct StageProp(WorldElementType Type, Vector3 Position, float Turn);

/// <summary>A place where an enemy may appear. Category can allow several kinds of enemies.</summary>
public sealed record StageSpot(Vector3 Position, EnemyCategory Category)
{
    public bool CanBeElite { get; init; }

    public bool CanBeMiniboss { get; init; }

    /// <summary>If the stage's <see cref="IGameMode.GetDensity">density</see> is lower than this number, the spot may stay empty.</summary>
    public int Density { get; init; } = 1;

    /// <summary>Spots with the same group number get the same kind of enemy where possible. 0 means that the spot has no group.</summary>
    public int Group { get; init; }

    public float Facing { get; init; }

    /// <summary>The steps that the enemy repeats until it is disturbed.</summary>
    public IReadOnlyList<PatrolStep> Patrol { get; init; } = [];
}

public enum PatrolAction
{
    Wait,
    Walk,
    Look,
    LookAround,
}

public readonly record struct PatrolStep(PatrolAction Action, Vector3 Place, float Seconds);

/// <summary>A piece of wall that slides aside, or turns by some degrees.</summary>
public sealed record StageDoor(StageArea Area, Vector3 Slide, float Turn);

/// <summary>A plate in the floor that opens the door.</summary>
public sealed record StagePlate(Vector3 Position, StageDoor Door);

public readonly record struct StageRepulsor(Vector3 Position, float Force, float Radius);
