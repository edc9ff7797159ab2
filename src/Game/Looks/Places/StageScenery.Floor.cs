/*
 * Draws the ground in and around a stage as thin layers, whose small differences in height decide
 * which one covers another: the land outside lies below 0, the floor at about 0, and the path,
 * marks and litter slightly above. Flat, Fan and Earth each add one piece to what FloorAt returns,
 * and the laying methods call them in grids, asking IsInside where the stage is. Wear then
 * scatters details at random spots, which it tests before use.
 */
namespace Game;

// The floor, with signs of use such as litter and puddles.
public sealed partial class StageScenery
{
    /// <summary>
    /// Flat layers lie on top of each other: squares around the middle of the stage at -0.08,
    /// strips that reach past the stage by Beyond at -0.04, and tiles of 2 m at -0.03.
    /// </summary>
    void LayGroundOutside()
    {
        var (width, depth) = ((int)stage.Size.X, (int)stage.Size.Y);
        var outside = look.outside ?? look.floor * 0.75f;
        // In pieces, because fog is calculated at the corners only.
        for (var z = -Far / 2; z < Far / 2; z += Band)
            for (var x = -Far / 2; x < Far / 2; x += Band)
                Flat(depth / 2f, new((width + Band) / 2f + x, -0.08f, (depth + Band) / 2f + z), new(Band), outside * 0.7f);
        for (var z = -Beyond; z < depth + Beyond; z += Band)
            Flat(z + Band / 2, new(width / 2f, -0.04f, z + Band / 2), new(width + 2 * Beyond, Band), outside * 0.7f);
        for (var z = -Beyond; z < depth + Beyond; z += 2)
            for (var x = -Beyond; x < width + Beyond; x += 2)
                if (IsInside(x, z) && IsInside(x + 2, z) && IsInside(x, z + 2) && IsInside(x + 2, z + 2)) continue;
                else if ((look.outsideKind ?? look.floorKind) == FloorKind.Earth)
                    Earth(new(x + 1, -0.03f, z + 1), 2, outside * (0.95f + Some(0.05f)));
                else Flat(z, new(x + 1, -0.03f, z + 1), new(1.97f), outside * (0.96f + Some(0.06f)));
        if (!Has("Waves")) return;
        WorldPortAnimator.Build(PlaceModels.Get(world, "Waves").Mesh, new(-Beyond), stage.Size + new Vector2(Beyond)).Parent = root;
        LayJetty();
    }

    // The agent walks on behind the gate, until the next stage is loaded.
    void LayJetty()
    {
        const float length = 8, board = 0.5f, joint = 0.05f, height = -0.003f;
        var outwards = Vector3.Transform(Vector3.UnitZ, Rotations.Yaw(stage.ExitFacing));
        // The middles are 0.5 m apart, so 16 boards make up the 8 m, with 5 cm open between them.
        // They lie 3 mm below 0, so that the floor covers the first board where the two overlap.
        for (var way = 0f; way < length; way += board)
        {
            var middle = stage.Exit + outwards * way;
            Flat(middle.Z, middle with { Y = height }, new(StageText.ExitWidth, board - joint), look.accent, stage.ExitFacing);
        }
    }

    void LayFloor()
    {
        var (width, depth) = ((int)stage.Size.X, (int)stage.Size.Y);
        if (look.floorKind == FloorKind.Carpet)
        {
            for (var z = 0f; z < depth; z += look.tile / 2)
                for (var x = 0f; x <= width; x += look.tile) Fan(new(x + (z / look.tile % 1 > 0.1f ? look.tile / 2 : 0), 0, z));
            return;
        }
        var size = look.floorKind == FloorKind.Boards ? new Vector2(look.tile * 0.35f, look.tile * 3) : new Vector2(look.tile);
        var joint = look.floorKind == FloorKind.Earth ? -0.3f : 0.03f;
        for (var row = 0; row * size.Y < depth; row++)
            for (var column = 0; column * size.X < width; column++)
            {
                // Boards in neighbouring columns are offset by half their length. With a tile of
                // 1, a board is 0.35 wide and 3 long, and odd columns start 1.5 later.
                var shift = look.floorKind == FloorKind.Boards && column % 2 == 1 ? size.Y / 2 : 0;
                var middle = new Vector3((column + 0.5f) * size.X, 0, (row + 0.5f) * size.Y + shift);
                // Only the middle is tested, so a slab at the edge may reach out of the stage by
                // up to half its size.
                if (!IsInside(middle.X, middle.Z)) continue;
                // Without this, the water would show between the slabs of the floor.
                if (Has("Waves")) Flat(middle.Z, middle with { Y = -0.003f }, size, look.floor * 0.5f);
                // Two shades alternate like a chessboard, 7 % apart. About one slab in 23 is also
                // 12 % darker.
                var shade = ((row + column) % 2 == 0 ? 1 : 1.07f) * (1 + Some(0.035f)) * (random.Next(23) == 0 ? 0.88f : 1);
                if (look.floorKind == FloorKind.Earth)
                    Earth(middle, size.X, look.floor * (shade + Some(0.04f)));
                else
                    Flat(middle.Z, middle, size - new Vector2(joint), look.floor * shade, random.Next(31) == 0 ? Some(3) : 0);
            }
    }

