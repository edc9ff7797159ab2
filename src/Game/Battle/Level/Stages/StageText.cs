namespace Game;

/// <summary>
/// One stage as its file draws it (see docs/content.md). Places are in metres: x from the left edge of the map, z from its lower edge, where the
/// player comes in.
/// </summary>
public sealed class StageText
{
    /// <summary>The width of the exit, which is a gap in the outer wall. The exit's letter marks the middle of the gap.</summary>
    public const float ExitWidth = 2;

    public int Id { get; internal set; }

    /// <summary>A turned or mirrored copy has the id of its original here. Other stages have their own id.</summary>
    public int Plan { get; internal set; }

    public string Comment { get; internal set; } = "";

    /// <summary>The size of the map: x to the right, y from the near edge to the far edge.</summary>
    public Vector2 Size { get; internal set; }

    public Vector3 Start { get; internal set; }

    public Vector3 Exit { get; internal set; }

    /// <summary>The direction that leads out through the exit, in degrees: 0 leads away from the camera.</summary>
    public float ExitFacing { get; internal set; }

    /// <summary>
    /// The middle line of the outer wall, which is one metre thick. Seen from above, the line runs clockwise from one side of the exit
    /// to the other. Each part runs along x or along z.
    /// </summary>
    public IReadOnlyList<Vector3> Border { get; internal set; } = [];

    /// <summary>The area that the camera's target may not leave.</summary>
    public StageArea CameraArea { get; internal set; }

    public IReadOnlyList<StageArea> Walls { get; internal set; } = [];

    public IReadOnlyList<StageProp> Props { get; internal set; } = [];

    /// <summary>If the order of the spots changes, the same seed gives other enemies.</summary>
    public IReadOnlyList<StageSpot> Spots { get; internal set; } = [];

    public IReadOnlyList<Vector3> Lootboxes { get; internal set; } = [];

    public IReadOnlyList<StageDoor> Doors { get; internal set; } = [];

    public IReadOnlyList<StagePlate> Plates { get; internal set; } = [];

    public IReadOnlyList<StageRepulsor> Repulsors { get; internal set; } = [];

    /// <summary>Throws a <see cref="ContentException"/> with line and reason if the file has a fault.</summary>
    public static StageText Read(string path) => Parse(File.ReadAllText(path), path);

    /// <summary><paramref name="file"/> names the stage in messages.</summary>
    public static StageText Parse(string text, string file) => new StageTextReader(text, file).Read();
}
