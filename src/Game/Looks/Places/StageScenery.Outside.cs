namespace Game;

// What lies beyond the walls, and the one thing by which everybody knows the place.
public sealed partial class StageScenery
{
    const float LandmarkSize = 4.4f;        // metres that a landmark's model is wide and deep

    /// <summary>The inner walls that carry the landmark, or else its place outside.</summary>
    readonly HashSet<StageArea> plinth = [];
    Vector3? landmark;

    // Beside the way: the eye looks down, and behind the far wall it would see nothing of a tower.
    void PlaceLandmark()
    {
        if (!Has("Landmark")) return;
        var islands = stage.Walls.Where(wall => wall.Size is { X: >= 3 and <= 8, Y: >= 3 and <= 8 }).ToList();
        if (islands.Count == 0) PutOutside();
        else PutOnPlinth(islands.MaxBy(wall => MathF.Min(wall.Size.X, wall.Size.Y)));
    }

    // The plinth is as large as the island, with all walls that touch the one in its middle.
    void PutOnPlinth(StageArea middle)
    {
        const float height = 0.5f;
        foreach (var area in stage.Walls)
        {
            if (area.MinX > middle.MaxX || area.MaxX < middle.MinX || area.MinZ > middle.MaxZ || area.MaxZ < middle.MinZ) continue;
            plinth.Add(area);
            Slab(area, height / 2, height, 0, look.accent * 0.7f);
            Slab(area, height, 0.14f, 0.14f, look.accent * 0.9f);
        }
        // It keeps to the near edge, so that nobody who stands behind the island is hidden.
        var size = MathF.Min(MathF.Min(middle.Size.X, middle.Size.Y) / LandmarkSize, 1.1f);
        var nearest = middle.MinZ + size * LandmarkSize / 2;
        Put("Landmark", new(middle.Centre.X, height + 0.07f, nearest), -Vector3.UnitZ, size, MathF.Min(size, 0.84f), size);
        foreach (var area in plinth)
            if (area != middle) Put("SmallTree_01", area.Centre with { Y = height, Z = area.MinZ + 0.6f }, -Vector3.UnitZ);

        void Slab(StageArea area, float y, float thickness, float wider, Color paint) =>
            Of(solids, area.Centre.Z).Next(Matrix4x4.CreateTranslation(area.Centre with { Y = y }), paint.WithAlpha(0))
                .RoundBox(new(area.Size.X + wider, thickness, area.Size.Y + wider), 0.05f);
    }

    // Now on the left, now on the right, as far before the exit as the camera sees it whole.
    void PutOutside()
    {
        const float beforeExit = 8.5f, gap = 0.7f, reach = LandmarkSize / 2;
        for (var z = stage.Exit.Z - beforeExit; z > reach; z--)
            for (var tries = 0; tries < 2; tries++)
            {
                var side = (stage.Id + tries) % 2 == 0 ? 1 : -1;
                var x = side > 0 ? stage.Size.X : 0;
                while (!IsInside(x, z) && x >= 0 && x <= stage.Size.X) x -= side * 0.5f;
                var place = new Vector3(x + side * (reach + gap), 0, z);
                if (IsNear(place, reach)) continue;
                landmark = place;
                Put("Landmark", place, Vector3.Normalize(new(-side * 0.5f, 0, -1)));
                return;
            }
    }

    // Rails, a quay, a flower bed: what runs along outside. Its model begins at the wall and leads away from it.
    void LayVerge(Vector3 from, Vector3 along, float length, Vector3 outwards)
    {
        const float piece = 4;
        if (!Has("Verge")) return;
        for (var way = piece / 2; way <= length; way += piece)
        {
            var place = from + along * way;
            if (!IsNear(place + outwards * 3, 2)) Put("Verge", place, outwards);
        }
    }

    void Furnish(Vector3 from, Vector3 along, float length, Vector3 outwards)
    {
        for (var way = 1.5f + Some(1); way < length - 1; way += look.outsideGap + Some(0.3f * look.outsideGap))
        {
            var thing = look.besides[random.Next(look.besides.Length)];
            if (thing == "SidePropBlock" && !Has(thing)) thing = "TallTree";
            var isLarge = thing.StartsWith("Side", StringComparison.Ordinal);
            var away = isLarge ? PlaceModels.Get(world, thing).Mesh.Highest.X + 2.4f : 2.1f + Some(0.5f);
            var place = from + along * (isLarge ? way + 2 : way) + outwards * away;
            // Nothing tall may hide the ground behind it.
            if (IsInside(place.X, place.Z) || IsInside(place.X, place.Z + 3)) continue;
            if (landmark is { } sight && Vector3.Distance(place, sight) < (isLarge ? 6.5f : 3.4f)) continue;
            Put(thing, place, thing == "SideLongObject" ? Vector3.UnitZ : -outwards);
            if (isLarge) way += 4;
        }
    }

    /// <summary>The stage begins within so many metres.</summary>
    bool IsNear(Vector3 place, float reach) => IsInside(place.X, place.Z) || IsInside(place.X - reach, place.Z - reach)
        || IsInside(place.X + reach, place.Z - reach) || IsInside(place.X - reach, place.Z + reach) || IsInside(place.X + reach, place.Z + reach);
}
