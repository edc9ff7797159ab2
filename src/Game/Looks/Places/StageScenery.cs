namespace Game;

/// <summary>
/// Builds the look of a stage from the models of its place: the floor, the walls and what stands outside. Neighbouring things are joined into
/// one mesh, because this is faster to draw.
/// </summary>
public sealed partial class StageScenery
{
    const float Band = 12;                  // metres of floor in one mesh
    const float Piece = 4;                  // walls and things are joined within squares this wide
    const float Beyond = 14;                // metres of ground outside the walls
    const float Far = 240;                  // width of the ground that is visible while the camera flies to the next stage
    const float FacadeWidth = 5, FacadeDepth = 1.2f;
    const int PiecesPerPillar = 4;

    readonly StageText stage;
    readonly WorldType world;
    readonly PlaceLook look;
    readonly SortedDictionary<int, MeshBuilder> floors = [];

    /// <summary>
    /// The meshes of everything that stands on the ground. High and low things are in separate meshes, because only the high ones become
    /// transparent while they hide the agent.
    /// </summary>
    readonly SortedDictionary<(int X, int Z, bool IsHigh), (MeshBuilder Mesh, List<Bounds> Boxes)> solids = [];
    readonly SceneObject root = new("Scenery");
    readonly Dictionary<string, int> lastKinds = [];
    readonly Random random;

    StageScenery(StageText stage, WorldType world)
    {
        this.stage = stage;
        this.world = world;
        look = PlaceLook.Of(world);
        random = new(stage.Id);
    }

    /// <param name="isAlone">true also builds the ground outside the walls; false is for a stage next to another one</param>
    public static SceneObject Build(StageText stage, WorldType world, bool isAlone = true) => new StageScenery(stage, world).Build(isAlone);

    public static SceneObject Prop(WorldType world, StageProp prop)
    {
        var thing = new SceneObject(prop.Type.ToString()) { LocalPosition = prop.Position, LocalEulerAngles = new(0, prop.Turn, 0) };
        var model = PlaceModels.Get(world, prop.Type);
        var drawable = thing.Add<Drawable>();
        drawable.Mesh = model.Mesh;
        drawable.Look.Outline = 0.8f;
        var reach = MathF.Max(model.Mesh.Highest.X, model.Mesh.Highest.Z);
        if (model.Mesh.Highest.Y > 0.3f) thing.Mark(EffectKind.ContactShadow, reach * 1.3f, ShadowPaint);
        if (model.HasPoint("light")) Shine(thing, model.Point("light"), PlaceLook.Of(world).signal);
        PlaceAir.Stir(thing, model, Matrix4x4.Identity);
        return thing;
    }

    public const float DoorHeight = 2.2f;

    /// <summary>A folding door. Its sign looks like the floor plate that opens the door.</summary>
    public static SceneObject Door(WorldType world, StageDoor door)
    {
        const float leaf = 0.9f, joint = 0.1f, line = 0.14f, sign = 0.8f, bulge = 0.04f;
        var (look, size) = (PlaceLook.Of(world), new Vector3(door.Area.Size.X, DoorHeight, door.Area.Size.Y));
        var builder = new MeshBuilder();
        var (length, thick) = (MathF.Max(size.X, size.Z), MathF.Min(size.X, size.Z));
        var leaves = Math.Max(2, (int)MathF.Round(length / leaf));
        Box(0, 0, size.Y - joint, length - 2 * joint, thick - joint, look.accent * 0.4f);
        for (var i = 0; i < leaves; i++)
            Box((i + 0.5f) / leaves * length - length / 2, 0, size.Y, length / leaves - joint, thick, look.accent * 0.72f);
        Box(0, size.Y, bulge, length, line, look.signal, glow: 0.5f);
        Box(0, (size.Y - sign) / 2, sign, sign, thick + bulge, look.signal * 0.85f, glow: 0.25f);

        void Box(float along, float foot, float height, float wide, float deep, Color paint, float glow = 0)
        {
            var (place, of) = (new Vector3(along, foot + height / 2, 0), new Vector3(wide, height, deep));
            if (size.X < size.Z) (place, of) = (new(0, place.Y, along), new(deep, height, wide));
            builder.Next(Matrix4x4.CreateTranslation(place), paint.WithAlpha(glow)).Box(of);
        }

        var wall = Thing("Door", builder);
        wall.LocalPosition = door.Area.Centre;
        return wall;
    }

