/*
 * Builds the roof, street, neighbouring house, clouds and gondola once, when TowerHouse opens. The
 * returned objects are placed by TowerHouse.Arrange, which keeps the roof on the top floor, the
 * sides at the walls and the gondola level with the agent. Street and clouds stay fixed under the
 * root. When the screen's width changes, only the roof's mesh is built again through WidenRoof;
 * the sides are just moved. The searchlights on the roof turn by themselves on each frame.
 */
namespace Game;

/// <summary>Everything around the tower's floors, from the street to the roof.</summary>
static class TowerSurroundings
{
    const float NeighbourRoof = 3.9f, NeighbourWidth = 4.2f;

    static readonly Color gold = Color.Hex("#FFD27A"), beam = Color.Hex("#FFE08A"), lamp = Color.Hex("#FFF0B8").WithAlpha(0.9f);

    // ---- The roof

    public static SceneObject BuildRoof(SceneObject root, Vector3 prizeAt, string prizeModel)
    {
        var roof = new SceneObject("Roof") { Parent = root };
        // WidenRoof fetches this Drawable and fails without it, so it must be added first.
        roof.Add<Drawable>().Look.Outline = 0.6f;
        WidenRoof(roof);
        OfficeRoof.Place(roof, "Plinth", prizeAt, 0, 1.05f);
        OfficeRoof.Place(roof, prizeModel, prizeAt + new Vector3(0, 0.17f, 0), 202, 0.88f);
        roof.Mark(EffectKind.Glow, 2.4f, gold * 0.2f, prizeAt + new Vector3(0, 0.7f, 1)).LightReach = 2.5f;
        // The two beams stand 1.1 m to either side of the prize with mirrored angles.
        foreach (var (x, turn) in (ReadOnlySpan<(float, float)>)[(-1.1f, 18), (1.1f, -18)])
        {
            var light = roof.Mark(EffectKind.LightShaft, 0.5f, beam * 0.35f, prizeAt + new Vector3(x, 0, 0.8f));
            light.Length = 7;
            light.Object.Add<Searchlight>().turned = turn;
        }
        return roof;
    }

    /// <summary>
    /// Replaces only the mesh, so the prize and lights on the roof stay. The slab reaches 0.45 m
    /// past each wall.
    /// </summary>
    public static void WidenRoof(SceneObject roof)
    {
        var (half, mesh) = (TowerRoom.HalfWidth, new MeshBuilder());
        Box(mesh, new(0, 0.05f, 0.1f), new(half * 2 + 0.9f, 0.2f, 2.8f), "#9A78D0");
        Box(mesh, new(0, 0.02f, TowerRoom.Front - 0.12f), new(half * 2 + 0.9f, 0.26f, 0.2f), "#E8C27A");
        // The step is fixed, so the width decides the number of bulbs: a half width of 5 gives 26,
        // from -5.3 to 5.2.
        for (var x = -half - 0.3f; x <= half + 0.35f; x += 0.42f)
            mesh.Next(Matrix4x4.CreateTranslation(x, 0.02f, TowerRoom.Front - 0.25f), lamp).Ball(0.07f, 7);
        roof.Get<Drawable>()!.Mesh = mesh.Build();
    }

    // ---- Around the tower

    /// <returns>what stands on the left and on the right; the caller puts it at the tower's walls</returns>
    public static (SceneObject Left, SceneObject Right) BuildStreet(SceneObject root, WorldType world)
    {
        var street = new MeshBuilder();
        Box(street, new(0, -0.2f, 4), new(60, 0.3f, 30), "#6F68A6");
        // Its top is at 0.01 m and that of the slab before at -0.05 m, so it covers that slab
        // where they overlap.
        Box(street, new(0, -0.14f, TowerRoom.Front - 1.1f), new(60, 0.3f, 2.1f), "#A59CCC");
        Box(street, new(0, -0.75f, TowerRoom.Front - 2.2f), new(60, 1.2f, 0.3f), "#8577B4");
        Box(street, new(0, -4, TowerRoom.Front - 2.6f), new(60, 6, 0.4f), "#4A4486");
        Show(root, "Street", street);
        BuildClouds(root);
        var (left, right) = (Side(-1), Side(1));
        // The house is a child of the left side and moves outwards with the left wall.
        BuildNeighbour(left);
        return (left, right);

        // The sign of away mirrors the positions. They count from the wall, because Arrange later
        // puts the side's origin there.
        SceneObject Side(int away)
        {
            var side = new SceneObject("Side") { Parent = root };
            GameModels.Place(side, PlaceModels.Get(world, "Lamp"), new(4.2f * away, 0, -1.4f), 180, 0.9f);
            GameModels.Place(side, PlaceModels.Get(world, "SmallTree_00"), new(3.1f * away, 0, -1.4f), 180);
            return side;
        }
    }

