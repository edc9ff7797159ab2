namespace Game;

/// <summary>The bonuses of a weapon, in one or two columns. A long list scrolls.</summary>
public sealed class BonusList : Component
{
    const float RowHeight = 96, Gap = 14, LeastWidthForTwo = 1400;

    /// <summary>How many rows are visible at most. The last one is cut off, to show that more rows follow.</summary>
    const float MostRows = 4.4f;

    public ScrollView view = null!;
    public GridLayout cells = null!;

    public static readonly Template<BonusList> Template = Recipe.Of<BonusList>((list, root) =>
    {
        root.Pin(Align.Center);
        list.view = root.ScrollList();
        list.view.Rect.Stretch();
        list.cells = list.view.Content.Grid(0, RowHeight, Gap, columns: 1).Object.Get<GridLayout>()!;
        root.SizeChanged += list.Fit;
    });

    public void Show<TCell>(IReadOnlyList<ItemWeapon.Bonus> bonuses, Template<TCell> template, Action<TCell, ItemWeapon.Bonus> fill)
        where TCell : Component
    {
        cells.Rect.ShowCells(bonuses, template, fill);
        Object.Active = bonuses.Count > 0;
        Fit();
        view.VerticalPosition = 1;
    }

    public IEnumerable<TCell> GetCells<TCell>() where TCell : Component =>
        cells.Object.Children.Where(static cell => cell.Active).Select(static cell => cell.Get<TCell>()!);

    void Fit()
    {
        var columns = this.Rect.Width < LeastWidthForTwo ? 1 : 2;
        cells.Columns = columns;
        cells.CellSize = new((this.Rect.Width - (columns - 1) * Gap) / columns, RowHeight);
        var shown = cells.Object.Children.Count(static cell => cell.Active);
        var rows = MathF.Min((shown + columns - 1) / columns, MostRows);
        this.Rect.Sized(0, rows * (RowHeight + Gap) - Gap);
    }
}
