namespace Game;

/// <summary>
/// What is seen of a stage and touched by nobody: the floor with its wear, the walls around it and what lies beyond them. The
/// parts are joined into a few large meshes, in bands across the stage, so that only those near the camera cost anything.
/// </summary>
public sealed class StageScenery
{
    const float Band = 12;                  // metres
    const float Beyond = 14;                // how much ground is seen outside the walls
    const float Haze = 240;                 // and how much more when the camera goes up between two stages
    const float FacadeWidth = 5, FacadeDepth = 1.2f;

    readonly StageText stage;
    readonly WorldType world;
    readonly PlaceLook look;
    readonly SortedDictionary<int, MeshBuilder> floors = [], solids = [];
    readonly SceneObject root = new("Scenery");
    readonly Random random;

    StageScenery(StageText stage, WorldType world)
    {
        (this.stage, this.world, look) = (stage, world, PlaceLook.Of(world));
        random = new(stage.Id);
    }

    /// <summary>Builds it asleep: set its parent and wake it.</summary>
    public static SceneObject Build(StageText stage, WorldType world) => new StageScenery(stage, world).Build();

    /// <summary>One thing that stands in a stage: its model, its shadow, its light. Also asleep.</summary>
    public static SceneObject Prop(WorldType world, StageProp prop)
    {
        var thing = new SceneObject(prop.Type.ToString()) { LocalPosition = prop.Position, LocalEulerAngles = new(0, prop.Turn, 0) };
        var model = PlaceModels.Get(world, prop.Type);
        var drawable = thing.Add<Drawable>();
        drawable.Mesh = model.Mesh;
        drawable.Look.Outline = 0.8f;
        var reach = MathF.Max(model.Mesh.Highest.X, model.Mesh.Highest.Z);
        if (model.Mesh.Highest.Y > 0.3f) Mark(thing, EffectKind.ContactShadow, default, reach * 1.3f, ShadowPaint);
        if (model.HasPoint("light")) Shine(thing, model.Point("light"), PlaceLook.Of(world).signal);
        return thing;
    }

    static readonly Color ShadowPaint = Color.Hex("#080817").WithAlpha(0.5f);

    SceneObject Build()
    {
        LayFloor();
        for (var i = 1; i < stage.Border.Count; i++) BuildWall(stage.Border[i - 1], stage.Border[i]);
        foreach (var wall in stage.Walls) BuildBlock(wall);
        Wear();
        foreach (var (band, floor) in floors) Show(floor, $"Floor {band}", isFloor: true);
        foreach (var (band, solid) in solids) Show(solid, $"Walls {band}", isFloor: false);
        return root;
    }

    void Show(MeshBuilder builder, string name, bool isFloor)
    {
        var drawable = new SceneObject(name) { Parent = root }.Add<Drawable>();
        drawable.Mesh = builder.Build();
        drawable.Look.CastsShadow = !isFloor;
        drawable.Look.Outline = isFloor ? 0 : 0.7f;
    }

    // ---- Floor

    void LayFloor()
    {
        var (width, depth) = ((int)stage.Size.X, (int)stage.Size.Y);
        Flat(depth / 2f, new(width / 2f, -0.08f, depth / 2f), new(Haze), look.floor * 0.5f);
        for (var z = -Beyond; z < depth + Beyond; z += Band)
            Flat(z + Band / 2, new(width / 2f, -0.04f, z + Band / 2), new(width + 2 * Beyond, Band), look.floor * 0.5f);
        for (var z = -Beyond; z < depth + Beyond; z += 2)
            for (var x = -Beyond; x < width + Beyond; x += 2)
                if (IsInside(x, z) && IsInside(x + 2, z) && IsInside(x, z + 2) && IsInside(x + 2, z + 2)) continue;
                else if (look.floorKind == FloorKind.Earth) Earth(new(x + 1, -0.03f, z + 1), 2, 0.7f);
                else Flat(z, new(x + 1, -0.03f, z + 1), new(1.97f), look.floor * (0.72f + Some(0.05f)));

        var size = look.floorKind == FloorKind.Boards ? new Vector2(look.tile * 0.35f, look.tile * 3) : new Vector2(look.tile);
        var joint = look.floorKind == FloorKind.Earth ? -0.3f : 0.03f;
        for (var row = 0; row * size.Y < depth; row++)
            for (var column = 0; column * size.X < width; column++)
            {
                var shift = look.floorKind == FloorKind.Boards && column % 2 == 1 ? size.Y / 2 : 0;
                var middle = new Vector3((column + 0.5f) * size.X, 0, (row + 0.5f) * size.Y + shift);
                if (!IsInside(middle.X, middle.Z)) continue;
                var shade = ((row + column) % 2 == 0 ? 1 : 1.07f) * (1 + Some(0.035f)) * (random.Next(23) == 0 ? 0.88f : 1);
                if (look.floorKind == FloorKind.Earth)
                    Earth(middle, size.X, shade);
                else
                    Flat(middle.Z, middle, size - new Vector2(joint), look.floor * shade, random.Next(31) == 0 ? Some(3) : 0);
            }
    }