    static void BuildNeighbour(SceneObject root)
    {
        // The middle of the house. With a width of 4.2 it spans -4.85 to -0.65, which leaves a gap
        // beside the tower.
        const float left = -2.75f;
        var house = new MeshBuilder();
        Box(house, new(left, NeighbourRoof / 2, 0.8f), new(NeighbourWidth, NeighbourRoof, 3), "#7468B0");
        Box(house, new(left, NeighbourRoof + 0.03f, 0.8f), new(NeighbourWidth + 0.2f, 0.14f, 3.2f), "#A59CCC");
        for (var i = 0; i < 4; i++)
            for (var row = 0; row < 3; row++)
            {
                // Darkens 4 of the 12 windows in a diagonal pattern: columns 0 and 3 in the top
                // row, 2 in the next, 1 in the lowest.
                var isDark = (i + row) % 3 == 0;
                Box(house, new(left - 1.5f + i, NeighbourRoof - 0.75f - row * 1.05f, -0.72f), new(0.5f, 0.66f, 0.04f),
                    isDark ? "#5A5096" : "#FFD08A", isDark ? 0 : 0.7f);
            }
        Show(root, "Next house", house);
        // The upper face of the roof slab: 3.9 + 0.03 + 0.14 / 2 = 4.0.
        var top = NeighbourRoof + 0.1f;
        var friends = root.Add<RoofFriends>();
        friends.Add(OfficeRoof.Friend(root, nameof(AgentId.SCIENTIST), "HandsFolded", new(left + 0.75f, top, 0.2f), 150));
        friends.Add(OfficeRoof.Friend(root, nameof(AgentId.COWBOY), "HandsFolded", new(left - 0.45f, top, 0.5f), 150));
        OfficeRoof.Place(root, "Cat", new(left + 1.55f, top, 0), 150, 0.95f);
        OfficeRoof.Place(root, "Plant_1", new(left - 1.5f, top, 0.6f), 0, 0.95f);
    }

    /// <summary>Builds the gondola beside the tower. It rises when the agent rides to the next floor.</summary>
    public static SceneObject BuildGondola(SceneObject root)
    {
        var gondola = OfficeRoof.Place(root, "Gondola", default, 0);
        var friend = OfficeRoof.Friend(gondola, nameof(AgentId.WINTER), "Wave", new(0, 0.25f, 0.1f), 195);
        gondola.Add<RoofFriends>().Add(friend);
        friend.Get<RepeatsClip>()!.IsEnabled = true;
        return gondola;
    }

    /// <summary>
    /// Each cloud is a row of four balls, larger in the middle, with the second and fourth slightly
    /// raised. For size 1.9 they lie about 2.71 and 0.90 to either side of x. Z 22 puts them behind
    /// the street slab, which ends at 19.
    /// </summary>
    static void BuildClouds(SceneObject root)
    {
        var clouds = new MeshBuilder();
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(-16, 9, 1.9f), (-10, 14, 1.3f), (15, 11, 1.8f), (11, 7, 1.1f),
            (20, 15, 1.5f), (-19, 19, 1.7f), (12, 21, 1.3f), (-12, 25, 1.2f)])
            for (var i = 0; i < 4; i++)
                clouds.Next(Matrix4x4.CreateTranslation(x + (i - 1.5f) * size * 0.95f, y + i % 2 * 0.2f * size, 22), Color.Hex("#D98AAE")
                    .WithAlpha(0.12f))
                    .Ball(size * (i is 1 or 2 ? 0.8f : 0.5f), 14, 9);
        var sky = Show(root, "Clouds", clouds);
        sky.Look.Outline = 0;
        // The flattening also lowers the clouds, since it scales their heights: one at 9 appears
        // at 6.3.
        sky.Object.LocalScale = new(1, 0.7f, 1);
    }

    static void Box(MeshBuilder mesh, Vector3 at, Vector3 size, string paint, float glow = 0) =>
        mesh.Next(Matrix4x4.CreateTranslation(at), Color.Hex(paint).WithAlpha(glow)).Box(size);

    /// <summary>
    /// Returns the drawable so that a caller can override these settings afterwards, as BuildClouds
    /// does with the outline.
    /// </summary>
    static Drawable Show(SceneObject root, string name, MeshBuilder mesh)
    {
        var drawable = new SceneObject(name) { Parent = root }.Add<Drawable>();
        drawable.Mesh = mesh.Build();
        drawable.Look.Outline = 0.6f;
        drawable.Look.CastsShadow = false;
        return drawable;
    }
}

public sealed class Searchlight : Component
{
    /// <summary>
    /// Degrees to each side, and the length of a full swing in real seconds. A beam with turned =
    /// 18 moves between 9 and 27 degrees.
    /// </summary>
    const float Sweep = 9, Seconds = 7;

    /// <summary>The beam swings to both sides of this angle. The angle is in degrees; 0 is straight up.</summary>
    public float turned;

    /// <summary>
    /// The pitch of -90 stands the beam upright before the swing tilts it. Adding turned inside the
    /// sine also shifts the phase, so beams with different angles swing out of step.
    /// </summary>
    protected override void Frame() => Object.LocalRotation =
        Rotations.Euler(0, 0, turned + Sweep * MathF.Sin(Time.RealNow / Seconds * MathF.Tau + turned)) * Rotations.Euler(-90, 0, 0);
}
