/*
 * Reads a stage's text, changes it in memory and returns it as the text of a new stage. The
 * constructor splits the text into a grid of letters and the lines below it, which the other
 * methods change in place. Mirror and Turn move the letters first and then rewrite the coordinates
 * and angles in those lines, so that both still describe the same stage. ReplaceLetter changes
 * single enemies in the current state, so the order of calls matters, and Write puts everything
 * together at the end.
 */
using System.Globalization;
using System.Text;

namespace Stages;

/// <summary>Makes a new stage from the text of another one: mirrors or turns its map, and replaces enemies.</summary>
sealed class StagePlan
{
    const char Wall = '#', Floor = '.', Outside = ' ', Start = 'S', Exit = 'F';
    const int FreeRowsBehindStart = 4;
    const int LeastEnemyDistance = 12;
    const int WallBesideExit = 3;

    readonly int id;
    readonly string comment;
    readonly List<string> linesBelowMap = [];
    char[][] map;

    public StagePlan(string path)
    {
        var text = File.ReadAllLines(path).Select(line => line.TrimEnd()).Where(line => line.Length > 0).ToList();
        id = text.Where(line => line.StartsWith("id ", StringComparison.Ordinal)).Select(line => Whole(line[3..])).Single();
        // A stage that was itself made from a plan keeps naming that first plan; otherwise its own
        // id counts.
        id = text.Where(line => line.StartsWith("plan ", StringComparison.Ordinal)).Select(line => Whole(line[5..])).FirstOrDefault(id);
        comment = text.Find(line => line.StartsWith("comment ", StringComparison.Ordinal))?[8..] ?? "";
        // An exit can stand in a row's first column, so a line with F counts as a map row unless a
        // space follows, as in a line that describes a letter.
        var rows = text.FindAll(line => line[0] is Wall or Outside || line[0] == Exit && line[1] != ' ');
        var width = rows.Max(row => row.Length);
        // Padding makes all rows equally long, which the reversing of rows and the access by
        // column rely on.
        map = [.. rows.Select(row => row.PadRight(width).ToCharArray())];
        // The last map row often looks like the first one, a plain wall, so the search must run
        // from the end.
        linesBelowMap.AddRange(text.Skip(text.LastIndexOf(rows[^1]) + 1));
    }

    int Width => map[0].Length;

    int Depth => map.Length;

    public void Mirror()
    {
        foreach (var row in map) Array.Reverse(row);
        ChangePlacesAndAngles((x, z) => (Width - x, z), turn => -turn);
    }

    /// <summary>Turns the map by 180 degrees and exchanges start and exit.</summary>
    public void Turn()
    {
        var start = Find(Start);
        var exit = Find(Exit);
        if (exit.Row != 0) throw new InvalidOperationException("Only a stage with its exit in the map's top row can be turned.");
        map[start.Row][start.Column] = Floor;
        map[0][exit.Column] = Wall;
        map = [.. map.Reverse().Select(row => row.Reverse().ToArray())];
        // Column c becomes Width - 1 - c: in a map 20 wide, an exit in column 4 gives a start in
        // column 15.
        var (exitColumn, startColumn) = (Width - 1 - start.Column, Width - 1 - exit.Column);

        // The agent runs in from behind the start, and needs free rows there.
        var behind = 0;
        while (behind < FreeRowsBehindStart && map[^(behind + 2)].All(cell => cell is Wall or Floor or Outside)) behind++;
        // The row above the bottom wall serves as the pattern for added rows, with its letters
        // replaced by floor. If one free row is there already, three are added.
        var plain = map[^2].Select(cell => cell is Wall or Outside ? cell : Floor).ToArray();
        var added = FreeRowsBehindStart - behind;
        // Each added row needs its own copy, or the S written below would appear in all of them.
        map = [.. map[..^1], .. Enumerable.Range(0, added).Select(_ => plain.ToArray()), map[^1]];
        var taken = 0;
        // Takes out up to two repeated plain rows near the top, which makes up for some of the
        // added depth.
        while (taken < 2 && map[1].SequenceEqual(map[2]) && map[2].All(cell => cell is Wall or Floor or Outside))
        {
            map = [map[0], .. map[2..]];
            taken++;
        }
        // Counted from the bottom, the free rows are ^2 to ^5, and the start goes in the
        // uppermost.
        map[^(FreeRowsBehindStart + 1)][startColumn] = Start;
        map[0][NearestStraight(exitColumn)] = Exit;
        // This is the depth before the change. Since z counts from the bottom, only added rows
        // shift places: with depth 30 and 3 rows added, z 10 becomes 30 - 10 + 3 = 23.
        var depth = Depth - added + taken;
        ChangePlacesAndAngles((x, z) => (Width - x, depth - z + added), turn => turn + 180);
        MoveEnemiesAwayFromStart(startColumn);
    }

