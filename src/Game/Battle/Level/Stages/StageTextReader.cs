/*
 * Turns the text of a stage file into a StageText, and stops with an exception at the first fault.
 * ReadLines sorts the lines into header, map rows, explanations of letters and "at" lines. The
 * later steps work on the map grid that it fills, and gather their results in lists that Read
 * hands to the stage near the end. They build on each other, so their order in Read matters. Grid
 * and lists are fields that only grow, so a reader serves for one text.
 */
using System.Collections.Frozen;

namespace Game;

/// <summary>Reads a map of letters, and the lines that explain them. Row 0 is at the top of the map, but z = 0 is at the bottom.</summary>
sealed class StageTextReader(string text, string file)
{
    /// <summary>
    /// These letters can't be given another meaning below the map. Digits are reserved too: they
    /// mark places to which a patrol can refer.
    /// </summary>
    const char Floor = '.', Wall = '#', Outside = ' ', LowCover = 'o', TallCover = 'O', Column = 'I', Start = 'S', Exit = 'F', Lootbox = 'L';

    static readonly FrozenDictionary<char, WorldElementType> things = new Dictionary<char, WorldElementType>
    {
        ['!'] = WorldElementType.Lamp, ['='] = WorldElementType.Bench, ['*'] = WorldElementType.SmallTree_00, ['^'] = WorldElementType.TallTree,
    }.ToFrozenDictionary();

    /// <summary>The enemy spots that these letters mean, unless a line below the map gives them another meaning.</summary>
    static readonly FrozenDictionary<char, StageSpot> usualSpots = new Dictionary<char, StageSpot>
    {
        ['m'] = new(default, EnemyCategory.Melee),
        ['r'] = new(default, EnemyCategory.Ranged),
        ['h'] = new(default, EnemyCategory.Heavy | EnemyCategory.Ranged),
        ['t'] = new(default, EnemyCategory.Throwing | EnemyCategory.Ranged),
        ['k'] = new(default, EnemyCategory.Sniper | EnemyCategory.Ranged),
        ['u'] = new(default, EnemyCategory.Turret | EnemyCategory.Ranged),
        ['b'] = new(default, EnemyCategory.Melee | EnemyCategory.Ranged | EnemyCategory.Heavy) { CanBeElite = true, CanBeMiniboss = true },
    }.ToFrozenDictionary();

    const float CameraSideMargin = 5.8f, CameraNearMargin = 6, CameraFarMargin = 3;

    readonly StageText stage = new();
    readonly List<StageProp> props = [];
    readonly List<StageSpot> spots = [];
    readonly List<Vector3> lootboxes = [];
    readonly List<StagePlate> plates = [];
    readonly List<StageRepulsor> repulsors = [];
    readonly Dictionary<char, StageDoor> doors = [];
    /// <summary>
    /// Each explained letter with the line that explains it, door lines included. Keys are
    /// case-sensitive, so explaining 'm' leaves 'M' with its usual meaning.
    /// </summary>
    readonly Dictionary<char, TextLine> meanings = [];
    readonly List<TextLine> exactLines = [];
    char[,] map = new char[0, 0];
    /// <summary>
    /// mapLine is the line number in the file of the map's first row, so that mapLine + row names
    /// the line of any row in an error.
    /// </summary>
    int columns, rows, mapLine;

    public StageText Read()
    {
        ReadLines();
        // Must come before the steps that ask for the outside. A blank left in the middle of a
        // wall block would otherwise count as outside, and the walls around it as outer walls.
        TurnEnclosedBlanksIntoWall();
        stage.Size = new(columns, rows);
        stage.Start = Middle(TheOnly(Start, "start"));
        CheckOuterWall();
        DrawBorder();
        // Plates look up their door, and cells of doors are skipped, so the doors must exist
        // before PlaceCells and the "at" lines.
        PlaceDoors();
        JoinInnerWalls();
        PlaceCells();
        foreach (var each in exactLines)
        {
            var line = each;
            var place = new Vector3(line.Number(), 0, line.Number());
            // z runs upwards and rows run downwards: with 8 rows, z = 0.5 is row 7, while z = 8
            // gives row -1 and is refused.
            if (!IsOnMap((int)place.X, rows - 1 - (int)MathF.Floor(place.Z))) throw line.Wrong("This place is outside the map.");
            Place(ref line, place);
        }
        stage.Props = props;
        stage.Spots = spots;
        stage.Lootboxes = lootboxes;
        stage.Plates = plates;
        stage.Repulsors = repulsors;
        stage.Doors = [.. doors.Values];
        if (spots.Count == 0) throw Fault(mapLine, "The stage has no spot for an enemy.");
        if (lootboxes.Count == 0) throw Fault(mapLine, "The stage has no place for a lootbox.");
        CheckAllIsReachable();
        return stage;
    }

