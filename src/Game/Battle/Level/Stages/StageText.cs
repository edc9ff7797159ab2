namespace Game;

/// <summary>The map of a stage, read from its file (see docs/content.md). Places are in metres from the map's lower left corner.</summary>
public sealed class StageText
{
    /// <summary>The width in metres of the exit, which is a gap in the outer wall. The letter F on the map marks its middle.</summary>
    public const float ExitWidth = 2;

    public int Id { get; internal set; }

    /// <summary>Normally the same as <see cref="Id"/>. In a turned or mirrored copy of a stage, this is the id of the original.</summary>
    public int Plan { get; internal set; }

    public string Comment { get; internal set; } = "";

    /// <summary>x is the width, y the depth.</summary>
    public Vector2 Size { get; internal set; }

    public Vector3 Start { get; internal set; }

    public Vector3 Exit { get; internal set; }

    /// <summary>The direction in which the exit leads out of the stage, in degrees: 0 is away from the camera, 90 to the right.</summary>
    public float ExitFacing { get; internal set; }

    /// <summary>
    /// The points of the outer wall: one side of the exit, then all corners clockwise, then the other side of the exit.
    /// All points lie in the middle of the wall's thickness.
    /// </summary>
    public IReadOnlyList<Vector3> Border { get; internal set; } = [];

    /// <summary>The area in which the camera's target stays. At the edge of the stage, it leaves this area to keep the agent in sight.</summary>
    public StageArea CameraArea { get; internal set; }

    public IReadOnlyList<StageArea> Walls { get; internal set; } = [];

    public IReadOnlyList<StageProp> Props { get; internal set; } = [];

    /// <summary>The places where enemies can stand. Don't change their order: the same seed would then choose other enemies.</summary>
    public IReadOnlyList<StageSpot> Spots { get; internal set; } = [];

    public IReadOnlyList<Vector3> Lootboxes { get; internal set; } = [];

    public IReadOnlyList<StageDoor> Doors { get; internal set; } = [];

    public IReadOnlyList<StagePlate> Plates { get; internal set; } = [];

    public IReadOnlyList<StageRepulsor> Repulsors { get; internal set; } = [];

    public static StageText Read(string path) => Parse(File.ReadAllText(path), path);

    /// <param name="file">for error messages</param>
    public static StageText Parse(string text, string file) => new StageTextReader(text, file).Read();
}
