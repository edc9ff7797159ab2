namespace Game;

/// <summary>Lines that join the picked enhancements of neighbouring columns.</summary>
public sealed class EnhancementLines : Graphic
{
    const float Width = 14, OutlineWidth = 6, GrowSeconds = 0.45f;

    readonly record struct Way(Rect From, Rect To);

    List<Way> ways = [];
    List<Way> newWays = [];
    float grown = 1;

    public EnhancementLines() => TakesPointer = false;

    /// <param name="picked">the picked cell of each column</param>
    public void Connect(IReadOnlyList<Rect?> picked, bool animated)
    {
        List<Way> connected = [];
        for (var i = 1; i < picked.Count; i++)
            if (picked[i - 1] is { } from && picked[i] is { } to) connected.Add(new(from, to));
        if (connected.SequenceEqual(ways)) return;
        Tween.Kill(this);
        newWays = animated ? [.. connected.Except(ways)] : [];
        ways = connected;
        grown = 0;
        Tween.Value(this, 0f, 1f, GrowSeconds, share => grown = share).With(Ease.InOutQuad).RealTime();
    }

    public override void Paint(CanvasPainter painter)
    {
        foreach (var way in ways)
        {
            var share = newWays.Contains(way) ? grown : 1;
            PaintWay(painter, way, share, Width + 2 * OutlineWidth, Tone(Theme.Ink.WithAlpha(0.5f)));
            PaintWay(painter, way, share, Width, Tone(SignalColors.Agency));
        }
    }

    /// <summary>Paints a line from one cell to the next, with a vertical step in the middle.</summary>
    /// <param name="share">how much of the line is visible, from 0 to 1</param>
    void PaintWay(CanvasPainter painter, Way way, float share, float width, Color color)
    {
        var (from, to) = (PlaceOf(way.From), PlaceOf(way.To));
        var turn = (from.X + to.X) / 2;
        ReadOnlySpan<Vector2> corners = [from, new(turn, from.Y), new(turn, to.Y), to];
        var left = share * (to.X - from.X + MathF.Abs(to.Y - from.Y));
        for (var i = 1; i < corners.Length && left > 0; i++)
        {
            var (start, piece) = (corners[i - 1], corners[i] - corners[i - 1]);
            var length = piece.Length();
            if (length > 0) painter.Line(start, start + piece * MathF.Min(left / length, 1), width, color, cap: width / 2);
            left -= length;
        }
    }

    /// <summary>The middle of the cell, measured from the middle of this element.</summary>
    Vector2 PlaceOf(Rect cell)
    {
        var place = Object.InverseTransformPoint(cell.Center);
        return new Vector2(place.X, place.Y) - (this.Rect.Min + this.Rect.Max) / 2;
    }
}