    public static SceneObject Plate(WorldType world, float size)
    {
        const float height = 0.12f, rim = 0.16f;
        var look = PlaceLook.Of(world);
        var builder = new MeshBuilder();
        builder.Next(Matrix4x4.CreateTranslation(0, height / 4, 0), (look.accent * 0.6f).WithAlpha(0)).Box(new(size, height / 2, size));
        builder.Next(Matrix4x4.CreateTranslation(0, height / 2, 0), (look.signal * 0.85f).WithAlpha(0.25f)).Box(new(size - rim, height, size - rim));
        return Thing("Plate", builder);
    }

    static SceneObject Thing(string name, MeshBuilder builder)
    {
        var thing = new SceneObject(name);
        var drawable = thing.Add<Drawable>();
        (drawable.Mesh, drawable.Look.Outline) = (builder.Build(), 0.8f);
        return thing;
    }

    static readonly Color ShadowPaint = Color.Hex("#080817").WithAlpha(0.5f);

    SceneObject Build(bool isAlone)
    {
        if (isAlone) LayGroundOutside();
        LayFloor();
        PlaceLandmark();
        for (var i = 1; i < stage.Border.Count; i++) BuildWall(stage.Border[i - 1], stage.Border[i]);
        BuildBlocks();
        Wear();
        foreach (var (band, floor) in floors) Show(floor, $"Floor {band}", isFloor: true);
        foreach (var (place, (mesh, boxes)) in solids) Show(mesh, $"Walls {place.X} {place.Z}", isFloor: false).Add<JoinedThings>().Boxes = boxes;
        return root;
    }

    SceneObject Show(MeshBuilder builder, string name, bool isFloor)
    {
        var drawable = new SceneObject(name) { Parent = root }.Add<Drawable>();
        drawable.Mesh = builder.Build();
        drawable.Look.CastsShadow = !isFloor;
        drawable.Look.Outline = isFloor ? 0 : 0.7f;
        return drawable.Object;
    }

    // ---- Walls

    void BuildWall(Vector3 from, Vector3 to)
    {
        var along = Vector3.Normalize(to - from);
        var length = Vector3.Distance(from, to);
        var inwards = new Vector3(along.Z, 0, -along.X);
        var isFar = along.X > 0.5f;
        if (isFar && length >= FacadeWidth && !IsInside((from.X + to.X) / 2, from.Z + 5)) BuildFacades(from, along, length);
        else
        {
            var name = along.X < -0.5f ? "Kerb" : "Fence";
            var pieces = Math.Max(1, (int)MathF.Round(length));
            for (var i = 0; i < pieces; i++)
            {
                var isPillar = name == "Fence" && i % PiecesPerPillar == PiecesPerPillar / 2 && Has("Pillar");
                Put(isPillar ? "Pillar" : name, from + along * ((i + 0.5f) * length / pieces), inwards, length / pieces);
            }
            if (name == "Fence") Put("Post", from, inwards);
        }
        if (MathF.Abs(along.Z) < 0.5f) return;
        LayVerge(from, along, length, -inwards);
        Furnish(from, along, length, -inwards);
    }

    void BuildFacades(Vector3 from, Vector3 along, float length)
    {
        var count = (int)(length / FacadeWidth);
        var width = length / count;
        for (var i = 0; i < count; i++)
        {
            var place = from + along * ((i + 0.5f) * width) + new Vector3(0, 0, FacadeDepth / 2 - 0.5f);
            Put($"Facade_{random.Next(5)}", place, -Vector3.UnitZ, width / FacadeWidth);
        }
    }

    // ---- Things

    void Put(string name, Vector3 at, Vector3 facing, float width = 1, float height = 1, float depth = 1) =>
        PutKind(AnyKind(name), at, facing, new(width, height, depth));

    /// <summary>Puts a flat thing onto the floor. It becomes a part of the floor, which has no shadow or outline.</summary>
    void Lay(string name, Vector3 at, Vector3 facing) => Add(PlaceModels.Get(world, AnyKind(name)), FloorAt(at.Z), Turn(at, facing));