    /// <summary>
    /// Tips the upright plate so that it faces up, turns it by the given degrees, then moves it.
    /// The matrices apply from left to right, so their order matters. The separate z only goes to
    /// FloorAt and does not move the plate.
    /// </summary>
    void Flat(float z, Vector3 middle, Vector2 size, Color paint, float turn = 0) =>
        FloorAt(z).Next(Matrix4x4.CreateRotationX(-MathF.PI / 2) * Matrix4x4.CreateRotationY(float.DegreesToRadians(turn))
            * Matrix4x4.CreateTranslation(middle), paint.WithAlpha(0)).Plate(size.X, size.Y);

    // Lays a round piece of carpet. It is slightly tilted, so that the pieces overlap like roof tiles.
    void Fan(Vector3 middle)
    {
        if (!IsInside(middle.X, middle.Z)) return;
        ReadOnlySpan<float> shades = [1, 1.09f, 0.97f];
        // Each disc is smaller than the one before and lies 3 mm higher, so all three shades stay
        // visible: 0.53, 0.36 and 0.19 of a tile. The tilt raises the edge at greater z, which
        // then covers the start of the next row.
        for (var i = 0; i < shades.Length; i++)
            FloorAt(middle.Z).Next(Matrix4x4.CreateRotationX(-MathF.PI / 2 - 0.02f)
                * Matrix4x4.CreateTranslation(middle + new Vector3(0, i * 0.003f - 0.02f, 0)), (look.floor * shades[i]).WithAlpha(0))
                .Disc(look.tile * (0.53f - i * 0.17f), sides: 10 - 2 * i);
    }

    // Lays a patch of earth. It is wider than the given size, so that the patches overlap.
    void Earth(Vector3 middle, float size, Color paint) =>
        FloorAt(middle.Z).Next(Matrix4x4.CreateRotationX(-MathF.PI / 2) * Matrix4x4.CreateRotationY(Some(3))
            * Matrix4x4.CreateTranslation(middle + new Vector3(Some(0.3f), -0.02f + Some(0.01f), Some(0.3f))),
            paint.WithAlpha(0)).Disc(size * 0.85f, 0.03f, 6);

    // ---- Signs of use

    Vector3 Centre => Vector3.Lerp(stage.Start, stage.Exit, 0.55f);

