/*
 * Builds the defeat scene under one root object, which Build returns without a parent. Theirs
 * fills the back with gate, hedge, houses and cheering enemies, and Ours fills the front with the
 * resting agent, two friends and their things. Figures come from OfficeRoof.Friend, and models
 * from GameModels or, for the look of the world, from PlaceModels. The light of the scene is
 * separate: the caller takes it from Air.
 */
namespace Game;

/// <summary>The scene after a defeat: friends bring the agent tea, and the enemies celebrate behind the hedge. The camera looks along z.</summary>
public static class DefeatPlace
{
    const float HouseWidth = 5, HedgeFrom = 2.2f, HedgeZ = 2.7f;

    /// <summary>
    /// Ours takes the first two entries that are not the agent, so the order matters and two must
    /// always remain. For the agent "SCIENTIST", WINTER pours the tea and VANGUARD stands by.
    /// </summary>
    static readonly (string Agent, string Pose)[] friends = [("SCIENTIST", "Serve"), ("WINTER", "StandUnarmed"), ("VANGUARD", "HandsFolded")];

    /// <summary>
    /// At holds x and z, not x and y. Each z is greater than HedgeZ, which keeps the winners behind
    /// the hedge.
    /// </summary>
    static readonly (string Look, Vector2 At)[] winners =
        [("Shotgun", new(-3.1f, 3.9f)), ("Grenadier", new(-4.5f, 4)), ("Pistol", new(3.2f, 3.9f)), ("UziUser", new(4.6f, 4.1f)),
            ("Bat", new(-2.2f, 4.8f))];

    /// <summary>
    /// Values that are not set here, such as BackdropLow, Contrast and Outline, stay as they are in
    /// Dusk.
    /// </summary>
    public static Atmosphere Air => OfficeRoof.Dusk with
    {
        SunDirection = new(-0.6f, 0.8f, -0.8f), Sun = Color.Hex("#B8B4FF"), SunStrength = 0.52f,
        Sky = Color.Hex("#7A86FF"), SkyStrength = 0.36f, Ground = Color.Hex("#7A4A9A"), GroundStrength = 0.26f,
        Fog = Color.Hex("#5A4A98"), FogReach = new(11, 40), BackdropMiddle = Color.Hex("#5A4690"), BackdropHigh = Color.Hex("#2E2768"), Bloom = 0.6f,
    };

    public static SceneObject Build(WorldType world, string agent)
    {
        var root = new SceneObject("Defeat place");
        Pavement(root, PlaceLook.Of(world));
        Theirs(root, world);
        Light(root, new(-3.4f, 2.2f, 0.3f), "#80683C", reach: 3.6f);
        Light(root, new(-0.4f, 2, -2), "#FFCF9A", reach: 5.4f);
        Light(root, new(0.9f, 1.5f, -1.7f), "#CCA67B", reach: 4);
        Ours(root, world, agent);
        return root;
    }

    static void Theirs(SceneObject root, WorldType world)
    {
        var gate = StageGate.Build(world);
        (gate.Parent, gate.LocalPosition) = (root, new(0, 0, 2.6f));
        // The pieces stand a metre apart, from 2.2 to 7.2 on both sides, and leave the middle open
        // for the gate.
        for (var i = 0; i < 6; i++)
            for (var side = -1; side <= 1; side += 2)
                Place(root, PlaceModels.Get(world, "Fence"), new(side * (HedgeFrom + i), 0, HedgeZ), 0);
        // Adding 5 keeps the remainder from being negative: i from -2 to 2 gives the facades 3, 4,
        // 0, 1 and 2.
        for (var i = -2; i <= 2; i++) Place(root, PlaceModels.Get(world, $"Facade_{(i + 5) % 5}"), new(i * HouseWidth, 0, 8.2f), 180);
        for (var i = 0; i < winners.Length; i++)
        {
            var (look, at) = winners[i];
            var winner = OfficeRoof.Friend(root, look, "Cheer", new(at.X, 0.25f, at.Y), 180 + at.X * 4, detail: 1);
            // The shares are 0, 0.23, 0.46, 0.69 and 0.92, so no two winners have the same one.
            winner.Object.Add<RepeatsClip>().share = i * 0.23f % 1;
        }
    }