    /// <summary>
    /// Replaces one letter on the map. "r>h" writes an h in place of the r that is nearest to the bottom. "r>~" puts a patrolling enemy there.
    /// </summary>
    public void ReplaceLetter(string change)
    {
        var (from, to) = (change[0], change[^1]);
        for (var row = Depth - 1; row >= 0; row--)
        {
            var column = Array.IndexOf(map[row], from);
            if (column < 0) continue;
            if (to == '~') LetWalk(row, column);
            else map[row][column] = to;
            return;
        }
        throw new InvalidOperationException($"There is no '{from}' in the plan.");
    }

    void LetWalk(int row, int column)
    {
        const int farthest = 5;
        var (left, right) = (column, column);
        while (column - left < farthest && map[row][left - 1] == Floor) left--;
        while (right - column < farthest && map[row][right + 1] == Floor) right++;
        // Both sides count together: two free cells on the left and three on the right are enough,
        // two and two are not.
        if (right - left < farthest) throw new InvalidOperationException("The enemy has no room to walk to and fro.");
        var names = Enumerable.Range('1', 9).Select(digit => (char)digit).Where(digit => !map.Any(cells => cells.Contains(digit))).ToList();
        var guard = "pqvw".First(letter => !map.Any(cells => cells.Contains(letter)));
        if (left < column) map[row][left] = names[0];
        if (right > column) map[row][right] = names[1];
        map[row][column] = guard;
        // A side without a free cell gets no digit on the map, so it must not appear in the patrol
        // either.
        string[] ways = [.. new[] { (left, names[0]), (right, names[1]) }.Where(end => end.Item1 != column)
            .Select(end => $"walk {end.Item2}, wait 1")];
        linesBelowMap.Insert(0, $"{guard}  spot Melee|Ranged facing 180 patrol {string.Join(", ", ways)}{(ways.Length == 1 ? ", look around" : "")}");
    }

    public string Write(int newId, string? newComment)
    {
        var text = new StringBuilder();
        text.Append(CultureInfo.InvariantCulture, $"id {newId}\nplan {id}\ncomment {newComment ?? comment}\n");
        foreach (var row in map) text.Append(new string(row).TrimEnd()).Append('\n');
        foreach (var line in linesBelowMap) text.Append(line).Append('\n');
        return text.ToString();
    }

    /// <summary>
    /// Finds the column nearest to the wanted one where row 0 is wall for four cells to either side
    /// and row 1 is open for three. It reads row 1, so rows must be taken out before. Throws if no
    /// column fits.
    /// </summary>
    int NearestStraight(int wanted)
    {
        bool IsStraight(int column) => Enumerable.Range(column - WallBesideExit - 1, 2 * WallBesideExit + 3)
            .All(x => x >= 0 && x < Width && map[0][x] == Wall && (Math.Abs(x - column) > WallBesideExit || map[1][x] is not (Wall or Outside)));
        return Enumerable.Range(0, Width).Where(IsStraight).OrderBy(column => Math.Abs(column - wanted)).First();
    }