    void ReadLines()
    {
        var lines = text.ReplaceLineEndings("\n").Split('\n');
        var mapRows = new List<string>();
        for (int number = 1; number <= lines.Length; number++)
        {
            var line = lines[number - 1].TrimEnd();
            if (line.Length == 0) continue;
            // An explanation starts with its letter and a blank, as in "x spot Melee". A map row
            // may also start with the exit, but in "F..#" the second character is no blank, so it
            // stays a row.
            var below = line[0] is not (Wall or Outside) && line.Length > 1 && (line[1] == ' ' || line.StartsWith("at ", StringComparison.Ordinal));
            // Until the first map row, a line that begins with neither wall nor exit is a header.
            // Further down, the usual spot letters may be explained anew, but not the letters with
            // a fixed meaning.
            if (mapRows.Count == 0 && line.TrimStart()[0] is not (Wall or Exit)) ReadHeader(line, number);
            else if (!below) AddRow(line, number);
            else if (line.StartsWith("at ", StringComparison.Ordinal)) exactLines.Add(Words(line, number));
            else if (line[0] is Floor or LowCover or TallCover or Column or Start or Exit or Lootbox || char.IsDigit(line[0])
                || things.ContainsKey(line[0]))
                throw Fault(number, $"'{line[0]}' has a fixed meaning, which a stage can't change.");
            else if (!meanings.TryAdd(line[0], Words(line, number))) throw Fault(number, $"'{line[0]}' is explained twice.");
        }
        if (mapRows.Count == 0) throw Fault(lines.Length, "There is no map.");
        if (stage.Id <= 0) throw Fault(1, "The stage needs a line \"id\" with a number above 0.");
        if (stage.Plan == 0) stage.Plan = stage.Id;
        rows = mapRows.Count;
        columns = mapRows.Max(row => row.Length);
        map = new char[columns, rows];
        for (int row = 0; row < rows; row++)
            for (int column = 0; column < columns; column++)
                map[column, row] = column < mapRows[row].Length ? mapRows[row][column] : Outside;

        void AddRow(string line, int number)
        {
            if (mapRows.Count == 0) mapLine = number;
            if (number != mapLine + mapRows.Count) throw Fault(number, "The rows of the map must follow each other without a gap.");
            mapRows.Add(line);
        }
    }

    void ReadHeader(string line, int number)
    {
        var words = Words(line, number);
        switch (words.First)
        {
            case "id":
                stage.Id = words.Whole();
                words.End();
                break;
            case "plan":
                stage.Plan = words.Whole();
                words.End();
                break;
            case "comment":
                // Cut from the raw line, because Words puts spaces around commas.
                stage.Comment = line["comment".Length..].Trim();
                break;
            default:
                throw Fault(number, "Only \"id\", \"plan\" and \"comment\" may stand above the map.");
        }
    }

    /// <summary>
    /// Floods the outside from a cell beyond the map's corner, and fills each blank that the flood
    /// misses. It spreads to four sides only, so a blank that meets the outside just at a corner
    /// becomes wall.
    /// </summary>
    void TurnEnclosedBlanksIntoWall()
    {
        // The search begins outside the map and can go all around it.
        var outside = Reached((-1, -1), (column, row) =>
            column >= -1 && row >= -1 && column <= columns && row <= rows && IsOutside(column, row));
        for (int row = 0; row < rows; row++)
            for (int column = 0; column < columns; column++)
                if (map[column, row] == Outside && !outside.Contains((column, row))) map[column, row] = Wall;
    }

    /// <summary>
    /// A cell beside the outside, even diagonally, must be wall or exit. Floor or cover there would
    /// mean a hole in the wall.
    /// </summary>
    void CheckOuterWall()
    {
        for (int row = 0; row < rows; row++)
            for (int column = 0; column < columns; column++)
                if (map[column, row] is not (Wall or Outside or Exit) && TouchesOutside(column, row))
                    throw Fault(mapLine + row, $"The outer wall is open at column {column + 1}.");
    }

