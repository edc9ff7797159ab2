namespace Game;

public enum FloorKind
{
    /// <summary>Square plates with joints.</summary>
    Slabs,
    /// <summary>Boards along the stage's length.</summary>
    Boards,
    /// <summary>A carpet with a pattern like the scales of a fish.</summary>
    Carpet,
    /// <summary>Uneven ground without any pattern: moss, sand, earth.</summary>
    Earth,
}

/// <summary>The colours and the light by which players recognise a place.</summary>
[ContentOf("places")]
public sealed class PlaceLook
{
    [FileName] public WorldType world;

    /// <summary>The colours of the light from the sun, from above and from below, and the colour of things that are far away.</summary>
    public Color sun, sky, ground, fog;

    /// <summary>The colour of the floor. It is dull, so that shots stand out.</summary>
    public Color floor;

    /// <summary>The colours of walls, of things to hide behind, and of small lights.</summary>
    public Color accent, cover, signal;

    public FloorKind floorKind;

    /// <summary>How much of the floor has marks such as zebra crossings, from 0 to 1.</summary>
    public float marks = 0.5f;

    /// <summary>The colour of puddles on the floor; null for a dry place.</summary>
    public Color? puddle;

    /// <summary>The colour of dust or vapour that lies low over the floor.</summary>
    public Color? haze;

    /// <summary>The speed of the wind in metres a second. Wind draws the haze out into ribbons.</summary>
    public float wind;

    /// <summary>The colours of neon signs, whose light lies on the floor.</summary>
    public Color[] neon = [];

    /// <summary>The colour of the thin rain; null for a place without rain.</summary>
    public Color? rain;

    /// <summary>The ground beyond the walls: sea, grass, ballast. If null, the floor goes on.</summary>
    public Color? outside;
    public FloorKind? outsideKind;

    /// <summary>The names of the place's models that stand beyond the side walls.</summary>
    public string[] besides = [];

    /// <summary>Metres between two joints of the floor.</summary>
    public float tile = 1;

    /// <summary>How many small things lie about on a square metre.</summary>
    public float litter = 0.1f;
    /// <summary>How many spots of sunlight lie on a square metre.</summary>
    public float sunSpots;

    /// <summary>Metres between the things that stand outside along the walls.</summary>
    public float outsideGap = 3.6f;

    /// <summary>Where the sun stands. It is on the left if <c>sunSide</c> is negative.</summary>
    public float sunHeight = 0.85f, sunSide = -0.95f;

    public float sunStrength = 1.2f, skyStrength = 0.48f, groundStrength = 0.4f;

    public string music = "LanternRow";

    public bool expeditionWorld;

    public static PlaceLook Of(WorldType world) => ContentLibrary.Game.Get<PlaceLook>(world.ToString())
        ?? ContentLibrary.Game.Get<PlaceLook>(nameof(WorldType.CITY))!;

    public Atmosphere Atmosphere() => new()
    {
        SunDirection = new(sunSide, sunHeight, -0.35f),
        Sun = sun, SunStrength = sunStrength, Sky = sky, SkyStrength = skyStrength,
        Ground = ground, GroundStrength = groundStrength,
        Fog = Color.Lerp(fog, sky, 0.5f) * 0.8f, FogReach = new(30, 66),
        BackdropLow = fog * 0.8f, BackdropMiddle = sky * 0.8f, BackdropHigh = sky * 0.6f,
        Bloom = 0.5f, Contrast = 0.25f, Tint = new(1.03f, 1, 1.02f), Lift = new(0, 0.006f, 0.03f),
    };
}
