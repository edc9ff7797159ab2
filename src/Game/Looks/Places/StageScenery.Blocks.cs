namespace Game;

// The walls that stand in a stage: heaps, rows and raised squares of what the place has plenty of. On one of the squares, or else
// outside, stands what everybody knows the place by.
public sealed partial class StageScenery
{
    const float LandmarkSize = 4.4f;        // metres that a landmark's model is wide and deep
    const float SquareHeight = 0.5f;

    /// <summary>Walls that are raised squares.</summary>
    readonly HashSet<StageArea> squares = [];
    Vector3? landmark;

    // Beside the way: the eye looks down, and behind the far wall it would see nothing of a tower.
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
        // On a small island it keeps to the near edge, so that nobody who stands behind is hidden.
        var z = island.Size.Y > 8 ? island.Centre.Z : island.MinZ + size * LandmarkSize / 2;
        landmark = new Vector3(island.Centre.X, SquareHeight, z);
        Put("Landmark", landmark.Value, -Vector3.UnitZ, size, MathF.Min(size, 0.84f), size);
        foreach (var area in stage.Walls)
        {
            if (area.MinX > island.MaxX || area.MaxX < island.MinX || area.MinZ > island.MaxZ || area.MaxZ < island.MinZ) continue;
            Raise(area);
            if (area != island) Put("SmallTree_01", area.Centre with { Y = SquareHeight, Z = area.MinZ + 0.6f }, -Vector3.UnitZ);
        }
        Fill(island);
    }

    void BuildBlocks()
    {
        foreach (var area in stage.Walls)
        {
            var (shorter, longer) = (MathF.Min(area.Size.X, area.Size.Y), MathF.Max(area.Size.X, area.Size.Y));
            if (squares.Contains(area)) continue;
            if (shorter is >= 1.6f and < 2.6f && longer >= 3 && Has("Row")) LineUp(area);
            else if (shorter < 2.6f || longer < 6) Pile(area);
            else if (shorter <= 6) Park(area.Centre, area.Size);
            else
            {
                Raise(area);
                Fill(area);
            }
        }
    }

    void Raise(StageArea area)
    {
        squares.Add(area);
        Slab(SquareHeight / 2, SquareHeight - 0.04f, 0, look.accent * 0.7f);
        Slab(SquareHeight - 0.07f, 0.14f, 0.14f, look.accent * 0.9f);

        void Slab(float y, float thickness, float wider, Color paint) =>
            Of(solids, area.Centre.Z).Next(Matrix4x4.CreateTranslation(area.Centre with { Y = y }), paint.WithAlpha(0))
                .RoundBox(new(area.Size.X + wider, thickness, area.Size.Y + wider), 0.05f);
    }

    // Things stand about on a large square, with room between them and round the landmark.
    void Fill(StageArea square)
    {
        const float depth = 2.8f;
        var (columns, rows) = ((int)(square.Size.X / 4), (int)(square.Size.Y / depth));
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
            {
                var place = new Vector3(square.MinX + (column + 0.5f) * square.Size.X / columns, SquareHeight,
                    square.MinZ + (row + 0.5f) * square.Size.Y / rows);
                if (landmark is not { } sight || MathF.Abs(place.Z - sight.Z) > LandmarkSize * 0.8f) Put("Row", place, -Vector3.UnitZ, 0.92f, 0.9f, 0.9f);
            }
    }

    // Each is four metres long and two deep, and so low that one sees who stands behind.
    void LineUp(StageArea area)
    {
        var isAcross = area.Size.X > area.Size.Y;
        var (length, depth) = isAcross ? (area.Size.X, area.Size.Y) : (area.Size.Y, area.Size.X);
        var count = MathF.Max(1, MathF.Round(length / 4));
        for (var i = 0; i < count; i++)
        {
            var way = ((i + 0.5f) / count - 0.5f) * length;
            Put("Row", area.Centre + (isAcross ? new Vector3(way, 0, 0) : new(0, 0, way)), isAcross ? -Vector3.UnitZ : -Vector3.UnitX,
                length / count / 4, 0.82f, depth / 2);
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
}