    /// <summary>
    /// Walks once around the stage on the grid lines between cells, and notes a corner at each
    /// turn. A corner is moved half a cell inwards on both axes, into the middle of the wall.
    /// </summary>
    void DrawBorder()
    {
        var (exitColumn, exitRow) = TheOnly(Exit, "exit");
        if (!TouchesOutside(exitColumn, exitRow)) throw Fault(mapLine + exitRow, "The exit does not stand in the outer wall.");
        stage.Exit = Middle((exitColumn, exitRow));

        // Goes clockwise along the edge: the stage is always on the right.
        var first = (column: 0, row: 0);
        while (IsOutside(first.column, 0)) first.column++;
        // Starts at the top left corner of the first cell in row 0, heading right; y points down,
        // as rows do. The walk ends when it is back there with the same heading.
        var (at, step) = (first, (x: 1, y: 0));
        var corners = new List<Vector3>();
        do
        {
            at = (at.column + step.x, at.row + step.y);
            var next = step;
            // If the cell ahead on the left belongs to the stage, the wall bends outwards: turn
            // left. If not even the right one does, the wall ends here: turn right. Otherwise go
            // straight on.
            if (!IsOutside(CellAhead(at, step, right: false))) next = (step.y, -step.x);
            else if (IsOutside(CellAhead(at, step, right: true))) next = (-step.y, step.x);
            if (next != step)
            {
                // At the top right corner, right then down gives (0 - 1, 1 + 0) / 2 = (-0.5, 0.5),
                // which is left and down on the map. With 10 columns and 8 rows, the point is x =
                // 9.5, z = 7.5.
                var inwards = new Vector2(-step.y - next.y, step.x + next.x) / 2;
                corners.Add(new(at.column + inwards.X, 0, rows - at.row - inwards.Y));
            }
            step = next;
        }
        while (at != first || step != (1, 0));

        stage.CameraArea = CameraArea(corners);
        OpenBorderAtExit(corners, exitRow);
    }

    /// <summary>
    /// Gives the cell that touches this grid corner ahead of the step, on its right or left. The
    /// sums of step and side are 1 or -1, so the halves are 0 or -1: at corner (3, 0) heading
    /// right, the right cell is (3, 0) and the left one (3, -1).
    /// </summary>
    static (int column, int row) CellAhead((int column, int row) corner, (int x, int y) step, bool right)
    {
        var side = right ? (x: -step.y, y: step.x) : (x: step.y, y: -step.x);
        return (corner.column + (step.x + side.x - 1) / 2, corner.row + (step.y + side.y - 1) / 2);
    }

    /// <summary>
    /// Finds the straight piece of wall on which the exit lies, then cuts it open there. The list
    /// is turned so that it begins just after the gap and ends just before it.
    /// </summary>
    void OpenBorderAtExit(List<Vector3> corners, int exitRow)
    {
        for (int i = 0; i < corners.Count; i++)
        {
            var (from, to) = (corners[i], corners[(i + 1) % corners.Count]);
            var along = Vector3.Normalize(to - from);
            var distance = Vector3.Dot(stage.Exit - from, along);
            if (distance < 0 || distance > Vector3.Distance(from, to) || (from + along * distance - stage.Exit).Length() > 0.1f) continue;

            // 0.5 is half the wall's thickness.
            var halfGap = along * (StageText.ExitWidth / 2 + 0.5f);
            // The gap takes 1 + 0.5 = 1.5 metres on each side, and another metre of wall must
            // remain before the corner. So an exit 2 cells from the corner fails, and one 3 cells
            // away passes.
            if (distance < halfGap.Length() + 1 || Vector3.Distance(from, to) - distance < halfGap.Length() + 1)
                throw Fault(mapLine + exitRow, "The exit needs three cells of straight wall on either side.");
            // Going clockwise has the outside on the left. Along the top wall, (1, 0, 0) gives 0;
            // down the right wall, (0, 0, -1) gives 90; up the left wall it is -90.
            stage.ExitFacing = MathF.Round(float.RadiansToDegrees(MathF.Atan2(-along.Z, along.X)));
            stage.Border = [stage.Exit + halfGap, .. corners[(i + 1)..], .. corners[..(i + 1)], stage.Exit - halfGap];
            return;
        }
        throw Fault(mapLine + exitRow, "The exit does not stand in the outer wall.");
    }