    /// <summary>
    /// The number of tries grows with the area, and a failed try is not repeated, so a crowded
    /// stage gets fewer things. A stage of 20 by 30 m has 7 tries for grates, 9 for stains and 28
    /// for neon lights.
    /// </summary>
    void Wear()
    {
        if (look.floorKind == FloorKind.Earth) TreadPath();
        PaintMarks();
        var ground = stage.Size.X * stage.Size.Y;
        var isStrewn = Has("Litter");
        for (var i = 0; isStrewn && i < ground * look.litter; i++)
        {
            var place = Anywhere();
            if (!IsFree(place, 0.2f)) continue;
            var turn = random.NextSingle() * MathF.Tau;
            // Litter on a painted lane would flicker at the lane's own height.
            Lay("Litter", place with { Y = 0.006f }, new(MathF.Sin(turn), 0, MathF.Cos(turn)));
        }
        for (var i = 0; Has("Grate") && i < ground / 90; i++)
        {
            var place = new Vector3(random.Next((int)stage.Size.X) + 0.5f, 0.005f, random.Next((int)stage.Size.Y) + 0.5f);
            if (IsFree(place, 0.5f)) Lay("Grate", place, Vector3.UnitX);
        }
        for (var i = 0; i < ground / 70; i++)
        {
            var place = Anywhere();
            if (!IsFree(place, 1)) continue;
            // With a puddle colour, about two spots in three become puddles and the rest stains.
            // Without one, all become stains.
            var (kind, paint) = random.Next(3) > 0 && look.puddle is { } water
                ? (EffectKind.Puddle, water.WithAlpha(0.7f)) : (EffectKind.Stain, (look.floor * 0.55f).WithAlpha(0.5f));
            root.Mark(kind, 0.7f + random.NextSingle() * 0.9f, paint, place).Seed = random.NextSingle() * 9;
        }
        for (var flocks = Has("Bird") ? 2 : 0; flocks > 0; flocks--)
        {
            var place = Vector3.Lerp(stage.Start, stage.Exit, 0.2f + 0.25f * flocks) + new Vector3(Some(3), 0, 0);
            if (IsFree(place, 1.5f)) new SceneObject("Birds") { Parent = root, LocalPosition = place }.Add<Birds>().look = $"{world}.Bird";
        }
        PlaceAir.Build(look).Parent = root;
        for (var i = 0; i < ground * look.sunSpots; i++)
        {
            var place = Anywhere();
            if (IsInside(place.X, place.Z)) root.Mark(EffectKind.GroundLight, 0.8f + random.NextSingle() * 1.5f, look.sun * 0.2f, place);
        }
        List<Vector3> neon = [];
        // The colours take turns by the number of the try, skipped tries included. The check of
        // the length also keeps the remainder below from dividing by zero.
        for (var i = 0; look.neon.Length > 0 && i < ground / 22; i++)
        {
            var place = Anywhere();
            // Several lights on one spot would burn out to white.
            if (!IsInside(place.X, place.Z) || neon.Exists(other => Vector3.Distance(other, place) < 2)) continue;
            neon.Add(place);
            root.Mark(EffectKind.GroundLight, 1.6f + random.NextSingle() * 1.6f, look.neon[i % look.neon.Length] * 0.34f, place);
        }
        if (Has("Carpet")) Lay("Carpet", Centre, Vector3.UnitZ);
    }

    // A lane to the exit, and marks such as zebra crossings beside it.
    void PaintMarks()
    {
        const float size = 4, height = 0.012f;
        // Starting at the remainder puts one column exactly on the exit: an exit at x = 10 gives
        // 2, 6, 10 and so on. That column becomes the lane.
        for (var z = stage.Exit.Z - size / 2; z > size / 2; z -= size)
            for (var x = stage.Exit.X % size; x < stage.Size.X; x += size)
            {
                var (middle, isLane) = (new Vector3(x, height, z), MathF.Abs(x - stage.Exit.X) < 1 && Has("Lane"));
                // The look's marks value is the chance, from 0 to 1, that a cell is tried for a
                // mark. Without a Lane model, the exit's column is treated like the others.
                if (!isLane && (random.NextSingle() > look.marks || !Has("Mark"))) continue;
                if (Has("Carpet") && Vector3.Distance(middle, Centre) < size * 1.3f) continue;
                // A wall may cover the edge of a mark, but not its middle.
                if (IsFree(middle, isLane ? 1 : 0.4f) && IsOpen(middle, isLane ? 1 : size / 2 - 0.6f))
                    Lay(isLane ? "Lane" : "Mark", middle, Vector3.UnitZ);
            }
    }

    void TreadPath()
    {
        // The patches follow each other every 0.9 m along the straight line, close enough to
        // overlap. The sine bends the path by up to 1.6 m. It does not return to 0 at the end,
        // where sin(9) * 1.6 leaves it about 0.66 m beside the exit.
        for (var way = 0f; way <= 1; way += 0.9f / Vector3.Distance(stage.Start, stage.Exit))
        {
            var place = Vector3.Lerp(stage.Start, stage.Exit, way) + new Vector3(MathF.Sin(way * 9) * 1.6f, 0, 0);
            FloorAt(place.Z).Next(Matrix4x4.CreateRotationX(-MathF.PI / 2) * Matrix4x4.CreateRotationY(Some(3))
                * Matrix4x4.CreateTranslation(place + new Vector3(0, 0.015f + Some(0.004f), 0)),
                (Color.Lerp(look.accent, look.floor, 0.25f) * (0.9f + Some(0.05f))).WithAlpha(0)).Disc(1.15f, 0.02f, 7);
        }
    }
}
