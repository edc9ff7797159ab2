/*
 * Checks how rows, columns and grids size and place their children, and how ContentFit fits the
 * container to them. A test builds a container with game.Box, hangs children into it and then lets
 * the layout run, either at once through Rebuild or in the next game.Frame. Sizes and positions
 * are read only after that.
 */
namespace Engine.Tests;

public sealed class LayoutTests : IDisposable
{
    readonly InterfaceGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void AFlexibleElementFillsTheFreeWidthOfItsRow()
    {
        var (row, layout) = Row(500, gap: 10);
        layout.Align = Align.Left;
        var (fixedOne, growing, text) = (Child(row, 100), Child(row, 40), Child(row, 1));
        growing.Object.Add<LayoutElement>().FlexibleWidth = 1;
        text.Object.Add<Label>().Text = "Improve";
        row.Rebuild();

        var textWidth = MathF.Ceiling(Typeface.Count.Width("Improve", 56));
        // The two gaps take 20 and the fixed child keeps its 100. The label takes its text width
        // at size 56, rounded up, and the flexible child gets what is left.
        Assert.Equal([100, 500 - 20 - 100 - textWidth, textWidth], Widths(fixedOne, growing, text));
        // Local positions count from the middle of the 500 wide row, so 250 is its right edge: the
        // last child ends exactly there.
        Assert.Equal(250, text.Object.LocalPosition.X + text.Max.X);

        fixedOne.Object.Active = false;
        game.Frame();
        // An inactive child gives up its width and one gap, so a single gap of 10 remains. No
        // Rebuild is needed, as the frame notices the change.
        Assert.Equal(500 - 10 - textWidth, growing.Width);
    }

    [Fact]
    public void ANarrowRowShrinksItsElementsDownToTheirLeastSize()
    {
        var (row, _) = Row(300);
        var (soft, hard) = (Child(row, 1), Child(row, 1));
        (soft.Object.Add<LayoutElement>().PreferredWidth, soft.Get<LayoutElement>()!.MinWidth) = (300, 100);
        (hard.Object.Add<LayoutElement>().PreferredWidth, hard.Get<LayoutElement>()!.MinWidth) = (200, 200);
        row.Rebuild();

        // The preferred widths add up to 500 in a row of 300. The hard child is already at its
        // least width of 200, so the soft one goes down from 300 to its least width of 100.
        Assert.Equal([100, 200], Widths(soft, hard));
    }

    [Fact]
    public void AColumnGrowsWhenItsTextNeedsMoreLines()
    {
        var column = game.Box(900, 1200, 400, 10);
        var layout = column.Object.Add<ColumnLayout>();
        (layout.Fills, layout.Padding) = (true, new(20));
        column.Object.Add<ContentFit>().Width = false;
        var label = Child(column, 10).Object.Add<Label>();
        (label.Wraps, label.Text) = (true, "Short");
        game.Frame();
        var oneLine = column.Height;

        label.Text = "A much longer sentence that cannot stand in one line";
        game.Frame();

        // The padding of 20 on both sides leaves 360 of the column's 400.
        Assert.Equal(360, label.Rect.Width);
        Assert.True(label.LineCount > 2);
        // Each line after the first adds one line height at text size 56; the padding is the same
        // in both measurements and cancels out.
        Assert.Equal(oneLine + (label.LineCount - 1) * 56 * Typeface.LineHeight, column.Height, 0.1f);
    }

    [Fact]
    public void AColumnShrinksToThePreferredHeightOfItsChildren()
    {
        var column = game.Box(900, 1200, 400, 2000);
        column.Object.Add<ColumnLayout>();
        column.Object.Add<ContentFit>().Width = false;
        Child(column, 10).Stretch().Object.Add<LayoutElement>().PreferredHeight = 300;
        column.Rebuild();
        Assert.Equal(300, column.Height);
    }

    [Fact]
    public void AnErrorInOneLayoutDoesNotStopTheOthers()
    {
        var (row, _) = Row(300);
        var child = Child(row, 100);
        var element = child.Object.Add<LayoutElement>();
        game.Frame();
        // The handler throws when the layout changes the child's width to 50. The later change to
        // 70 shows that the row is still laid out after that failure.
        child.SizeChanged += static () => throw new InvalidOperationException("This error is part of the test.");
        element.PreferredWidth = 50;
        game.Frame();
        element.PreferredWidth = 70;
        game.Frame();
        Assert.Equal(70, child.Width);
    }

    [Fact]
    public void AGridTakesAsManyColumnsAsFit()
    {
        var grid = game.Box(900, 1200, 350, 10);
        var layout = grid.Object.Add<GridLayout>();
        layout.CellSize = new(100, 50);
        layout.Gap = new(20, 10);
        layout.Align = Align.TopLeft;
        grid.Object.Add<ContentFit>().Width = false;
        var cells = Enumerable.Range(0, 4).Select(_ => Child(grid, 1)).ToArray();
        game.Frame();

        // Three columns need 3 * 100 + 2 * 20 = 340 and fit into 350; a fourth would need 460.
        // Four cells therefore make two rows, 2 * 50 + 10 = 110 high, and the last cell stands
        // below the first.
        Assert.Equal(110, grid.Height);
        Assert.Equal(cells[0].Object.LocalPosition.X, cells[3].Object.LocalPosition.X);
        Assert.Equal(60, cells[0].Object.LocalPosition.Y - cells[3].Object.LocalPosition.Y, 0.01f);
    }

    (Rect, RowLayout) Row(float width, float gap = 0)
    {
        var row = game.Box(900, 1200, width, 100);
        var layout = row.Object.Add<RowLayout>();
        layout.Gap = gap;
        return (row, layout);
    }

    Rect Child(Rect of, float width)
    {
        var child = game.Rect(of.Object);
        child.Width = width;
        return child;
    }

    /// <summary>
    /// Rounds to two decimals so that the widths can be compared exactly in spite of float errors.
    /// </summary>
    static float[] Widths(params Rect[] rects) => [.. rects.Select(rect => MathF.Round(rect.Width, 2))];
}