    static StageArea CameraArea(List<Vector3> border)
    {
        // With a border from x = 0.5 to 9.5, the margins give 6.3 and 3.7, which cross, so both
        // become 5.
        var (minX, maxX) = Inside(border.Min(p => p.X) + CameraSideMargin, border.Max(p => p.X) - CameraSideMargin);
        var (minZ, maxZ) = Inside(border.Min(p => p.Z) + CameraNearMargin, border.Max(p => p.Z) - CameraFarMargin);
        return new(minX, minZ, maxX, maxZ);

        // In a narrow stage the camera stays in the middle.
        static (float, float) Inside(float least, float most) =>
            least <= most ? (least, most) : ((least + most) / 2, (least + most) / 2);
    }

    void PlaceDoors()
    {
        foreach (var (letter, line) in meanings)
        {
            var words = line;
            if (!words.Takes("door")) continue;
            var cells = Cells().Where(cell => map[cell.column, cell.row] == letter).ToList();
            if (cells.Count == 0) throw words.Wrong($"There is no '{letter}' on the map.");
            // Turns z over: columns 4 to 5 in row 2 of 8 rows give x from 4 to 6 and z from 5 to
            // 6.
            var area = new StageArea(cells.Min(c => c.column), rows - 1 - cells.Max(c => c.row),
                cells.Max(c => c.column) + 1, rows - cells.Min(c => c.row));
            if (area.Size.X * area.Size.Y != cells.Count) throw words.Wrong("The cells of a door must form one rectangle.");
            doors[letter] = words.Word() switch
            {
                "slides" => new(area, new(words.Number(), 0, words.Number()), 0),
                "turns" => new(area, default, words.Number()),
                var other => throw words.Wrong($"A door slides or turns, it does not \"{other}\"."),
            };
            words.End();
        }
    }

    /// <summary>
    /// Joins inner wall cells into rectangles, so that a block of 3 by 2 cells becomes one area and
    /// not six. Wall cells that touch the outside are left out, as Border describes the outer wall.
    /// </summary>
    void JoinInnerWalls()
    {
        var walls = new List<StageArea>();
        var taken = new bool[columns, rows];
        bool IsFree(int column, int row) => IsOnMap(column, row) && map[column, row] == Wall && !taken[column, row] && !TouchesOutside(column, row);
        foreach (var (column, row) in Cells())
        {
            if (!IsFree(column, row)) continue;
            // Grows to the right first, then down as long as the whole row below is free, so an L
            // shape ends up as two areas.
            var (right, down) = (column + 1, row + 1);
            while (IsFree(right, row)) right++;
            while (Enumerable.Range(column, right - column).All(x => IsFree(x, down))) down++;
            for (int x = column; x < right; x++)
                for (int y = row; y < down; y++) taken[x, y] = true;
            walls.Add(new(column, rows - down, right, rows - row));
        }
        stage.Walls = walls;
    }

    void PlaceCells()
    {
        var taken = new bool[columns, rows];
        var seen = new HashSet<char>();
        foreach (var (column, row) in Cells())
        {
            var letter = map[column, row];
            seen.Add(letter);
            if (taken[column, row] || letter is Floor or Wall or Outside or Start or Exit || char.IsDigit(letter) || doors.ContainsKey(letter))
                continue;
            // The stage's own meanings are asked before the usual spots, which lets a line below
            // the map replace 'm'. A capital doubles the density: 'H' is the spot of 'h' with
            // density 2.
            if (letter == Lootbox) lootboxes.Add(Middle((column, row)));
            else if (letter is LowCover or TallCover or Column) PlaceCover(column, row, taken);
            else if (meanings.TryGetValue(letter, out var words)) Place(ref words, Middle((column, row)));
            else if (things.TryGetValue(letter, out var thing)) props.Add(new(Kind(thing, column + row), Middle((column, row)), TurnOf(column, row)));
            else if (usualSpots.TryGetValue(char.ToLowerInvariant(letter), out var spot))
                spots.Add(spot with { Position = Middle((column, row)), Facing = 180, Density = char.IsUpper(letter) ? 2 : 1 });
            else throw Fault(mapLine + row, $"Nothing says what '{letter}' is.");
        }
        foreach (var (letter, words) in meanings)
            if (!seen.Contains(letter)) throw words.Wrong($"There is no '{letter}' on the map.");
    }

    /// <summary>Alternates between the two kinds of small plants. All other things stay what they are.</summary>
    static WorldElementType Kind(WorldElementType thing, int place) =>
        thing == WorldElementType.SmallTree_00 && place % 2 != 0 ? WorldElementType.SmallTree_01 : thing;

