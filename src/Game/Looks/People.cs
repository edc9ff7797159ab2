using System.Collections.Concurrent;

namespace Game;

/// <summary>The looks of agents and enemies. An elite enemy looks like the ordinary enemy, but has other colours and a taller hat.</summary>
public static class People
{
    /// <summary>The detail of figures near the camera. Figures in the battle have a detail of 1.</summary>
    public const float NearEye = 1.7f;

    const float HatBegins = 0.37f;          // above the neck, in metres

    static readonly ConcurrentDictionary<(string, bool, float), FigureBody> bodies = new();
    static readonly ConcurrentDictionary<(Mesh, WorldType), FigureBody> bodiesByPlace = new();
    static readonly Color EliteGold = Color.Hex("#F2D28A");

    public static FigureBody Body(string look, bool isElite = false, float detail = 1) =>
        bodies.GetOrAdd((look, isElite, detail), static key => Build(key.Item1, key.Item2, key.Item3));

    public static void Dress(Figure figure, EnemyType kind)
    {
        var name = kind.ToString();
        var isElite = !GameModels.All.Has(name) && name.Contains("Elite", StringComparison.Ordinal);
        Dress(figure, isElite ? name.Replace("Elite", "") : name, isElite);
    }

    /// <param name="look">the name of the figure's model, such as "NINJA" or "Sniper"</param>
    public static void Dress(Figure figure, string look, bool isElite = false, float detail = 1)
    {
        figure.Body = Body(look, isElite, detail);
        figure.Poses = GameModels.Poses;
        if (isElite) figure.Look.Rim = SignalColors.Elite;
    }

    /// <summary>Adds the things that enemies wear in this world, such as a conductor's bag.</summary>
    public static void DressFor(WorldType place, Figure figure)
    {
        var worn = $"{place}.Worn";
        if (!GameModels.All.Has(worn)) return;
        var (body, model) = (figure.Body!, GameModels.Get(worn));
        figure.Body = bodiesByPlace.GetOrAdd((body.Chest, place), _ => body with
        {
            Chest = With("chest", body.Chest), Hips = With("hips", body.Hips),
            Bare = body.Bare is { } bare ? (bare.Head, With("chest", bare.Chest), With("hips", bare.Hips)) : null,
        });

        Mesh With(string part, Mesh dressed) => model.Parts.TryGetValue(part, out var thing) ? Mesh.Join([dressed, thing]) : dressed;
    }

    static FigureBody Build(string look, bool isElite, float detail)
    {
        var model = GameModels.Get(look, detail);
        var limbs = FigureLimbs.From(GameModels.All, detail);
        if (!isElite) return FigureBody.From(model, limbs);

        var cloth = model.Color("cloth") * 0.68f;
        var promoted = GameModels.All.Build(look, detail, new Dictionary<string, Color?>
        {
            ["cloth"] = cloth, ["light"] = EliteGold, ["shirt"] = EliteGold, ["metal"] = EliteGold, ["ring"] = SignalColors.Elite,
        });
        var body = FigureBody.From(promoted, limbs);
        return body with
        {
            Head = WithTallHat(body.Head), Bare = body.Bare is { } bare ? bare with { Head = WithTallHat(bare.Head) } : null,
            Worn = [.. body.Worn.Select(worn => worn.Bone == BodyBone.Head ? worn with { Mesh = WithTallHat(worn.Mesh) } : worn)],
        };
    }

    static Mesh WithTallHat(Mesh head) => new(
        [.. head.Positions.Select(place => place.Y > HatBegins ? place with { Y = HatBegins + (place.Y - HatBegins) * 1.5f } : place)],
        head.Normals, head.Colors, head.Indices);
}
