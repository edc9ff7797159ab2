/*
 * Builds the street around the winner, with houses, props, cheering people and confetti. Build
 * makes new objects under one root at each call, but takes the ground and the row of houses from a
 * cache that holds one pair of meshes per world. AddFriends is a separate step that takes such a
 * root and puts more agents into it. Positions are measured from the winner's place at the origin,
 * and a smaller z is nearer to the camera.
 */
using System.Collections.Concurrent;

namespace Game;

/// <summary>The scene after a victory: people cheer in a street. The camera looks along z.</summary>
public static class VictoryPlace
{
    /// <summary>
    /// The house models count as HouseWidth wide. Houses squeezes a shop to ShopWidth by the factor
    /// 3.3 / 5 = 0.66. Front is the z of the row of houses.
    /// </summary>
    const float HouseWidth = 5, ShopWidth = 3.3f, Front = 4.4f;

    public static readonly Vector3 AgentPlace = default;
    /// <summary>
    /// A facing of 0 looks along z like the camera, so 180 turns the winner towards the camera.
    /// </summary>
    public const float AgentFacing = 180;

    static readonly Color[] walls = Paints("#7F93C8", "#E59A7C", "#8F86C4", "#F0C080", "#6FA8B8", "#C98AA8", "#8F9FD0");
    /// <summary>
    /// Shop uses one number for both the walls and the awnings, and that number is limited by the
    /// length of walls, so this list must not be shorter than walls.
    /// </summary>
    static readonly Color[] awnings = Paints("#FF6B5A", "#3FAE74", "#FFC83D", "#4A86F0", "#FF8AB8", "#FF9A3D", "#8C5BE8");
    static readonly Color[] confetti = Paints("#22E1F2", "#FF8AB8", "#FFC83D", "#6FE08A", "#FFFFFF");

    /// <summary>
    /// The meshes are shared by all scenes of the same world, so a change to one of them would show
    /// in each of these scenes.
    /// </summary>
    static readonly ConcurrentDictionary<WorldType, (Mesh Ground, Mesh Houses)> sceneries = new();

    /// <summary>Returns the light of the scene. The sun is behind the camera, so that the street is bright.</summary>
    public static Atmosphere Air(WorldType world) => PlaceLook.Of(world).Atmosphere() with
    {
        SunDirection = new(-0.55f, 0.8f, -0.95f), SunStrength = 0.95f, SkyStrength = 0.5f, Outline = 0.016f,
    };

    public static SceneObject Build(WorldType world)
    {
        var root = new SceneObject("Victory place");
        var (ground, houses) = sceneries.GetOrAdd(world, static world => (Ground(PlaceLook.Of(world)), Houses(world)));
        Show(root, ground, outline: 0);
        Show(root, houses, outline: 0.6f);
        // The lamps leave the middle free for the title.
        foreach (var x in (ReadOnlySpan<float>)[-6.6f, -3.7f, 3.7f, 6.6f])
            Prop(root, world, WorldElementType.Lamp, new(x, 0, 2.9f));
        Prop(root, world, WorldElementType.SmallTree_00, new(-2.5f, 0, 2.3f));
        Prop(root, world, WorldElementType.SmallTree_00, new(2.5f, 0, 2.3f));
        Prop(root, world, WorldElementType.Bench, new(-6.3f, 0, 1.4f));
        Thing(root, "Scooter", new(-4.9f, 0, 0.9f), 70);
        Thing(root, "Cat", new(-4.4f, 0, -0.8f), 170);
        Thing(root, "LostHat", new(3.1f, 0.02f, -1.5f), 30);
        Thing(root, "LostHat", new(3.9f, 0.02f, -0.7f), 80);
        // The tilt of 150 degrees turns this hat nearly upside down, so its origin is higher than
        // that of the hats that lie at 0.02.
        Thing(root, "LostHat", new(4.2f, 0.3f, -2.3f), 30, tilt: 150);
        Thing(root, "LostHat", new(-4.7f, 0.02f, -2.5f), 30, tilt: 25);
        // These people stand outside the cards with the experience and the stars.
        Cheer(root, "Baker", new(-3.8f, 0, -0.2f), 160, 0);
        Cheer(root, "Florist", new(4.9f, 0, 0.7f), 205, 0.4f);
        Cheer(root, "Paperboy", new(3.8f, 0, 0.2f), 195, 0.7f);
        Confetti(root);
        return root;
    }

    /// <summary>Adds agents that celebrate together with the winner. In a narrow window only the two beside the winner are seen.</summary>
    public static void AddFriends(SceneObject root)
    {
        // Each call adds a new group. The positions and facings mirror each other around the
        // winner: 152 and 208 are 180 minus and plus 28, so both agents look at the camera and a
        // little inwards.
        var friends = root.Add<RoofFriends>();
        friends.Add(OfficeRoof.Friend(root, "SCIENTIST", "Cheer", new(-4.65f, 0, -3.6f), 152));
        friends.Add(OfficeRoof.Friend(root, "COWBOY", "Cheer", new(4.65f, 0, -3.6f), 208));
        friends.Add(OfficeRoof.Friend(root, "ROBOT", "Cheer", new(-1.3f, 0, -0.5f), 172));
        friends.Add(OfficeRoof.Friend(root, "WINTER", "Cheer", new(1.3f, 0, -0.5f), 188));
        friends.Celebrate(true);
    }