    static void Ours(SceneObject root, WorldType world, string agent)
    {
        // The lamp leaves the middle free for the title.
        Place(root, PlaceModels.Get(world, "Lamp"), new(-3.9f, 0, 0.9f), 0);
        Place(root, PlaceModels.Get(world, "Bench"), new(0, 0, 0.25f), 180, 1.12f);
        var resting = OfficeRoof.Friend(root, agent, "SitMug", new(0, 0.06f, 0.05f), 178);
        // Blanket, mug and plaster are children of bones and move with the pose. The steam belongs
        // to the root, so its place must be changed by hand if the seat or the pose changes.
        Thing(resting.Bone(BodyBone.Chest), "Blanket", default);
        Thing(resting.Bone(BodyBone.Chest), "Mug", new(0, 0.12f, 0.36f), 0, 1.3f);
        Thing(resting.Bone(BodyBone.Head), "Plaster", new(-0.17f, 0.16f, 0.2f), 0, 1.1f);
        Steam(root, new(0, 1.05f, -0.42f));

        // StartsWith also excludes a friend when the agent's name has something added to the
        // friend's name. With fewer than two friends left, both would be default and have null
        // names.
        var (host, guest) = friends.Where(friend => !agent.StartsWith(friend.Agent, StringComparison.Ordinal))
            .ToArray() is [var first, var second, ..]
            ? (first, second) : default;
        var pouring = OfficeRoof.Friend(root, host.Agent, "Serve", new(-1.6f, 0, -0.25f), 150);
        var pot = Thing(root, "Teapot", default, 10, 1.5f).Add<Carried>();
        (pot.hand, pot.offset) = (pouring.Bone(BodyBone.RightHand), new(0.12f, -0.12f, -0.06f));
        Steam(root, new(-1.1f, 1.3f, -0.6f));
        OfficeRoof.Friend(root, guest.Agent, guest.Pose, new(1.45f, 0, -0.1f), 205);
        Thing(root, "Cat", new(0.95f, 0, -1), 165);
        Thing(root, "Scooter", new(-3.6f, 0, -0.3f), 70);
        Place(root, PlaceModels.Get(world, "SmallTree_00"), new(4.4f, 0, 1.4f), 180);
        Place(root, PlaceModels.Get(world, "SmallTree_00"), new(-5.1f, 0, 1.5f), 180);
    }

    static void Pavement(SceneObject root, PlaceLook look)
    {
        var (slabs, random) = (new MeshBuilder(), new Random(5));
        // All 625 slabs go into one mesh, so the pavement is a single drawable. The fixed seed
        // gives each slab the same shade every time, within 5 percent of the floor's colour.
        for (var x = -12; x <= 12; x++)
            for (var z = -17; z <= 7; z++)
                slabs.Next(Matrix4x4.CreateTranslation(x, 0, z), (look.floor * (0.95f + random.NextSingle() * 0.1f)).WithAlpha(0)).Slab(1, 1, 0.03f);
        var floor = new SceneObject("Pavement") { Parent = root }.Add<Drawable>();
        floor.Mesh = slabs.Build();
        floor.Look.Outline = 0;
        floor.Look.CastsShadow = false;
    }

    /// <summary>Adds light without a visible source. A visible one would hang beside the lamp, whose height differs from world to world.</summary>
    static void Light(SceneObject root, Vector3 at, string color, float reach) =>
        root.Mark(EffectKind.Glow, 0.0001f, Color.Hex(color), at).LightReach = reach;

    /// <summary>
    /// Stacks four puffs that grow and fade as they rise: the lowest has size 0.05 and alpha 0.5,
    /// the highest, 0.27 metres above it, has size 0.134 and alpha 0.2.
    /// </summary>
    static void Steam(SceneObject root, Vector3 at)
    {
        for (var i = 0; i < 4; i++)
            root.Mark(EffectKind.Smoke, 0.05f + i * 0.028f, Color.White.WithAlpha(0.5f - i * 0.1f),
                at + new Vector3(MathF.Sin(i * 1.7f) * 0.04f, i * 0.09f, 0))
                .Seed = i * 3.1f;
    }

    static SceneObject Thing(SceneObject parent, string look, Vector3 at, float turn = 0, float size = 1) =>
        Place(parent, GameModels.Get(look, 1.5f), at, turn, size);

    static SceneObject Place(SceneObject parent, Model model, Vector3 at, float turn, float size = 1) =>
        GameModels.Place(parent, model, at, turn, size, outline: 0.8f);

    /// <summary>Lets the teapot follow the hand of the friend that pours the tea. The teapot always stays upright.</summary>
    sealed class Carried : Component
    {
        public SceneObject hand = null!;
        /// <summary>
        /// Added along the axes of the world, so it does not turn with the hand.
        /// </summary>
        public Vector3 offset;

        protected override void LateFrame() => Object.Position = hand.Position + offset;
    }
}
