/*
 * Builds one floor of the tower as a single wall mesh plus separate objects for the lift, figures
 * and props, all chosen by the floor's state. Show stores a state and marks the room for
 * rebuilding, but Fill runs only when the room is active. TowerHouse.Look calls SetSeen for each
 * room, so a floor far from the middle of the screen is built when it first comes near. During a
 * ride Place moves and stretches the rooms without rebuilding them, while a new screen width needs
 * Widen.
 */
namespace Game;

/// <summary>A floor of the tower without its front wall. Its people and light show the player's progress.</summary>
public sealed class TowerRoom : Component
{
    /// <summary>While the agent is on a floor, that floor is this many metres high.</summary>
    public const float Tall = 2.45f;

    /// <summary>All other floors are this many metres high.</summary>
    public const float Low = 1.85f;

    /// <summary>
    /// Depths along Z; the camera stands on the negative side. TowerHouse.Look sets its distance so
    /// that a metre at Front measures TowerHouse.Metre units.
    /// </summary>
    public const float Front = -1.1f;
    const float Back = 1.3f;

    /// <summary>People and things stand this far above the room's lower edge.</summary>
    public const float Floor = 0.08f;

    static readonly string[] guards =
        ["LadySMG", "CasinoShotgun", "OfficeRifle", "Bat", "UziUser", "Boxer", "Pistol", "Shotgun", "Lumberjack", "ScientistGirl"];
    static readonly string[] directors = ["FancyJacket", "Katana", "EgyptSMG", "Scimitar"];
    static readonly string[] neighbours = ["Florist", "Paperboy", "Baker"];

    public static IEnumerable<string> Inhabitants => [.. neighbours, .. guards];

    static readonly Color edge = Color.Hex("#E8C27A"), post = Color.Hex("#9A78D0"), side = Color.Hex("#7A5AA8"), lamp = Color.Hex("#FFF0B8")
        .WithAlpha(0.9f);

    int number;
    WorldType world;
    ExpeditionLevelState state;

    /// <summary>
    /// Set by Show and cleared by Fill. A hidden room keeps it until SetSeen brings the room into
    /// view.
    /// </summary>
    bool mustRebuild;

    /// <summary>
    /// Place scales the shell alone, so the people in things keep their size when the floor grows.
    /// </summary>
    SceneObject shell = null!, things = null!;

    /// <summary>
    /// Half the screen's width in metres: a width of 2300 units gives 2300 / 230 / 2 = 5. It
    /// follows the screen, but meshes built from it don't, hence Widen.
    /// </summary>
    public static float HalfWidth => Screen.Width / TowerHouse.Metre / 2;

    /// <summary>
    /// Measured from the left wall, so the lift keeps its distance from it at any width. Y is left
    /// at 0 for the caller to replace, as StepIntoLift does with the agent's height.
    /// </summary>
    public static Vector3 LiftPlace => new(0.94f - HalfWidth, 0, Back - 0.75f);

    public static TowerRoom Build(SceneObject house, int number, ExpeditionLevelState state, WorldType world)
    {
        var room = new SceneObject($"Floor {number + 1}") { Parent = house }.Add<TowerRoom>();
        (room.number, room.world) = (number, world);
        room.shell = new("Walls") { Parent = room.Object };
        room.shell.Add<Drawable>().Look.Outline = 0.6f;
        room.things = new("People") { Parent = room.Object };
        // Hidden before Show, so that Show only marks the room and the first SetSeen(true) builds
        // it.
        room.Object.Active = false;
        room.Show(state);
        return room;
    }

    public void Place(float foot, float high)
    {
        Object.LocalPosition = new(0, foot, 0);
        // The walls are built Low metres high, so a Tall floor gets the scale 2.45 / 1.85, about
        // 1.32.
        shell.LocalScale = new(1, high / Low, 1);
    }

    /// <summary>
    /// Showing the same state again forces a rebuild with the new HalfWidth.
    /// </summary>
    public void Widen() => Show(state);

