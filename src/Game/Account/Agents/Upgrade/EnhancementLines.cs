namespace Game;

/// <summary>Lead from what was picked in one column to what was picked in the next.</summary>
public sealed class EnhancementLines : Graphic
{
    const float Width = 14, OutlineWidth = 6;

    IReadOnlyList<Rect?> picked = [];

    public EnhancementLines() => TakesPointer = false;

    /// <param name="cells">one for each column, and none where nothing is picked</param>
    public void Connect(IReadOnlyList<Rect?> cells) => picked = cells;

    public override void Paint(CanvasPainter painter)
    {
        for (var i = 1; i < picked.Count; i++)
        {
            if (picked[i - 1] is not { } from || picked[i] is not { } to) continue;
            PaintWay(painter, PlaceOf(from), PlaceOf(to), Width + 2 * OutlineWidth, Tone(Theme.Ink.WithAlpha(0.5f)));
            PaintWay(painter, PlaceOf(from), PlaceOf(to), Width, Tone(SignalColors.Agency));
        }
    }

    /// <summary>Across, up or down halfway, and across again.</summary>
    static void PaintWay(CanvasPainter painter, Vector2 from, Vector2 to, float width, Color color)
    {
        var (turn, cap) = ((from.X + to.X) / 2, width / 2);
        painter.Line(from, new(turn, from.Y), width, color, cap);
        painter.Line(new(turn, from.Y), new(turn, to.Y), width, color, cap);
        painter.Line(new(turn, to.Y), to, width, color, cap);
    }

    /// <summary>Seen from the middle of the rect.</summary>
    Vector2 PlaceOf(Rect cell)
    {
        var place = Object.InverseTransformPoint(cell.Center);
        return new Vector2(place.X, place.Y) - (this.Rect.Min + this.Rect.Max) / 2;
    }
}