    /// <summary>Returns the direction in which a thing looks, in degrees. Things beside a wall turn their backs to the wall.</summary>
    float TurnOf(int column, int row) =>
        IsSolid(column - 1, row) ? 90 : IsSolid(column + 1, row) ? 270 : IsSolid(column, row - 1) ? 180 : 0;

    bool IsSolid(int column, int row) => IsOnMap(column, row) && map[column, row] == Wall;

    /// <summary>
    /// Places a column or a piece of cover. Two neighbouring cells of cover become one long piece. A square of four cells with low cover becomes
    /// one large piece.
    /// </summary>
    void PlaceCover(int column, int row, bool[,] taken)
    {
        var letter = map[column, row];
        // Cells already used are left out: of three 'o' in a row, the first two become one piece
        // and the third stands alone.
        bool Joins(int x, int y) => IsOnMap(x, y) && map[x, y] == letter && !taken[x, y];
        // Looks only right and down, since Cells has already been through the cells above and to
        // the left. If both sides join but make no full square of low cover, the piece lies
        // sideways.
        var (width, depth) = (Joins(column + 1, row), Joins(column, row + 1)) switch
        {
            _ when letter == Column => (1, 1),
            (true, true) when letter == LowCover && Joins(column + 1, row + 1) => (2, 2),
            (true, _) => (2, 1),
            (_, true) => (1, 2),
            _ => (1, 1),
        };
        for (int x = column; x < column + width; x++)
            for (int y = row; y < row + depth; y++) taken[x, y] = true;
        var type = (letter, width * depth) switch
        {
            (Column, _) => WorldElementType.StoneColumn,
            (TallCover, 1) => WorldElementType.Cube1x1,
            (TallCover, _) => WorldElementType.Cube1x2,
            (_, 1) => WorldElementType.ShortCube1x1,
            (_, 2) => WorldElementType.ShortCube1x2,
            _ => WorldElementType.ShortCube2x2,
        };
        // Takes the middle of the whole piece: column 4, row 2 and width 2 on 8 rows give x = 5, z
        // = 5.5.
        props.Add(new(type, new(column + width / 2f, 0, rows - row - depth / 2f), width > depth ? 90 : 180));
    }

    void Place(ref TextLine words, Vector3 position)
    {
        switch (words.Word())
        {
            case "spot":
                spots.Add(ReadSpot(ref words, position));
                break;
            case "prop":
                var type = words.Name<WorldElementType>("prop");
                props.Add(new(type, position, words.Takes("turn") ? words.Number() : 0));
                break;
            case "plate":
                words.Expect("opens");
                var letter = words.Word();
                if (letter.Length != 1 || !doors.TryGetValue(letter[0], out var door)) throw words.Wrong($"There is no door '{letter}'.");
                plates.Add(new(position, door));
                break;
            case "repulsor":
                words.Expect("force");
                var force = words.Number();
                words.Expect("radius");
                repulsors.Add(new(position, force, words.Number()));
                break;
            // Only an "at" line can lead here, since PlaceCells skips the letters of doors.
            case "door":
                throw words.Wrong("A door must be drawn on the map, not placed with \"at\".");
            case var other:
                throw words.Wrong($"\"{other}\" is no spot, prop, plate or repulsor.");
        }
        words.End();
    }

    StageSpot ReadSpot(ref TextLine words, Vector3 position)
    {
        var category = EnemyCategory.None;
        foreach (var name in words.Word().Split('|')) category |= words.Name<EnemyCategory>("category", name);
        if (category == EnemyCategory.None) throw words.Wrong("A spot needs a category.");
        var spot = new StageSpot(position, category);
        while (!words.IsAtEnd)
            spot = words.Word() switch
            {
                "elite" => spot with { CanBeElite = true },
                "miniboss" => spot with { CanBeMiniboss = true },
                "density" => spot with { Density = words.Whole() },
                "group" => spot with { Group = words.Whole() },
                "facing" => spot with { Facing = words.Number() },
                "patrol" => spot with { Patrol = ReadPatrol(ref words) },
                var other => throw words.Wrong($"A spot has no option \"{other}\"."),
            };
        return spot;
    }

