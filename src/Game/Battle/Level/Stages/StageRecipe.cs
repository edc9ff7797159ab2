namespace Game;

/// <summary>Builds a stage from its map, in the style of a world.</summary>
public static partial class StageRecipe
{
    const float WallHeight = 4, WallWidth = 1;

    /// <summary>The height of low cover. Enemies can see over it, but their bullets hit it.</summary>
    const float LowCoverHeight = 1.02f;

    /// <summary>The walkable ground reaches this far behind the gate. Its last part, the passage, completes the stage.</summary>
    internal const float GroundBehindGate = 2.4f;
    const float PassageDepth = 1.6f;

    const float UsualWalkerRadius = 0.35f;
    const float ArrivalDistance = 5;

    /// <summary>How far the floor reaches beyond the map. Things that fly over a wall land on this floor.</summary>
    const float GroundBeyondWalls = 20;

    public static Task<SceneObject> BuildAside(int id, WorldType world) => Task.Run(() => Build(id, world));

    public static SceneObject Build(int id, WorldType world)
    {
        // The models load while the map is read.
        _ = Task.Run(() => PlaceModels.ReadUsual(world));
        var text = StageLibrary.Get(id);
        var root = new SceneObject($"{id}");
        var stage = root.Add<Stage>();
        stage.text = text;
        stage.navigation = new WalkSurface(new(-GroundBehindGate, -GroundBehindGate), text.Size + new Vector2(GroundBehindGate));
        // The slowest part, so another thread builds it.
        var scenery = Task.Run(() => StageScenery.Build(text, world));
        LayGround(text, stage.navigation);
        AddWalls(text, stage.navigation, root);
        foreach (var prop in text.Props) AddProp(world, prop, stage.navigation, root);
        foreach (var spot in text.Spots) AddSpot(spot, root);
        foreach (var place in text.Lootboxes) AddLootboxSpot(place, root);
        AddDoors(text, world, stage.navigation, root);
        foreach (var coil in text.Repulsors) AddRepulsor(coil, world, root);
        AddStart(text, root);
        AddFinish(text, world, stage.navigation, root);
        // The first search on a surface builds its grid. That is slow, so search once now, before the fight.
        stage.navigation.Nearest(text.Start, 1, out _, UsualWalkerRadius);
        scenery.Result.Parent = root;
        return root;
    }

    /// <summary>Builds a stage that can only be looked at. The camera flies to it before the real stage is loaded.</summary>
    public static Task<SceneObject> BuildPictureAside(int id, WorldType world) => Task.Run(() => BuildPicture(id, world));

    static SceneObject BuildPicture(int id, WorldType world)
    {
        var text = StageLibrary.Get(id);
        var picture = StageScenery.Build(text, world, isAlone: false);
        foreach (var prop in text.Props) StageScenery.Prop(world, prop).Parent = picture;
        foreach (var door in text.Doors) StageScenery.Door(world, door).Parent = picture;
        return picture;
    }

    /// <summary>Covers the area inside the border with rectangles of walkable ground.</summary>
    static void LayGround(StageText text, WalkSurface ground)
    {
        const float row = 0.5f;
        var open = new Dictionary<(float from, float to), float>();
        for (var z = 0f; z <= text.Size.Y; z += row)
        {
            var spans = z < text.Size.Y ? GetSpansInside(text.Border, z + row / 2) : [];
            foreach (var (span, since) in open.ToArray())
                if (!spans.Contains(span))
                {
                    ground.AddGround(new(span.from, since), new(span.to, z));
                    open.Remove(span);
                }
            foreach (var span in spans) open.TryAdd(span, z);
        }
    }

    /// <summary>Returns the ranges of x that lie inside the border at this z.</summary>
    static List<(float from, float to)> GetSpansInside(IReadOnlyList<Vector3> border, float z)
    {
        var crossed = new List<float>();
        for (int i = 0, before = border.Count - 1; i < border.Count; before = i++)
            if (border[i].Z > z != border[before].Z > z) crossed.Add(border[i].X);
        crossed.Sort();
        return [.. crossed.Chunk(2).Select(pair => (pair[0], pair[1]))];
    }

    static void AddWalls(StageText text, WalkSurface ground, SceneObject root)
    {
        var walls = new SceneObject("Walls") { Parent = root, Layer = Layers.Environment };
        void Add(Vector3 middle, Vector2 size)
        {
            var box = walls.Add<BoxCollider>();
            (box.Center, box.Size) = (middle with { Y = WallHeight / 2 }, new(size.X, WallHeight, size.Y));
            ground.Block(new(middle.ToXZ(), size));
        }

        var floor = walls.Add<BoxCollider>();
        (floor.Center, floor.Size) = (new(text.Size.X / 2, -0.5f, text.Size.Y / 2),
            new(text.Size.X + 2 * GroundBeyondWalls, 1, text.Size.Y + 2 * GroundBeyondWalls));
        for (var i = 1; i < text.Border.Count; i++)
        {
            var (from, to) = (text.Border[i - 1], text.Border[i]);
            var way = Vector3.Abs(to - from);
            Add((from + to) / 2, new Vector2(way.X, way.Z) + new Vector2(WallWidth));
        }
        foreach (var wall in text.Walls) Add(wall.Centre, wall.Size);
    }

    static void AddProp(WorldType world, StageProp prop, WalkSurface ground, SceneObject root)
    {
        var thing = StageScenery.Prop(world, prop);
        thing.Parent = root;
        thing.Layer = Layers.Environment;
        var kind = thing.Add<WorldReplaceable>();
        (kind.type, kind.category) = (prop.Type, WorldReplaceable.SurfaceOf(world, prop.Type));
        if (SolidOf(world, prop.Type) is not { } solid) return;
        var box = thing.Add<BoxCollider>();
        (box.Center, box.Size) = (solid.Center, solid.Size);
        ground.Block(Footprint.Of(box));
    }

