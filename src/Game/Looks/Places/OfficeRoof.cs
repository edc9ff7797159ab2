/*
 * Builds the menu's roof from models, figures and a few generated meshes. Build sets up the fixed
 * surroundings first, then puts the exchangeable things under a "Middle" object that it hands to
 * RoofStage. The floor and the town are generated in Scenery and read through the shared scenery
 * field, also by AddTown, which can put the town under another root. Dusk, Friend and Place are
 * public building blocks, and DefeatPlace uses the first two for its own scene.
 */
namespace Game;

/// <summary>The agency's roof in the evening, the background of the whole menu. The camera looks along z.</summary>
public static class OfficeRoof
{
    /// <summary>
    /// Slab is both the size of a floor slab and the distance between slabs, so they meet without
    /// gaps. Edge is the z of the parapet, the lamp posts and the strings of lights.
    /// </summary>
    const float ThingDetail = 1.3f, Slab = 1.18f, Edge = 4.9f;

    static readonly PerProcess<Scenery> scenery = new();

    sealed class Scenery
    {
        public readonly Mesh Floor = LayFloor();
        public readonly List<Vector3> Masts = [];
        public readonly Mesh Town;

        /// <summary>
        /// The town must be built here and not in a field initializer beside Floor: BuildTown fills
        /// Masts, and initializers run before this body, so the list exists by now.
        /// </summary>
        public Scenery() => Town = BuildTown(Masts);
    }

    public static readonly Vector3 AgentPlace = new(0, 0.22f, 0);
    public const float AgentFacing = 180;

    public static Atmosphere Dusk => new()
    {
        SunDirection = new(-0.75f, 0.8f, -0.62f), Sun = Color.Hex("#FFD9A8"), SunStrength = 1,
        Sky = Color.Hex("#8F9CFF"), SkyStrength = 0.4f, Ground = Color.Hex("#A0609A"), GroundStrength = 0.3f,
        Fog = Color.Hex("#E0868C"), FogReach = new(18, 95),
        BackdropLow = Color.Hex("#FFB08A"), BackdropMiddle = Color.Hex("#C0688E"), BackdropHigh = Color.Hex("#4A3478"),
        Bloom = 0.45f, Contrast = 0.2f, Outline = 0.016f,
    };

    /// <summary>Returns <see cref="Dusk"/> with less light. A share of 1 is its full light, and 0 is the darkest.</summary>
    public static Atmosphere LitBy(float share)
    {
        const float least = 0.3f;
        // A share of 0 gives 0.3, 0.5 gives 0.65 and 1 gives 1. Lerp does not clamp, so a share
        // outside 0 to 1 goes beyond these limits.
        var light = float.Lerp(least, 1, share);
        return Dusk with
        {
            SunStrength = Dusk.SunStrength * light, SkyStrength = Dusk.SkyStrength * light, GroundStrength = Dusk.GroundStrength * light,
            Fog = Dusk.Fog * light, BackdropLow = Dusk.BackdropLow * light, BackdropMiddle = Dusk.BackdropMiddle * light,
            BackdropHigh = Dusk.BackdropHigh * light,
        };
    }

    public static SceneObject Build()
    {
        var root = new SceneObject("Office roof");
        Show(root, "Floor", scenery.Value.Floor, outline: 0);
        AddTown(root);
        Lights(root);
        new SceneObject("Air") { Parent = root, LocalPosition = new(0, 1.4f, -1) }.Add<Particles>().Style =
            PlaceAir.Motes(SignalColors.Agency * 0.5f, Color.Hex("#FFD9A8") * 0.6f);
        for (var i = -5; i <= 5; i++) Place(root, "Parapet", new(i * 2, 0, Edge), 0, outline: 0.5f);
        Place(root, "WeaponWall", new(-3.75f, 0, 1.9f), 180);
        Place(root, "VendingMachine", new(4.3f, 0, 1.9f), 180);
        Place(root, "Sofa", new(3.3f, 0, 3), 180);
        Place(root, "Plant_0", new(-2.2f, 0, 1.5f), 0, 1.15f);
        Place(root, "Plant_1", new(2.45f, 0, 1.9f), 0, 1.3f);
        Place(root, "Plant_2", new(-5.35f, 0, -0.3f), 0, 1.25f);
        Place(root, "Plant_0", new(5.75f, 0, 1.2f), 0, 1.1f);
        // Whatever belongs to the middle must go under this object and not under the root, because
        // RoofStage gets only this one reference.
        var middle = root.Add<RoofStage>().usual = new("Middle") { Parent = root };
        FillMiddle(middle);
        return root;
    }

