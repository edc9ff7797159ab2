namespace Game;

public enum FloorKind
{
    Slabs,
    Boards,
    Carpet,
    /// <summary>Any uneven ground: also moss, sand or water.</summary>
    Earth,
}

/// <summary>The look of a place: its light, its colours and its ground. Lengths are in metres.</summary>
[ContentOf("places")]
public sealed class PlaceLook
{
    [FileName] public WorldType world;

    /// <summary>The colours of the sunlight, the light from above, the light from below, and the fog.</summary>
    public Color sun, sky, ground, fog;

    /// <summary>The colour of the floor. It is dull, so that shots stand out.</summary>
    public Color floor;

    /// <summary>The colours of walls, of cover and of small lights.</summary>
    public Color accent, cover, signal;

    public FloorKind floorKind;

    /// <summary>The share of the floor with painted marks.</summary>
    public float marks = 0.5f;

    public Color? puddle;

    /// <summary>The colour of the haze that lies low over the floor, or null if there is none.</summary>
    public Color? haze;

    /// <summary>How fast the wind moves the haze, in metres a second.</summary>
    public float wind;

    /// <summary>Coloured lights on the floor.</summary>
    public Color[] neon = [];

    public Color? rain;

    /// <summary>The colour of the ground outside the walls. If it is null, the ground is a little darker than the floor.</summary>
    public Color? outside;
    public FloorKind? outsideKind;

    /// <summary>Models that stand outside the side walls.</summary>
    public string[] besides = [];

    public float tile = 1;

    // How many there are on a square metre.
    public float litter = 0.1f;
    public float sunSpots;

    /// <summary>The usual distance between two <see cref="besides"/>.</summary>
    public float outsideGap = 3.6f;

    /// <summary>The direction to the sun: upwards, and to the right.</summary>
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