    /// <summary>
    /// Returns the box of a thing that blocks the way, and null for all other things. Where the model is slimmer than usual, so is the box.
    /// </summary>
    internal static Bounds? SolidOf(WorldType world, WorldElementType type)
    {
        if (UsualSize(type) is not { } size) return null;
        var (model, half) = (Bounds.Of(PlaceModels.Get(world, type).Mesh), size / 2);
        return new(Vector3.Max(model.Lowest, -half) with { Y = 0 }, Vector3.Min(model.Highest, half) with { Y = size.Y });
    }

    static Vector3? UsualSize(WorldElementType type) => type switch
    {
        WorldElementType.ShortCube1x1 => new(1, LowCoverHeight, 1),
        WorldElementType.ShortCube1x2 => new(1, LowCoverHeight, 2),
        WorldElementType.ShortCube2x2 => new(2, LowCoverHeight, 2),
        WorldElementType.Cube1x1 => new(1, 1.8f, 1),
        WorldElementType.Cube1x2 => new(1, 2.1f, 2),
        WorldElementType.StoneColumn => new(0.9f, 3.2f, 0.9f),
        // Shots pass above these boxes. A lamp's pole is too thin to be cover.
        WorldElementType.Lamp => new(0.3f, 0.8f, 0.3f),
        WorldElementType.Bench => new(1.6f, 0.8f, 0.6f),
        WorldElementType.SmallTree_00 or WorldElementType.SmallTree_01 => new(0.8f, 1, 0.8f),
        WorldElementType.TallTree => new(0.5f, 3, 0.5f),
        _ => null,
    };

    static void AddSpot(StageSpot from, SceneObject root)
    {
        var place = new SceneObject($"Enemy {from.Category}") { Parent = root, LocalPosition = from.Position,
            LocalEulerAngles = new(0, from.Facing, 0) };
        var spot = place.Add<EnemySpot>();
        spot.category = from.Category;
        spot.canBeElite = from.CanBeElite;
        spot.canBeMiniboss = from.CanBeMiniboss;
        spot.densityLevel = from.Density;
        spot.group = from.Group;
        spot.patrol = from.Patrol;
    }

    /// <summary>Adds a place for a lootbox. The lootbox will face the camera.</summary>
    static void AddLootboxSpot(Vector3 place, SceneObject root) =>
        new SceneObject("Lootbox") { Parent = root, LocalPosition = place, LocalEulerAngles = new(0, 180, 0) }.Add<LootboxSpot>();

    static void AddStart(StageText text, SceneObject root)
    {
        var place = new SceneObject("Start") { Parent = root, LocalPosition = text.Start };
        var start = place.Add<StageStart>();
        start.spawnPoint = place;
        start.playerLiftLocation = new("Outside") { Parent = place, LocalPosition = new(0, 0, -ArrivalDistance) };
        start.playerMover = new("Mover") { Parent = place };
    }

    static void AddFinish(StageText text, WorldType world, WalkSurface ground, SceneObject root)
    {
        var exit = new SceneObject("Exit") { Parent = root, LocalPosition = text.Exit, LocalEulerAngles = new(0, text.ExitFacing, 0) };
        var finish = exit.Add<StageFinish>();
        finish.navigation = ground;
        finish.gate = StageGate.Build(world).Get<StageGate>()!;
        finish.gate.Object.Parent = exit;
        exit.Add<GateSign>();
        finish.arrows = ExitArrows.Build(PlaceLook.Of(world).signal);
        finish.arrows.Object.Parent = exit;
        finish.rangeIndicator = RangeIndicator.Build("Ring", exit, width: 0.28f, PlaceLook.Of(world).signal.WithAlpha(0));
        finish.rangeIndicator.Object.LocalPosition = new(0, 0.1f, 0);
        finish.elevatorReady = ContentLibrary.Game.Get<SoundEffect>("LiftReady");
        finish.playerPosition = new SceneObject("Player") { Parent = exit, LocalPosition = new(0, 0, GroundBehindGate - 0.4f) };
        finish.barrier = new SceneObject("Barrier") { Parent = exit, Layer = Layers.Environment }.Add<BoxCollider>();
        (finish.barrier.Center, finish.barrier.Size) = (new(0, WallHeight / 2, 0), new(StageText.ExitWidth, WallHeight, 0.4f));
        finish.passage = AddTrigger(exit, new(0, 1, GroundBehindGate - PassageDepth / 2), new(StageText.ExitWidth, 2, PassageDepth));
        finish.passage.IsEnabled = false;

        var approach = new SceneObject("Approach") { Parent = exit };
        approach.Add<FinishNavigationTrigger>();
        AddTrigger(approach, new(0, 1, -0.9f), new(StageText.ExitWidth + 0.6f, 2, 1));

        var (along, outwards) = (exit.Right * StageText.ExitWidth / 2, exit.Forward * GroundBehindGate);
        var (near, far) = (text.Exit - along, text.Exit + along + outwards);
        ground.AddGround(Vector3.Min(near, far).ToXZ(), Vector3.Max(near, far).ToXZ());
    }

    static BoxCollider AddTrigger(SceneObject on, Vector3 center, Vector3 size)
    {
        var trigger = on.Add<BoxCollider>();
        trigger.Center = center;
        trigger.Size = size;
        trigger.IsTrigger = true;
        return trigger;
    }
}