    void MoveEnemiesAwayFromStart(int startColumn)
    {
        var startRow = Depth - 1 - FreeRowsBehindStart;
        // Rows further up are at least 12 cells from the start and need no check.
        for (var row = startRow - LeastEnemyDistance + 1; row < Depth; row++)
            for (var column = 0; column < Width; column++)
            {
                var letter = map[row][column];
                if (!IsEnemy(letter) || Distance(row, column, startRow, startColumn) >= LeastEnemyDistance) continue;
                // Cleared before the search, so that the old letter doesn't make the ground around
                // it count as occupied.
                map[row][column] = Floor;
                // The search centres on the point opposite through the map's middle: in a map 30
                // deep and 20 wide, row 22, column 5 gives row 7, column 14.
                var (oppositeRow, oppositeColumn) = (Depth - 1 - row, Width - 1 - column);
                var place = (from y in Enumerable.Range(1, Depth - 2)
                    from x in Enumerable.Range(1, Width - 2)
                    where IsOpen(y, x) && Distance(y, x, startRow, startColumn) >= LeastEnemyDistance
                    orderby Distance(y, x, oppositeRow, oppositeColumn)
                    select (Row: y, Column: x)).First();
                map[place.Row][place.Column] = letter;
            }
    }

    /// <summary>
    /// A letter with a line below the map is an enemy only if that line has "spot"; a letter
    /// without a line counts as one.
    /// </summary>
    bool IsEnemy(char letter) => char.IsLetter(letter) && letter is not ('o' or 'O' or 'I' or 'L' or Start or Exit)
        && (linesBelowMap.Find(line => line[0] == letter && line[1] == ' ')?.Contains(" spot ", StringComparison.Ordinal) ?? true);

    /// <summary>
    /// Reads all eight neighbours, so the cell must not lie on the map's edge.
    /// </summary>
    bool IsOpen(int row, int column)
    {
        for (var y = row - 1; y <= row + 1; y++)
            for (var x = column - 1; x <= column + 1; x++)
                if (map[y][x] != Floor) return false;
        return true;
    }

    static float Distance(int row, int column, int otherRow, int otherColumn) =>
        MathF.Sqrt((row - otherRow) * (row - otherRow) + (column - otherColumn) * (column - otherColumn));

    (int Row, int Column) Find(char letter)
    {
        for (var row = 0; row < Depth; row++)
            if (Array.IndexOf(map[row], letter) is >= 0 and var column) return (row, column);
        throw new InvalidOperationException($"There is no '{letter}' in the plan.");
    }

    void ChangePlacesAndAngles(Func<float, float, (float, float)> place, Func<float, float> turn)
    {
        // A slide is an offset, not a place, so the shift of the origin is subtracted again.
        // Mirrored at width 20, a slide of 3 becomes 17 - 20 = -3.
        var (middleX, middleZ) = place(0, 0);
        for (var i = 0; i < linesBelowMap.Count; i++)
        {
            var words = linesBelowMap[i].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            for (var at = 0; at < words.Length - 1; at++)
                switch (words[at])
                {
                    case "at":
                        var (x, z) = place(Number(words[at + 1]), Number(words[at + 2]));
                        (words[at + 1], words[at + 2]) = (Text(x), Text(z));
                        break;
                    case "slides":
                        (x, z) = place(Number(words[at + 1]), Number(words[at + 2]));
                        (words[at + 1], words[at + 2]) = (Text(x - middleX), Text(z - middleZ));
                        break;
                    case "turn" or "turns":
                        // "turn" is a direction and stays within 0 to 360: mirrored, 90 becomes
                        // 270. "turns" is a rotation whose sense only a mirror reverses, and
                        // turn(0) == 0 tells the mirror from the half turn.
                        words[at + 1] = Text(words[at] == "turn" ? (turn(Number(words[at + 1])) + 360) % 360 : turn(0) == 0 ? -Number(words[at + 1])
                            : Number(words[at + 1]));
                        break;
                    case "facing":
                        // Facing is treated alike in both changes: 90 becomes 270, while 180
                        // stays, as the start is at the bottom again after a half turn.
                        words[at + 1] = Text(ExchangeLeftAndRight(Number(words[at + 1])));
                        break;
                }
            // Splitting removed the double space after a letter, so it is put back here.
            linesBelowMap[i] = words[0].Length == 1 ? $"{words[0]}  {string.Join(' ', words[1..])}" : string.Join(' ', words);
        }
    }

    static float ExchangeLeftAndRight(float angle) => (360 - angle) % 360;

    static int Whole(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    static string Text(float number) => number.ToString("0.##", CultureInfo.InvariantCulture);
}
