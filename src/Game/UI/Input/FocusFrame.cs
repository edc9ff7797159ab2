namespace Game;

/// <summary>
/// The frame around the control that the arrow keys have reached. It is drawn with the control and below its parts, so marks that overlap the
/// control's edge stay visible.
/// </summary>
public sealed class FocusFrame : Graphic
{
    const float LightWidth = 14, DarkWidth = 6;

    public FocusFrame() => TakesPointer = false;

    public override void Paint(CanvasPainter painter)
    {
        // Dark edges make the frame visible on yellow buttons too.
        PaintLine(painter, Theme.Ink, LightWidth + 2 * DarkWidth, LightWidth + 2 * DarkWidth);
        PaintLine(painter, Theme.Power, LightWidth + DarkWidth, LightWidth);
    }

    static void PaintLine(CanvasPainter painter, Color color, float outside, float width) =>
        painter.Box(default, painter.Size + new Vector2(2 * outside), Color.Clear, Color.Clear, Theme.CellCorner + outside, color, width);
}
