namespace Game;

// The walls inside a stage. They look like rows or heaps of objects, or like low platforms with objects on them.
public sealed partial class StageScenery
{
    const float LandmarkSize = 4.4f;        // metres across
    const float PlatformFloorHeight = 0.3f; // metres

    /// <summary>Objects in a row are at least this high, in metres. Lower ones would not look like cover.</summary>
    const float LeastHeight = 1.1f;

    /// <summary>Objects in a row are at most this high, in metres. The camera must see over them.</summary>
    const float MostHeight = 1.55f;

    readonly HashSet<StageArea> platforms = [];
    Vector3? landmark;

    void PlaceLandmark()
    {
        if (!Has("Landmark")) return;
        var islands = stage.Walls.Where(wall => wall.Size is { X: >= 3 and <= 8, Y: >= 3 and <= 8 } or { X: > 6, Y: > 6 }).ToList();
        if (islands.Count == 0) PutLandmarkOutside();
        else PutLandmarkOn(islands.MaxBy(wall => MathF.Min(wall.Size.X, wall.Size.Y)));
    }

    void PutLandmarkOn(StageArea island)
    {
        var size = MathF.Min(MathF.Min(island.Size.X, island.Size.Y) / LandmarkSize, 1.1f);
        // The landmark stands in the middle of a large island. On a small island, it stands at the edge nearest the camera,
        // so that fighters behind the island stay visible.
        var z = island.Size.Y > 8 ? island.Centre.Z : island.MinZ + size * LandmarkSize / 2;
        landmark = new Vector3(island.Centre.X, PlatformFloorHeight, z);
        Put("Landmark", landmark.Value, -Vector3.UnitZ, size, MathF.Min(size, 0.84f), size);
        foreach (var area in stage.Walls)
        {
            if (area.MinX > island.MaxX || area.MaxX < island.MinX || area.MinZ > island.MaxZ || area.MaxZ < island.MinZ) continue;
            Raise(area);
            if (area != island) Put("SmallTree_01", area.Centre with { Y = LeastHeight, Z = area.MinZ + 0.6f }, -Vector3.UnitZ);
        }
        PutThingsOn(island);
    }

    void BuildBlocks()
    {
        foreach (var area in stage.Walls)
        {
            var (shorter, longer) = (MathF.Min(area.Size.X, area.Size.Y), MathF.Max(area.Size.X, area.Size.Y));
            if (platforms.Contains(area)) continue;
            if (shorter is >= 1.6f and < 2.6f && longer >= 3 && Has("Row")) LineUp(area);
            else if (shorter < 2.6f || longer < 6) Pile(area);
            else if (shorter <= 6) Park(area.Centre, area.Size);
            else
            {
                Raise(area);
                PutThingsOn(area);
            }
        }
    }

    // Builds a platform: a floor with a higher rim around it. A narrow area becomes one solid block, as high as the rim.
    void Raise(StageArea area)
    {
        const float rim = 0.4f;
        platforms.Add(area);
        var (middle, size) = (area.Centre, area.Size);
        if (MathF.Min(size.X, size.Y) < 4 * rim)
        {
            Wall(default, size);
            return;
        }
        Slab(default, size, PlatformFloorHeight, look.accent * 0.7f);
        for (var side = -1; side <= 1; side += 2)
        {
            Wall(new(0, 0, side * (size.Y - rim) / 2), new(size.X, rim));
            Wall(new(side * (size.X - rim) / 2, 0, 0), new(rim, size.Y));
        }

        void Wall(Vector3 at, Vector2 of)
        {
            Slab(at, of, LeastHeight - 0.05f, look.accent * 0.75f);
            Slab(at with { Y = LeastHeight - 0.1f }, of + new Vector2(0.1f), 0.1f, look.accent * 0.92f);
        }

        void Slab(Vector3 at, Vector2 of, float height, Color paint)
        {
            var (centre, box) = (middle + at + new Vector3(0, height / 2, 0), new Vector3(of.X, height, of.Y));
            SolidsAt(middle, new(centre - box / 2, centre + box / 2)).Next(Matrix4x4.CreateTranslation(centre), paint.WithAlpha(0)).Box(box);
        }
    }

    void PutThingsOn(StageArea platform)
    {
        const float depth = 2.8f;
        var (columns, rows) = ((int)(platform.Size.X / 4), (int)(platform.Size.Y / depth));
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
            {
                var place = new Vector3(platform.MinX + (column + 0.5f) * platform.Size.X / columns, PlatformFloorHeight,
                    platform.MinZ + (row + 0.5f) * platform.Size.Y / rows);
                if (landmark is not { } sight || MathF.Abs(place.Z - sight.Z) > LandmarkSize * 0.8f) PutRow(place, -Vector3.UnitZ, 0.86f, 0.9f);
            }
    }

    // Fills the area with a row of objects. Each object is about four metres long and two metres deep.
    void LineUp(StageArea area)
    {
        var isAcross = area.Size.X > area.Size.Y;
        var (length, depth) = isAcross ? (area.Size.X, area.Size.Y) : (area.Size.Y, area.Size.X);
        var count = MathF.Max(1, MathF.Round(length / 4));
        for (var i = 0; i < count; i++)
        {
            var way = ((i + 0.5f) / count - 0.5f) * length;
            PutRow(area.Centre + (isAcross ? new Vector3(way, 0, 0) : new(0, 0, way)), isAcross ? -Vector3.UnitZ : -Vector3.UnitX,
                length / count / 4, depth / 2);
        }
    }

    void PutRow(Vector3 at, Vector3 facing, float width, float depth)
    {
        var kind = AnyKind("Row");
        var height = PlaceModels.Get(world, kind).Mesh.Highest.Y;
        PutKind(kind, at, facing, new(width, Math.Clamp(height, LeastHeight, MostHeight) / height, depth));
    }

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
            Put("SideLongObject", place, facing, across / rows / wide * 0.97f, tram.Highest.Y > 2.4f ? 0.82f : 1, along / deep * 0.99f);
        }
    }
}
