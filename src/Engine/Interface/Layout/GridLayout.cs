/*
 * Measures and places equal cells, one axis at a time. The number of cells in a row follows from
 * the rect's width, so the width must be settled before the height is measured or the rows are
 * arranged. Measuring and arranging share the same helpers, which keeps their results in step.
 */
using System.Numerics;

namespace Engine;

/// <summary>Places children of one size in rows, from the upper left.</summary>
public sealed class GridLayout : Layout
{
    Vector2 cellSize = new(100);
    Vector2 gap;
    int columns;

    public Vector2 CellSize { get => cellSize; set => Set(ref cellSize, value); }

    public Vector2 Gap { get => gap; set => Set(ref gap, value); }

    /// <summary>If this is 0, each row has as many children as fit.</summary>
    public int Columns { get => columns; set => Set(ref columns, value); }

    public override float PreferredSize(int axis)
    {
        // Without fixed columns the width decides the columns, so no width is preferred and -1 is
        // returned.
        if (axis == 0) return columns > 0 ? Length(Math.Min(columns, Count()), 0) : -1;
        var inRow = InRow(Get<Rect>()!.Width);
        // Rounds up to whole rows: 7 children at 3 in a row give (7 + 2) / 3 = 3.
        return Length((Count() + inRow - 1) / inRow, 1);
    }

    public override float MinSize(int axis) => axis == 0 && columns == 0 ? Length(1, 0) : PreferredSize(axis);

    internal override void Arrange(Rect rect, int axis)
    {
        var count = Count();
        if (count == 0) return;
        var inRow = InRow(rect.Width);
        var lines = axis == 0 ? Math.Min(inRow, count) : (count + inRow - 1) / inRow;
        var share = Align.ToShare();
        var free = LayoutSizes.Size(rect, axis) - Length(lines, axis);
        // Offsets on axis 1 run down from the top, so the vertical share is reversed.
        var start = Padding.Before(axis) + free * (axis == 0 ? share.X : 1 - share.Y);
        var (size, step) = axis == 0 ? (cellSize.X, cellSize.X + gap.X) : (cellSize.Y, cellSize.Y + gap.Y);
        var place = 0;
        var children = Object.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if (LaidOutChild(children[i]) is not { } child) continue;
            // With 3 in a row, place 4 lands in column 1 of row 1, both counted from 0.
            child.PutAlong(axis, start + (axis == 0 ? place % inRow : place / inRow) * step, size);
            place++;
        }
    }

    /// <summary>
    /// Adding one gap makes up for the last cell, which has none after it. Cells of 100 with gaps
    /// of 10 in 320 give 330.01 / 110, so 3; the 0.01 absorbs rounding errors.
    /// </summary>
    int InRow(float width) => columns > 0 ? columns : Math.Max(1, (int)((width - Padding.Both(0) + gap.X + 0.01f) / Math.Max(cellSize.X + gap.X, 1)));

    float Length(int lines, int axis)
    {
        var (size, between) = axis == 0 ? (cellSize.X, gap.X) : (cellSize.Y, gap.Y);
        return Padding.Both(axis) + size * lines + between * Math.Max(lines - 1, 0);
    }

    int Count()
    {
        var count = 0;
        var children = Object.Children;
        for (var i = 0; i < children.Count; i++)
            if (LaidOutChild(children[i]) != null) count++;
        return count;
    }
}