    // Builds the things in the middle of the roof. Some screens replace them with their own scenery.
    static void FillMiddle(SceneObject root)
    {
        Place(root, "Podium", default, 0, outline: 0);
        root.Mark(EffectKind.Glow, 1.5f, SignalColors.Agency * 0.28f, AgentPlace).LightReach = 2.4f;
        var table = Place(root, "TownPlan", new(-3.45f, 0, -1.8f), 180);
        Place(root, "PhoneCrate", new(-2.55f, 0, -0.7f), 163);
        var cat = Place(root, "Cat", new(-2.45f, 0, -2.6f), 205);
        var scales = new SceneObject("Scales") { Parent = root, LocalPosition = new(-3.06f, 0, -1.5f), LocalEulerAngles = new(0, 180, 0) };
        // The scales get the table and the cat as references, so both must be placed before this
        // line.
        scales.Add<WeighingScales>().usual = [table, cat];
        Place(root, "Scooter", new(3.05f, 0, -2.1f), 76);
        Place(root, "Cake", new(2.3f, 0, -5.3f), 0, size: 0.6f, outline: 0.7f).Add<CakeForLastWorld>();
        var friends = root.Add<RoofFriends>();
        friends.Add(Friend(root, "SCIENTIST", "HandsFolded", new(-3.75f, 0, 0.15f), 200));
        friends.Add(Friend(root, "COWBOY", "HandsFolded", new(2.85f, 0, 0.6f), 168));
        friends.Add(Friend(root, "WINTER", "StandUnarmed", new(4.3f, 0, 0.1f), 165));
    }

    public static SceneObject AddTown(SceneObject root)
    {
        var town = new SceneObject("Town") { Parent = root };
        Show(town, "Houses", scenery.Value.Town, outline: 0);
        // The masts are in the town's own coordinates, so the lights are children of the town and
        // stay on the masts if it is moved.
        foreach (var mast in scenery.Value.Masts) town.Mark(EffectKind.Glow, 0.35f, new(0.9f, 0.18f, 0.12f), mast);
        return town;
    }

    public static Figure Friend(SceneObject root, string look, string pose, Vector3 at, float facing, float detail = People.NearEye)
    {
        var person = new SceneObject(look) { Parent = root, LocalPosition = at, LocalEulerAngles = new(0, facing, 0) };
        var figure = person.Add<Figure>();
        // Dress sets the body and the poses, and the clip is chosen next. Build comes last, when
        // all of them are set.
        People.Dress(figure, look, detail: detail);
        figure.Clip = pose;
        figure.Build();
        return figure;
    }

    public static SceneObject Place(SceneObject root, string look, Vector3 at, float turn, float size = 1, float outline = 1)
    {
        var model = GameModels.Get(look, ThingDetail);
        var thing = GameModels.Place(root, model, at, turn, size, outline);
        // The glow is a child of the thing, since the lamp point is in the model's coordinates. It
        // thus follows the thing's place, turn and size.
        if (model.HasPoint("lamp"))
            thing.Mark(EffectKind.Glow, 0.9f, Color.Hex("#FFC070") * 0.45f, model.Point("lamp")).LightReach = 2.2f;
        return thing;
    }

    static void Show(SceneObject root, string name, Mesh mesh, float outline)
    {
        var drawable = new SceneObject(name) { Parent = root }.Add<Drawable>();
        drawable.Mesh = mesh;
        drawable.Look.Outline = outline;
        drawable.Look.CastsShadow = false;
    }

    static Mesh LayFloor()
    {
        var (slabs, random) = (new MeshBuilder(), new Random(11));
        Color[] tones = [Color.Hex("#8D86B4"), Color.Hex("#857EAE"), Color.Hex("#958DBA"), Color.Hex("#7F79A6")];
        // The last row is centred at 4 * 1.18 = 4.72 and ends at 5.31, beyond the parapet at 4.9.
        // Heights vary by up to two centimetres below zero, which makes the slabs slightly uneven.
        for (var x = -11; x <= 11; x++)
            for (var z = -12; z <= 4; z++)
                slabs.Next(Matrix4x4.CreateTranslation(x * Slab, random.NextSingle() * 0.02f - 0.02f, z * Slab),
                    (tones[random.Next(4)] * (0.96f + random.NextSingle() * 0.08f)).WithAlpha(0)).Slab(Slab, Slab, 0.035f);
        return slabs.Build();
    }

