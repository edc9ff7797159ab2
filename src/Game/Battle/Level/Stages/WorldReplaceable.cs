namespace Game;

/// <summary>The material of a thing. It decides what the player sees and hears when a shot hits the thing.</summary>
public enum SurfaceType
{
    Default = 0,
    None = 1,
    Stone = 2,

    /// <summary>Shots leave no holes in foliage.</summary>
    Foliage = 3,
    Metal = 4,
    Wood = 5,
}

/// <summary>Tells the kind and the material of a thing in a stage.</summary>
public sealed class WorldReplaceable : Component
{
    public WorldElementType type;
    public SurfaceType category;

    public static SurfaceType SurfaceOf(Collider collider) =>
        (collider.Get<WorldReplaceable>() ?? collider.GetInChildren<WorldReplaceable>() ?? collider.GetInParents<WorldReplaceable>())?.category
        ?? SurfaceType.Default;

    public static SurfaceType SurfaceOf(WorldType world, WorldElementType type) => type switch
    {
        WorldElementType.ShortCube1x1 or WorldElementType.ShortCube2x2 or WorldElementType.Bench => SurfaceType.Wood,
        WorldElementType.ShortCube1x2 => PlaceLook.Of(world).longCover,
        WorldElementType.SmallTree_00 or WorldElementType.SmallTree_01 => SurfaceType.Foliage,
        WorldElementType.TallTree => SurfaceType.Wood,
        WorldElementType.Lamp or WorldElementType.Cube1x1 or WorldElementType.Cube1x2 => SurfaceType.Metal,
        _ => SurfaceType.Stone,
    };
}