    void PutKind(string name, Vector3 at, Vector3 facing, Vector3 size)
    {
        var (model, place) = (PlaceModels.Get(world, name), Matrix4x4.CreateScale(size) * Turn(at, facing));
        Add(model, SolidsAt(at, Bounds.Of(model.Mesh).Transform(place)), place);
    }

    static Matrix4x4 Turn(Vector3 at, Vector3 facing) =>
        Matrix4x4.CreateRotationY(MathF.Atan2(facing.X, facing.Z)) * Matrix4x4.CreateTranslation(at);

    void Add(Model model, MeshBuilder to, Matrix4x4 place)
    {
        to.Next(place, Color.White.WithAlpha(0)).Add(model.Mesh);
        if (model.HasPoint("halo")) root.Mark(EffectKind.Glow, 1.2f, look.signal * 0.3f, Vector3.Transform(model.Point("halo"), place));
        PlaceAir.Stir(root, model, place);
    }

    // Chooses a variant of a model, such as Block, Block_1 or Block_2, but never the same one twice in a row.
    string AnyKind(string name)
    {
        var kinds = 1;
        while (Has($"{name}_{kinds}")) kinds++;
        if (kinds == 1) return name;
        var kind = lastKinds[name] = (lastKinds.GetValueOrDefault(name) + 1 + random.Next(kinds - 1)) % kinds;
        return kind == 0 ? name : $"{name}_{kind}";
    }

    bool Has(string name) => GameModels.All.Has($"{world}.{name}");

    // ---- Lights

    static void Shine(SceneObject lamp, Vector3 at, Color paint)
    {
        lamp.Mark(EffectKind.GroundLight, 2.6f, paint * 0.2f);
        lamp.Mark(EffectKind.Glow, 1.1f, paint * 0.24f, at).LightReach = 3;
    }

    // ---- Where things are

    MeshBuilder FloorAt(float z)
    {
        var band = (int)MathF.Floor(z / Band);
        return floors.TryGetValue(band, out var floor) ? floor : floors[band] = new();
    }

    /// <param name="box">the box around the thing that will be added to the mesh</param>
    MeshBuilder SolidsAt(Vector3 place, Bounds box)
    {
        var piece = ((int)MathF.Floor(place.X / Piece), (int)MathF.Floor(place.Z / Piece), box.Highest.Y > SeeThrough.LeastHeight);
        if (!solids.TryGetValue(piece, out var joined)) joined = solids[piece] = (new(), []);
        joined.Boxes.Add(box);
        return joined.Mesh;
    }

    // A point is inside if the number of outer walls to its right is odd.
    bool IsInside(float x, float z)
    {
        var inside = false;
        for (int i = 0, before = stage.Border.Count - 1; i < stage.Border.Count; before = i++)
        {
            var (a, b) = (stage.Border[i], stage.Border[before]);
            if (a.Z > z != b.Z > z && x < (b.X - a.X) * (z - a.Z) / (b.Z - a.Z) + a.X) inside = !inside;
        }
        return inside;
    }

    /// <summary>Whether the place is inside the stage, and no inner wall is nearer than the margin.</summary>
    bool IsFree(Vector3 place, float margin) =>
        IsInside(place.X, place.Z) && !stage.Walls.Any(wall => Holds(wall, place, margin));

    /// <summary>Whether all four corners of a square around the place are inside the stage. The reach is half the square's width.</summary>
    bool IsOpen(Vector3 place, float reach) => IsInside(place.X - reach, place.Z - reach) && IsInside(place.X + reach, place.Z - reach)
        && IsInside(place.X - reach, place.Z + reach) && IsInside(place.X + reach, place.Z + reach);

    static bool Holds(StageArea area, Vector3 place, float margin) =>
        place.X > area.MinX - margin && place.X < area.MaxX + margin && place.Z > area.MinZ - margin && place.Z < area.MaxZ + margin;

    Vector3 Anywhere() => new(random.NextSingle() * stage.Size.X, 0, random.NextSingle() * stage.Size.Y);

    float Some(float most) => (random.NextSingle() * 2 - 1) * most;
}