    /// <summary>
    /// Returns the town as one mesh and adds the tip of each mast to the given list. The seed is
    /// fixed, so the town is the same each time, but one more or one fewer call to random changes
    /// everything that is built after it.
    /// </summary>
    static Mesh BuildTown(List<Vector3> masts)
    {
        var (town, random) = (new MeshBuilder(), new Random(11));
        float Any(float least, float most) => least + random.NextSingle() * (most - least);
        string[] walls = ["#5A4F9A", "#6A5AA8", "#74589C", "#4D4A92", "#86609C"];
        for (var row = 0; row < 4; row++)
            for (var i = -9; i <= 9; i++)
            {
                // Rows further back have wider gaps: 3.3 metres between houses in the first row
                // and 7.8 in the fourth.
                var place = new Vector3(i * (3.3f + row * 1.5f) + Any(-0.7f, 0.7f), 0, 15 + row * 9 + Any(0, 3));
                var width = Any(2.2f, 3.6f) + row * 0.7f;
                // Heights are relative to the roof's floor. The five middle houses of a row miss
                // the extra height, which keeps the view behind the agent lower.
                var top = Any(-1.6f, 2.2f) + row * 1.5f + (Math.Abs(i) > 2 ? Any(0, 2.4f) : 0);
                var wall = Color.Hex(walls[random.Next(5)]).WithAlpha(0);
                void Box(Vector3 middle, Vector3 size, Color paint) =>
                    town.Next(Matrix4x4.CreateTranslation(place + middle), paint).Box(size);
                // The box is 14 high and its middle is 7 below top, so it ends exactly at top.
                Box(new(0, top - 7, 0), new(width, 14, 2.5f), wall);
                if (random.Next(3) == 0) Box(new(0, top + 0.4f, 0), new(width / 2, 1, 1.5f), wall * 0.92f);
                if (random.Next(4) == 0)
                {
                    // The mast reaches from top to top + 1.8, and its light sits just above, at
                    // top + 1.85.
                    Box(new(width * 0.2f, top + 0.9f, 0), new(0.07f, 1.8f, 0.07f), wall * 0.7f);
                    masts.Add(place + new Vector3(width * 0.2f, top + 1.85f, 0));
                }
                for (var x = -width / 2 + 0.35f; x < width / 2 - 0.25f; x += 0.52f)
                    for (var floor = 0; floor < 9; floor++)
                    {
                        // Lights 34 of 100 windows, as Next(100) gives 0 to 99.
                        if (random.Next(100) > 33) continue;
                        // The wall's front is at -1.25, so the window lies two centimetres before
                        // it and the two surfaces do not flicker.
                        var window = place + new Vector3(x, top - 0.55f - floor * 0.72f, -1.27f);
                        var light = Color.Hex(random.Next(5) == 0 ? "#9FE4FF" : "#FFD08A").WithAlpha(random.Next(3) == 0 ? 0.3f : 0.7f);
                        town.Next(Matrix4x4.CreateRotationY(MathF.PI) * Matrix4x4.CreateTranslation(window), light).Plate(0.26f, 0.36f);
                    }
            }
        return town.Build(isDistant: true);
    }

    static void Lights(SceneObject root)
    {
        const float gap = 4.1f, high = 3.85f, sag = 0.75f;
        var strings = new MeshBuilder();
        var (cord, bulb) = (Color.Hex("#3A3568").WithAlpha(0), Color.Hex("#FFE2A0").WithAlpha(0.7f));
        // The cord is a parabola: 4 * share * (1 - share) is 0 at the posts and 1 halfway, where
        // the cord hangs at 3.85 - 0.75 = 3.1.
        Vector3 At(int post, float share) => new((post + share) * gap, high - sag * 4 * share * (1 - share), Edge);
        for (var post = -2; post <= 2; post++)
        {
            Place(root, "LampPost", new(post * gap, 0, Edge), 0);
            // The last post begins no string, so five posts carry four strings of seven straight
            // pieces.
            for (var i = 0; post < 2 && i < 7; i++)
            {
                var (from, to) = (At(post, i / 7f), At(post, (i + 1) / 7f));
                // The rod is made along y, so a quarter turn is subtracted from the slope: a level
                // piece turns by -90 degrees.
                var turn = Matrix4x4.CreateRotationZ(MathF.Atan2(to.Y - from.Y, to.X - from.X) - MathF.PI / 2);
                strings.Next(turn * Matrix4x4.CreateTranslation(from), cord).Rod(Vector3.Distance(from, to), 0.014f, 0.014f, 4);
                // The first point of each string is at the post and gets no bulb, which leaves six
                // bulbs a string.
                if (i == 0) continue;
                var lamp = from - new Vector3(0, 0.1f, 0);
                strings.Next(Matrix4x4.CreateTranslation(lamp), bulb).Ball(0.085f, 6, 4);
                root.Mark(EffectKind.Glow, 0.34f, new(0.42f, 0.24f, 0.08f), lamp - new Vector3(0, 0, 0.1f));
            }
        }
        Show(root, "Strings", strings.Build(), outline: 0.5f);
    }

    /// <summary>Hides the cake until the player has won the last world. The roof is built before the player's records may be read.</summary>
    sealed class CakeForLastWorld : Component
    {
        protected override void Started() => Object.Active = CampaignProgress.AreEpisodesActive();
    }
}