    /// <summary>
    /// Reads steps for as long as a comma follows. In "patrol walk 1, look around facing 90" that
    /// gives two steps, and "facing" is left for ReadSpot as the next option.
    /// </summary>
    List<PatrolStep> ReadPatrol(ref TextLine words)
    {
        var steps = new List<PatrolStep>();
        do
            steps.Add(words.Word() switch
            {
                "walk" => new(PatrolAction.Walk, PlaceOf(ref words), 0),
                "wait" => new(PatrolAction.Wait, default, words.Number()),
                "look" when words.Takes("around") => new(PatrolAction.LookAround, default, 0),
                "look" => new(PatrolAction.Look, PlaceOf(ref words), 0),
                var other => throw words.Wrong($"A patrol may walk, wait and look, not \"{other}\"."),
            });
        while (words.Takes(","));
        return steps;
    }

    Vector3 PlaceOf(ref TextLine words)
    {
        var name = words.Word();
        if (name.Length != 1 || !char.IsDigit(name[0])) throw words.Wrong($"A place must be a digit on the map, not \"{name}\".");
        var cells = Cells().Where(cell => map[cell.column, cell.row] == name[0]).ToList();
        return cells.Count == 1 ? Middle(cells[0]) : throw words.Wrong($"The digit {name} must be on the map once, not {cells.Count} times.");
    }

    /// <summary>
    /// Doors count as closed, so no free cell may depend on one being opened. Explained letters
    /// other than doors count as free, even when they place a prop.
    /// </summary>
    void CheckAllIsReachable()
    {
        bool IsFree(int column, int row) => IsOnMap(column, row)
            && map[column, row] is not (Wall or Outside or LowCover or TallCover or Column)
            && !things.ContainsKey(map[column, row]) && !doors.ContainsKey(map[column, row]);
        var reached = Reached(TheOnly(Start, "start"), IsFree);
        foreach (var (column, row) in Cells())
            if (IsFree(column, row) && !reached.Contains((column, row)))
                throw Fault(mapLine + row, map[column, row] == Exit
                    ? "The exit cannot be reached from the start."
                    : $"The cell in column {column + 1} cannot be reached from the start.");
    }

    /// <summary>
    /// Collects the cells that can be reached by steps to the four sides. The first cell is taken
    /// without asking isOpen. isOpen must refuse everything beyond some limit, or the search would
    /// not end.
    /// </summary>
    static HashSet<(int column, int row)> Reached((int column, int row) from, Func<int, int, bool> isOpen)
    {
        var reached = new HashSet<(int column, int row)> { from };
        var open = new Queue<(int column, int row)>(reached);
        while (open.TryDequeue(out var cell))
            foreach (var (x, y) in new[] { (1, 0), (-1, 0), (0, 1), (0, -1) })
            {
                var next = (column: cell.column + x, row: cell.row + y);
                if (isOpen(next.column, next.row) && reached.Add(next)) open.Enqueue(next);
            }
        return reached;
    }

    IEnumerable<(int column, int row)> Cells()
    {
        for (int row = 0; row < rows; row++)
            for (int column = 0; column < columns; column++) yield return (column, row);
    }

    (int column, int row) TheOnly(char letter, string name)
    {
        var cells = Cells().Where(cell => map[cell.column, cell.row] == letter).ToList();
        // Points at the row of the second one if there are several, or at the map's first row if
        // there is none.
        return cells.Count == 1 ? cells[0] : throw Fault(
            mapLine + (cells.Count > 1 ? cells[1].row : 0), $"The {name} '{letter}' must be on the map once, not {cells.Count} times.");
    }

    /// <summary>
    /// With 8 rows, column 4 and row 2 give x = 4.5, z = 5.5.
    /// </summary>
    Vector3 Middle((int column, int row) cell) => new(cell.column + 0.5f, 0, rows - cell.row - 0.5f);

    bool IsOnMap(int column, int row) => column >= 0 && row >= 0 && column < columns && row < rows;

    bool IsOutside(int column, int row) => !IsOnMap(column, row) || map[column, row] == Outside;

    bool IsOutside((int column, int row) cell) => IsOutside(cell.column, cell.row);

    /// <summary>
    /// Looks at the cell and all eight around it. Places off the map count as outside, so a cell at
    /// the map's edge touches the outside in any case.
    /// </summary>
    bool TouchesOutside(int column, int row)
    {
        for (int x = column - 1; x <= column + 1; x++)
            for (int y = row - 1; y <= row + 1; y++)
                if (IsOutside(x, y)) return true;
        return false;
    }

    /// <summary>
    /// Commas become words of their own, so that ReadPatrol can look for them even in "walk 1,wait
    /// 2".
    /// </summary>
    TextLine Words(string line, int number) => new(TextLine.Words(line.Replace(",", " , ")), file, number);

    ContentException Fault(int line, string reason) => new([new(file, line, reason)]);
}