    static Color[] Paints(params string[] texts) => [.. texts.Select(Color.Hex)];

    /// <summary>
    /// The figure gets the "Wave" pose, and RepeatsClip then moves its clip on in each frame. The
    /// last argument is the share of the clip at which it starts; different shares keep the people
    /// from waving in step.
    /// </summary>
    static void Cheer(SceneObject root, string look, Vector3 at, float facing, float from)
    {
        var figure = OfficeRoof.Friend(root, look, "Wave", at, facing, detail: 1.3f);
        figure.Object.Add<RepeatsClip>().share = from;
    }

    /// <summary>
    /// The stage's own method builds the prop, so it brings its contact shadow and, if the model
    /// has a light point, its glow. The turn of 180 faces the camera.
    /// </summary>
    static void Prop(SceneObject root, WorldType world, WorldElementType type, Vector3 at) =>
        StageScenery.Prop(world, new(type, at, 180)).Parent = root;

    /// <summary>
    /// The assignment replaces all three angles, so the turn is given again together with the tilt;
    /// otherwise it would be lost.
    /// </summary>
    static void Thing(SceneObject root, string model, Vector3 at, float turn, float tilt = 0) =>
        GameModels.Place(root, GameModels.Get(model), at, turn).LocalEulerAngles = new(tilt, turn, 0);

    static void Show(SceneObject root, Mesh mesh, float outline)
    {
        var drawable = new SceneObject("Scenery") { Parent = root }.Add<Drawable>();
        (drawable.Mesh, drawable.Look.Outline) = (mesh, outline);
    }

    static Mesh Ground(PlaceLook look)
    {
        // The fixed seed gives the same pattern of slabs whenever the mesh is built.
        var (slabs, random) = (new MeshBuilder(), new Random(5));
        for (var x = -17; x <= 17; x++)
            for (var z = -17; z <= 5; z++)
            {
                // The ground is brighter near the houses than near the camera.
                var light = float.Lerp(0.7f, 1.15f, Math.Clamp((z + 9) / 10f, 0, 1)) + random.NextSingle() * 0.08f;
                // The light rises from 0.7 at z = -9 to 1.15 at z = 1 and stays level beyond both;
                // at z = -4 it is 0.925, plus at most 0.08 by chance. The alpha of the paint is
                // its glow, so 0 means none.
                slabs.Next(Matrix4x4.CreateTranslation(x, 0, z), (look.floor * light).WithAlpha(0)).Slab(1, 1, 0.03f);
            }
        return slabs.Build();
    }

    static Mesh Houses(WorldType world)
    {
        var houses = new MeshBuilder();
        // Eleven shops of 3.3 m make 36.3 m and seven houses of 5 m make 35 m, so either row spans
        // the 35 slabs of the ground.
        var (width, onEachSide) = world == WorldType.CITY ? (ShopWidth, 5) : (HouseWidth, 3);
        for (var i = -onEachSide; i <= onEachSide; i++)
        {
            // The remainder of a negative number is negative in C#, so an offset is added first.
            // For i = -5 the shop is 5 % 7 = 5, and for i = -3 the facade is 2 % 5 = 2.
            var house = world == WorldType.CITY ? Shop((i + 10) % walls.Length) : PlaceModels.Get(world, $"Facade_{(i + 5) % 5}").Mesh;
            // The matrices apply from left to right: the house is squeezed along its own width,
            // turned to face the camera and only then moved to its place in the row.
            houses.Next(Matrix4x4.CreateScale(width / HouseWidth, 1, 1) * Matrix4x4.CreateRotationY(MathF.PI)
                * Matrix4x4.CreateTranslation(i * width, 0, Front), Color.White.WithAlpha(0)).Add(house);
        }
        return houses.Build();
    }

    static Mesh Shop(int number) => GameModels.All.Build("shopfront", paints: new Dictionary<string, Color?>
    {
        ["wall"] = walls[number], ["trim"] = Color.Lerp(walls[number], Color.White, 0.45f), ["awning"] = awnings[number],
    }).Mesh;

    static void Confetti(SceneObject root)
    {
        // There is one source per colour, because the colour is part of the mesh. The five sources
        // hang at x = -4.4, -2.2, 0, 2.2 and 4.4, by turns 4.6 and 5.6 high; another number of
        // colours would need another middle than 2.
        for (var i = 0; i < confetti.Length; i++)
        {
            var above = new SceneObject("Confetti") { Parent = root, LocalPosition = new((i - 2) * 2.2f, 4.6f + i % 2, 0.4f) };
            var paper = new MeshBuilder().Next(Matrix4x4.Identity, confetti[i].WithAlpha(0.2f)).Box(new(0.12f, 0.01f, 0.07f));
            above.Add<Particles>().Style = new()
            {
                Mesh = paper.Build(),
                Burst = 24, Rate = 5, Life = new(5, 7), Speed = new(0.1f, 0.6f), Size = new(0.8f, 1.3f), Grows = 1, Radius = 3.4f,
                Gravity = 0.9f, Drag = 0.6f, Spin = 200, LandsOnFloor = true,
            };
        }
    }
}
