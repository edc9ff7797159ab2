using System.Collections.Concurrent;

namespace Game;

/// <summary>
/// The models of each place. If a place lacks a model, the game usually takes the city's model and repaints it.
/// An object that gives cover needs a model that reaches hardly beyond its collider.
/// </summary>
public static class PlaceModels
{
    static readonly ConcurrentDictionary<(WorldType, string), Model> repainted = new();

    public static Model Get(WorldType world, WorldElementType element) => Get(world, NameOf(element));

    public static Model Get(WorldType world, string name)
    {
        // A place with only one kind of house uses that kind everywhere.
        var isMissing = !GameModels.All.Has($"{world}.{name}");
        var isHouse = name.StartsWith("Facade_", StringComparison.Ordinal);
        if (isMissing && isHouse && GameModels.All.Has($"{world}.Facade_0")) name = "Facade_0";
        var own = $"{world}.{name}";
        if (world == WorldType.CITY || GameModels.All.Has(own)) return GameModels.Get(own);
        return repainted.GetOrAdd((world, name), static key =>
            GameModels.All.Build($"{WorldType.CITY}.{key.Item2}", paints: Paints(key.Item1)));
    }

    /// <summary>Loads the models that every stage of the place needs.</summary>
    public static void ReadUsual(WorldType world)
    {
        foreach (var name in (ReadOnlySpan<string>)["Landmark", "Facade_0", "Fence", "Kerb", "Block"])
            if (GameModels.All.Has($"{world}.{name}")) Get(world, name);
    }

    static string NameOf(WorldElementType element) => element switch
    {
        WorldElementType.Side_SmallTree_00 => nameof(WorldElementType.SmallTree_00),
        WorldElementType.Side_SmallTree_01 => nameof(WorldElementType.SmallTree_01),
        WorldElementType.Side_TallTree => nameof(WorldElementType.TallTree),
        >= WorldElementType.SidePropBlock_00a and <= WorldElementType.SidePropBlock_03b => "SidePropBlock",
        WorldElementType.SideLongObject_a or WorldElementType.SideLongObject_b => "SideLongObject",
        WorldElementType.WallLarge or WorldElementType.WallMedium or WorldElementType.WallSmall or WorldElementType.Background_Wall
            or (>= WorldElementType.Wall_Corner_00 and <= WorldElementType.Wall_Angle_60) => "Fence",
        _ => element.ToString(),
    };

    static Dictionary<string, Color?> Paints(WorldType world)
    {
        var look = PlaceLook.Of(world);
        return new()
        {
            ["city.stone"] = look.accent, ["city.pale"] = Color.Lerp(look.accent, Color.White, 0.3f), ["city.brick"] = look.cover,
            ["city.iron"] = Color.Lerp(look.cover, Color.Black, 0.6f), ["city.signal"] = look.signal,
        };
    }
}
