/*
 * Collects the cells of all its rows in every late frame and lays them out as one sequence, so
 * cells of different rows can share a line. Fit chooses the number of lines and the scale, and
 * PlaceLine then writes the position and scale of each cell. Rows get into the list through
 * LayoutGameOver.AddTo.
 */
namespace Game;

/// <summary>Arranges rewards in lines, and scales them to the size of the shelf.</summary>
public sealed class LootShelf : Component
{
    const int MostLines = 3;
    const float LargestScale = 1.2f;

    const float Resizing = 12;

    public List<LayoutGameOver> rows = [];

    readonly List<CellGameOver> cells = [];
    /// <summary>
    /// 0 means that there is nothing to ease from: the next frame with cells takes the fitting
    /// scale at once.
    /// </summary>
    float scale;

    /// <summary>When the size of the shelf changes, the cells change their size without animation.</summary>
    protected override void Created() => this.Rect.SizeChanged += () => scale = 0;

    protected override void LateFrame()
    {
        cells.Clear();
        foreach (var row in rows) cells.AddRange(row.cells);
        if (cells.Count == 0)
        {
            scale = 0;
            return;
        }
        var (lines, fitting) = Fit(cells.Count, this.Rect.Size);
        // At 60 frames per second this covers a fifth of the remaining difference per frame. The
        // limit of 1 prevents overshooting after a long frame.
        scale = scale == 0 ? fitting : float.Lerp(scale, fitting, Math.Min(1, Resizing * Time.RealDelta));
        // Rounds up, so 7 cells in 3 lines give 3, 3 and 1.
        var inLine = (cells.Count + lines - 1) / lines;
        for (var line = 0; line < lines; line++)
            PlaceLine(line * inLine, Math.Min((line + 1) * inLine, cells.Count),
                ((lines - 1) / 2f - line) * (LootCell.Height + Theme.CellGap) * scale);
    }

    /// <summary>The number of lines that allows the largest cells.</summary>
    static (int Lines, float Scale) Fit(int count, Vector2 room)
    {
        var best = (Lines: 1, Scale: 0f);
        for (var lines = 1; lines <= MostLines; lines++)
        {
            var inLine = (count + lines - 1) / lines;
            var size = new Vector2(Length(inLine, LootCell.Width), Length(lines, LootCell.Height));
            var fitting = Math.Min(LargestScale, Math.Min(room.X / size.X, room.Y / size.Y));
            // Only a strictly larger scale wins, so on a tie, such as at LargestScale, the fewer
            // lines stay.
            if (fitting > best.Scale) best = (lines, fitting);
        }
        return best;

        static float Length(int cells, float size) => cells * (size + Theme.CellGap) - Theme.CellGap;
    }

    void PlaceLine(int from, int to, float y)
    {
        // Each cell's room includes a gap, but a line has one gap fewer than cells, hence the
        // negative start.
        var length = -Theme.CellGap;
        for (var i = from; i < to; i++) length += Room(cells[i]);
        var x = -length / 2;
        for (var i = from; i < to; i++)
        {
            var room = Room(cells[i]);
            cells[i].Rect.AnchoredPosition = new((x + (room - Theme.CellGap) / 2) * scale, y);
            cells[i].Object.LocalScale = new(scale);
            x += room;
        }
    }

    /// <summary>
    /// The gap grows with the cell's preferred width: at half of LootCell.Width, a cell takes half
    /// a gap too.
    /// </summary>
    static float Room(CellGameOver cell) => cell.layoutElement.PreferredWidth * (1 + Theme.CellGap / LootCell.Width);
}