    public void Show(ExpeditionLevelState now)
    {
        // The agent stands on the floor in both states, so they look the same, and Fill never
        // meets CLAIMING.
        state = now is ExpeditionLevelState.CLAIMING ? ExpeditionLevelState.CURRENT : now;
        mustRebuild = true;
        if (Object.ActiveInTree) Fill();
    }

    /// <summary>
    /// Cheap enough to call on each frame, since an already built room only has its active flag
    /// set.
    /// </summary>
    public void SetSeen(bool isSeen)
    {
        Object.Active = isSeen;
        if (isSeen && mustRebuild) Fill();
    }

    void Fill()
    {
        mustRebuild = false;
        shell.Get<Drawable>()!.Mesh = BuildWalls(LookOf(state));
        // Must come before anything is added, or the old figures would stay or the new ones would
        // go.
        things.DestroyChildren();
        AddLift(isOpen: state == ExpeditionLevelState.CURRENT);
        switch (state)
        {
            case ExpeditionLevelState.COMPLETED: AddNeighbours(); break;
            case ExpeditionLevelState.CURRENT: AddProp("Cube1x1", new(0.35f, 0.7f), 0.82f); break;
            case ExpeditionLevelState.BOSS: AddDirector(); break;
            default: AddGuards(); break;
        }
    }

    void AddLift(bool isOpen)
    {
        // The open and the shut lift are different models, each with its own scale and distance
        // from the back wall. The open one marks the agent's floor, where StepIntoLift leads.
        var lift = GameModels.Build(isOpen ? "LiftOpen" : "LiftDoorsShut", detail: 1.5f);
        (lift.Parent, lift.LocalPosition) = (things, new(LiftPlace.X, Floor, Back - (isOpen ? 0.28f : 0.14f)));
        lift.LocalScale = new(isOpen ? 0.87f : 0.76f);
        lift.Wake();
    }

    // ---- The figures

    void AddNeighbours()
    {
        (float X, float Z, string Pose)[] places = [(-0.55f, -0.1f, "Cheer"), (0.35f, -0.1f, "Cheer"), (1.3f, 0.1f, "Wave")];
        // The floor number shifts the order: floor 1 has Paperboy, Baker, Florist. It also shifts
        // each clip's share, so that the figures don't move in unison; the third figure on floor 1
        // gets 0.6 + 0.17 = 0.77.
        for (var i = 0; i < places.Length; i++)
            Add(neighbours[(i + number) % neighbours.Length], places[i].Pose, new(places[i].X, places[i].Z), 180 - 10 * places[i].X, 0.9f)
                .Object.Add<RepeatsClip>().share = (0.3f * i + 0.17f * number) % 1;
    }

    void AddGuards()
    {
        // Each floor takes the next two names: floor 0 takes 0 and 1, floor 4 takes 8 and 9, and
        // floor 5 starts again at 0.
        Dim(Add(guards[2 * number % guards.Length], "HandsOnHips", new(-1.3f, -0.2f), 192, 0.92f));
        Dim(Add(guards[(2 * number + 1) % guards.Length], "HandsFolded", new(-0.4f, 0), 168, 0.9f));
        AddProp("ShortCube2x2", new(0.75f, 0.3f), 0.6f);
    }

    static void Dim(Figure figure) => figure.Look.Tint = Color.White * 0.85f;

    void AddDirector()
    {
        // Integer division gives two successive floors the same director: 4 and 5 both give index
        // 2, and 8 returns to 0.
        Add(directors[number / 2 % directors.Length], "HandsOnHips", new(-0.75f, -0.2f), 180, 0.94f, isElite: true);
        AddProp("StoneColumn", new(-1.75f, 0.6f), 0.54f);
        AddProp("StoneColumn", new(0.3f, 0.6f), 0.54f);
        AddProp("ShortCube1x1", new(0.85f, 0.2f), 0.7f);
        // Stands behind the director, at Z 0.65 against his -0.2, so that he is lit from the back.
        var light = new SceneObject("Ring") { Parent = things, LocalPosition = new(-0.75f, 0.95f, 0.65f) };
        light.Mark(EffectKind.Glow, 1.2f, SignalColors.Company * 0.5f).LightReach = 2.2f;
        light.Mark(EffectKind.Halo, 0.85f, SignalColors.Company * 0.7f);
        light.Wake();
    }