    void Flat(float z, Vector3 middle, Vector2 size, Color paint, float turn = 0) =>
        Of(floors, z).Next(Matrix4x4.CreateRotationX(-MathF.PI / 2) * Matrix4x4.CreateRotationY(turn * MathF.PI / 180)
            * Matrix4x4.CreateTranslation(middle), paint.WithAlpha(0)).Plate(size.X, size.Y);

    // Soft patches that run into each other.
    void Earth(Vector3 middle, float size, float shade) =>
        Of(floors, middle.Z).Next(Matrix4x4.CreateRotationX(-MathF.PI / 2) * Matrix4x4.CreateRotationY(Some(3))
            * Matrix4x4.CreateTranslation(middle + new Vector3(Some(0.3f), -0.02f + Some(0.01f), Some(0.3f))),
            (look.floor * (shade + Some(0.04f))).WithAlpha(0)).Disc(size * 0.85f, 0.03f, 6);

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
            for (var i = 0; i < pieces; i++) Put(name, from + along * ((i + 0.5f) * length / pieces), inwards, length / pieces);
            if (name == "Fence") Put("Post", from, inwards);
        }
        if (MathF.Abs(along.Z) > 0.5f) Furnish(from, along, length, -inwards);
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

    // Trees, booths and shops beyond the side walls.
    void Furnish(Vector3 from, Vector3 along, float length, Vector3 outwards)
    {
        string[] things = ["TallTree", "SmallTree_00", "Booth", "TallTree", "StoneColumn", "SmallTree_01", "SideLongObject"];
        for (var way = 1.5f + Some(1); way < length - 1; way += 3.6f + Some(1))
        {
            var thing = things[random.Next(things.Length)];
            var place = from + along * way + outwards * (thing == "SideLongObject" ? 3.4f : 2.1f + Some(0.5f));
            // Nothing tall may hide the ground behind it.
            if (IsInside(place.X, place.Z) || IsInside(place.X, place.Z + 3)) continue;
            Put(thing, place, thing == "SideLongObject" ? Vector3.UnitZ : -outwards);
            if (thing == "SideLongObject") way += 4;
        }
    }

    // A thin inner wall is piled up from what the place has plenty of; in a thick one long things stand side by side.
    void BuildBlock(StageArea area)
    {
        var (shorter, longer) = (MathF.Min(area.Size.X, area.Size.Y), MathF.Max(area.Size.X, area.Size.Y));
        if (shorter < 2.6f) Pile(area);
        else if (longer >= 6 && shorter <= 6) Park(area.Centre, area.Size);
        else if (look.hasHouses) BuildHouse(area.Centre, area.Size);
        else Pile(area);
    }

    // One looks onto its roof.
    void BuildHouse(Vector3 middle, Vector2 size)
    {
        const float height = 1.7f;
        var solid = Of(solids, middle.Z);
        void Box(Vector3 at, Vector3 of, Color paint) =>
            solid.Next(Matrix4x4.CreateTranslation(middle + at), paint.WithAlpha(0)).RoundBox(of, 0.05f);
        Box(new(0, height / 2, 0), new(size.X, height, size.Y), look.cover);
        Box(new(0, 0.12f, 0), new(size.X + 0.12f, 0.24f, size.Y + 0.12f), look.accent * 0.7f);
        Box(new(0, height + 0.03f, 0), new(size.X + 0.1f, 0.16f, size.Y + 0.1f), look.accent * 0.88f);
        Box(new(0, height + 0.09f, 0), new(size.X - 0.4f, 0.1f, size.Y - 0.4f), look.floor * 0.75f);
        for (var z = -size.Y / 2 + 1; z < size.Y / 2 - 0.4f; z += 1.9f)
            for (var x = -size.X / 2 + 1; x < size.X / 2 - 0.4f; x += 1.9f)
            {
                var at = new Vector3(x + Some(0.2f), height + 0.1f, z + Some(0.2f));
                if (random.Next(3) == 0) Put("SmallTree_01", middle + at, Vector3.UnitZ);
                else if (random.Next(3) == 0) Box(at + new Vector3(0, 0.2f, 0), new(0.9f, 0.4f, 0.7f), look.accent * 0.85f);
            }
    }

    // A thicket, a ridge, a stack.
    void Pile(StageArea area)
    {
        var (columns, rows) = ((int)MathF.Ceiling(area.Size.X / 1.5f), (int)MathF.Ceiling(area.Size.Y / 1.5f));
        for (var column = 0; column < columns; column++)
            for (var row = 0; row < rows; row++)
            {
                var (width, depth) = (area.Size.X / columns, area.Size.Y / rows);
                var place = new Vector3(area.MinX + (column + 0.5f) * width, 0, area.MinZ + (row + 0.5f) * depth);
                var facing = random.Next(2) == 0 ? Vector3.UnitZ : -Vector3.UnitZ;
                Put("Block", place, facing, width * 1.08f, 1 + Some(0.1f), depth * 1.08f);
            }
    }

    void Park(Vector3 middle, Vector2 size)
    {
        var tram = PlaceModels.Get(world, "SideLongObject").Mesh;
        var (wide, deep) = (tram.Highest.X - tram.Lowest.X, tram.Highest.Z - tram.Lowest.Z);
        var isLengthwise = size.Y >= size.X;
        var (across, along) = isLengthwise ? (size.X, size.Y) : (size.Y, size.X);
        var rows = Math.Max(1, (int)(across / wide));
        for (var i = 0; i < rows; i++)
        {
            var shift = ((i + 0.5f) / rows - 0.5f) * across;
            var place = middle + (isLengthwise ? new Vector3(shift, 0, 0) : new Vector3(0, 0, shift));
            var facing = isLengthwise ? Vector3.UnitZ : Vector3.UnitX;
            Put("SideLongObject", place, facing, across / rows / wide * 0.97f, 0.82f, along / deep * 0.99f);
        }
    }

    void Put(string name, Vector3 at, Vector3 facing, float width = 1, float height = 1, float depth = 1)
    {
        // Some things come in two kinds.
        if (GameModels.All.Has($"{world}.{name}_1") && !GameModels.All.Has($"{world}.{name}_0") && random.Next(3) == 0) name += "_1";
        var turn = Matrix4x4.CreateRotationY(MathF.Atan2(facing.X, facing.Z));
        var place = Matrix4x4.CreateScale(width, height, depth) * turn * Matrix4x4.CreateTranslation(at);
        Of(solids, at.Z).Next(place, Color.White.WithAlpha(0)).Add(PlaceModels.Get(world, name).Mesh);
    }

    // ---- Signs that people live here

    void Wear()
    {
        if (look.floorKind == FloorKind.Earth) TreadPath();
        var isStrewn = GameModels.All.Has($"{world}.Litter");
        for (var i = 0; isStrewn && i < stage.Size.X * stage.Size.Y / 10; i++)
        {
            var place = new Vector3(random.NextSingle() * stage.Size.X, 0, random.NextSingle() * stage.Size.Y);
            if (!IsInside(place.X, place.Z) || stage.Walls.Any(wall => Holds(wall, place, 0.2f))) continue;
            var turn = random.NextSingle() * MathF.Tau;
            Put("Litter", place, new(MathF.Sin(turn), 0, MathF.Cos(turn)));
        }
        for (var i = 0; GameModels.All.Has($"{world}.Grate") && i < stage.Size.X * stage.Size.Y / 90; i++)
        {
            var place = new Vector3(random.Next((int)stage.Size.X) + 0.5f, 0.005f, random.Next((int)stage.Size.Y) + 0.5f);
            if (IsInside(place.X, place.Z) && !stage.Walls.Any(wall => Holds(wall, place, 0.5f))) Put("Grate", place, Vector3.UnitX);
        }
        for (var i = 0; i < stage.Size.X * stage.Size.Y / 70; i++)
        {
            var place = new Vector3(random.NextSingle() * stage.Size.X, 0, random.NextSingle() * stage.Size.Y);
            if (!IsInside(place.X, place.Z) || stage.Walls.Any(wall => Holds(wall, place, 1))) continue;
            var (kind, paint) = random.Next(3) switch
            {
                0 => (EffectKind.Puddle, (look.sky * 0.85f).WithAlpha(0.75f)),
                1 => (EffectKind.Stain, (look.floor * 0.55f).WithAlpha(0.5f)),
                _ => (EffectKind.Puddle, (look.floor * 0.7f).WithAlpha(0.6f)),
            };
            Mark(root, kind, place, 0.7f + random.NextSingle() * 0.9f, paint, seed: random.NextSingle() * 9);
        }
        for (var flocks = world == WorldType.CITY ? 2 : 0; flocks > 0; flocks--)
        {
            var place = Vector3.Lerp(stage.Start, stage.Exit, 0.2f + 0.25f * flocks) + new Vector3(Some(3), 0, 0);
            if (!IsInside(place.X, place.Z) || stage.Walls.Any(wall => Holds(wall, place, 1.5f))) continue;
            new SceneObject("Pigeons") { Parent = root, LocalPosition = place }.Add<Pigeons>();
        }
        PlaceAir.Build(look).Parent = root;
        var middle = Vector3.Lerp(stage.Start, stage.Exit, 0.55f);
        Mark(root, EffectKind.WornRing, middle, 1.9f, SignalColors.Company.WithAlpha(0.5f), seed: 3);
    }

    // People have walked from the start to the exit, round whatever stood in their way.
    void TreadPath()
    {
        for (var way = 0f; way <= 1; way += 0.9f / Vector3.Distance(stage.Start, stage.Exit))
        {
            var place = Vector3.Lerp(stage.Start, stage.Exit, way) + new Vector3(MathF.Sin(way * 9) * 1.6f, 0, 0);
            Of(floors, place.Z).Next(Matrix4x4.CreateRotationX(-MathF.PI / 2) * Matrix4x4.CreateRotationY(Some(3))
                * Matrix4x4.CreateTranslation(place + new Vector3(0, 0.015f + Some(0.004f), 0)),
                (Color.Lerp(look.accent, look.floor, 0.25f) * (0.9f + Some(0.05f))).WithAlpha(0)).Disc(1.15f, 0.02f, 7);
        }
    }

    static void Shine(SceneObject lamp, Vector3 at, Color paint)
    {
        Mark(lamp, EffectKind.GroundLight, default, 2.6f, paint * 0.2f);
        Mark(lamp, EffectKind.Glow, at, 1.1f, paint * 0.24f).LightReach = 3;
    }

    static Effect Mark(SceneObject parent, EffectKind kind, Vector3 at, float size, Color paint, float seed = 0)
    {
        var effect = new SceneObject(kind.ToString()) { Parent = parent, LocalPosition = at }.Add<Effect>();
        (effect.Kind, effect.Size, effect.Color, effect.Seed) = (kind, size, paint, seed);
        return effect;
    }

    // ---- Where things are

    static MeshBuilder Of(SortedDictionary<int, MeshBuilder> bands, float z)
    {
        var band = (int)MathF.Floor(z / Band);
        return bands.TryGetValue(band, out var builder) ? builder : bands[band] = new();
    }

    // Counts the outer walls to the right; an odd number means inside.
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

    static bool Holds(StageArea area, Vector3 place, float margin) =>
        place.X > area.MinX - margin && place.X < area.MaxX + margin && place.Z > area.MinZ - margin && place.Z < area.MaxZ + margin;

    float Some(float most) => (random.NextSingle() * 2 - 1) * most;
}
