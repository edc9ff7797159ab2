namespace Game;

/// <summary>Rows of cells that fill the width. Cells out of sight are not drawn.</summary>
public sealed class CellGrid : Component
{
    const float UsualStep = 340;

    GridLayout layout = null!;
    ScrollView? list;
    float step;

    /// <param name="parent">a column that stretches its children to its full width</param>
    /// <param name="step">the preferred width of a cell, including the gap to the next cell</param>
    public static Rect AddTo(Rect parent, float step = UsualStep)
    {
        var grid = parent.Grid(LootCell.Width, LootCell.Height, columns: 1);
        var cells = grid.Object.Add<CellGrid>();
        cells.step = step;
        cells.layout = grid.Object.Get<GridLayout>()!;
        cells.layout.Align = Align.TopLeft;
        grid.SizeChanged += cells.Fit;
        return grid;
    }

    protected override void Created() => list = GetInParents<ScrollView>();

    protected override void LaidOut()
    {
        if (list == null) return;
        var (low, high) = (list.View.ToScreen(list.View.Min).Y - layout.CellSize.Y, list.View.ToScreen(list.View.Max).Y + layout.CellSize.Y);
        var middle = this.Rect.ToScreen().Y;
        var hasChanged = false;
        var cells = Object.Children;
        for (var i = 0; i < cells.Count; i++)
        {
            if (cells[i].Get<InventoryCell>() is not { } cell) continue;
            var y = middle + cells[i].LocalPosition.Y;
            var isSeen = cells[i].Active && y > low && y < high;
            hasChanged |= cell.IsSeen != isSeen;
            cell.IsSeen = isSeen;
        }
        if (hasChanged) this.Rect.Rebuild();
    }

    void Fit()
    {
        var width = this.Rect.Width;
        var columns = Math.Max(2, (int)MathF.Round(width / step));
        var cell = (width - layout.Gap.X * (columns - 1)) / columns;
        (layout.Columns, layout.CellSize) = (columns, new(cell, cell * LootCell.Height / LootCell.Width));
    }
}