    /// <summary>
    /// The Y of the parameter at is the depth in the room, not a height. A facing of 180 looks out
    /// at the player.
    /// </summary>
    Figure Add(string look, string pose, Vector2 at, float facing, float size, bool isElite = false)
    {
        // The size is set on the parent, because the figure overwrites its own scale.
        var place = new SceneObject("Place") { Parent = things, LocalPosition = new(at.X, Floor, at.Y), LocalEulerAngles = new(0, facing, 0),
            LocalScale = new(size) };
        var figure = new SceneObject(look) { Parent = place }.Add<Figure>();
        People.Dress(figure, look, isElite, People.NearEye);
        figure.Clip = pose;
        figure.Build();
        place.Wake();
        return figure;
    }

    void AddProp(string name, Vector2 at, float size) =>
        GameModels.Place(things, PlaceModels.Get(world, name), new(at.X, Floor, at.Y), 180, size).Wake();

    // ---- The walls

    static (string Wall, string Panel, float Light) LookOf(ExpeditionLevelState state) => state switch
    {
        ExpeditionLevelState.COMPLETED => ("#8A6FC8", "#5C4A98", 0.9f),
        ExpeditionLevelState.CURRENT => ("#C07AD0", "#8A4698", 1.1f),
        ExpeditionLevelState.BOSS => ("#7A3A68", "#54244C", 0.8f),
        _ => ("#5A4A94", "#3D3270", 0.75f),
    };

    static Mesh BuildWalls((string Wall, string Panel, float Light) look)
    {
        var (half, room) = (HalfWidth, new MeshBuilder());
        const float deep = Back - Front, middle = (Back + Front) / 2;
        var wall = Lit(look.Wall);
        Box(new(0, Low / 2, Back), new(half * 2, Low, 0.1f), wall);
        Box(new(0, 0.36f, Back - 0.06f), new(half * 2, 0.62f, 0.06f), Lit(look.Panel));
        Box(new(0, 0.69f, Back - 0.08f), new(half * 2, 0.05f, 0.08f), Lit("#E0B45A"));
        // The stripes start 2.1 m from the left wall, clear of the lift, whose centre is at 0.94
        // m. Their front lies 0.015 m before the wall's face, so the two surfaces don't coincide.
        for (var x = -half + 2.1f; x < half; x += 0.62f)
            Box(new(x, 0.7f + (Low - 0.7f) / 2, Back - 0.055f), new(0.2f, Low - 0.7f, 0.02f), wall * 1.12f);
        Box(new(0, 0.02f, middle), new(half * 2 + 0.3f, 0.12f, deep), Lit("#8C5A9A"));
        // The edge follows the room's light only in part: light from 0.75 to 1.1 gives factors
        // from 0.9 to 1.04.
        Box(new(0, -0.02f, Front - 0.05f), new(half * 2 + 0.5f, 0.2f, 0.12f), edge * (0.6f + look.Light * 0.4f));
        foreach (var right in (ReadOnlySpan<int>)[-1, 1])
        {
            Box(new(right * (half + 0.12f), Low / 2, middle), new(0.26f, Low, deep + 0.1f), side);
            Box(new(right * (half + 0.14f), Low / 2, Front - 0.1f), new(0.36f, Low - 0.1f, 0.16f), post);
            // The lamps hang from about 0.26 m to 1.59 m, 0.44 m apart. They belong to the shell's
            // mesh, so they spread out when the floor is stretched.
            for (var i = 0; i < 4; i++)
                room.Next(Matrix4x4.CreateTranslation(right * (half + 0.14f), Low * (i + 0.6f) / 4.2f, Front - 0.2f), lamp).Ball(0.06f, 7);
        }
        return room.Build();

        Color Lit(string paint) => Color.Hex(paint) * look.Light;
        // Alpha carries the glow of a surface, so boxes get 0 while the lamps keep their 0.9. This
        // also discards the alpha that Lit has multiplied.
        void Box(Vector3 at, Vector3 size, Color paint) => room.Next(Matrix4x4.CreateTranslation(at), paint.WithAlpha(0)).Box(size);
    }
}
