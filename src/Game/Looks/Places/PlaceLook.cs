namespace Game;

public enum FloorKind
{
    Slabs,
    Boards,
    Carpet,
    /// <summary>Uneven ground, such as soil, moss, sand or water.</summary>
    Earth,
}

/// <summary>The look of a place: its light, its colours and its ground. Lengths are in metres.</summary>
[ContentOf("places")]
public sealed class PlaceLook
{
    [FileName] public WorldType world;

    public Color sun;

    /// <summary>The colour of the light from above.</summary>
    public Color sky;

    /// <summary>The colour of the light from below.</summary>
    public Color ground;

    public Color fog;

    /// <summary>The colour of the floor. It is dull, so that shots stand out.</summary>
    public Color floor;

    /// <summary>The colour of walls.</summary>
    public Color accent;

    /// <summary>The colour of objects that give cover.</summary>
    public Color cover;

    /// <summary>The colour of small lights.</summary>
    public Color signal;

    /// <summary>The colour of leaves that a shot knocks off a plant.</summary>
    public Color leaves = Color.Hex("#6DB566");

    /// <summary>The material of low cover that is two metres long.</summary>
    public SurfaceType longCover = SurfaceType.Foliage;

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

    /// <summary>The number of pieces of litter per square metre.</summary>
    public float litter = 0.1f;

    /// <summary>The number of patches of sunlight per square metre.</summary>
    public float sunSpots;

    /// <summary>The usual distance between the models outside the side walls.</summary>
    public float outsideGap = 3.6f;

    /// <summary>How high the sun stands. At 0 it is on the horizon.</summary>
    public float sunHeight = 0.85f;

    /// <summary>How far to the right the sun stands. Below 0 it stands on the left.</summary>
    public float sunSide = -0.95f;

    public float sunStrength = 1.2f, skyStrength = 0.48f, groundStrength = 0.4f;

    public string music = "LanternRow";

    public bool expeditionWorld;

    public static PlaceLook Of(WorldType world) => ContentLibrary.Game.Get<PlaceLook>(world.ToString())
        ?? ContentLibrary.Game.Get<PlaceLook>(nameof(WorldType.CITY))!;

    /// <summary>Returns two shades of the pieces that a shot knocks out of a wall, a thing or a plant.</summary>
    public (Color, Color) GetParticleColorPairForCategory(SurfaceType surface)
    {
        var color = surface switch { SurfaceType.Foliage => leaves, SurfaceType.Metal or SurfaceType.Wood => cover, _ => accent };
        return (Color.Lerp(color, Color.White, 0.3f), color * 0.8f);
    }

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
