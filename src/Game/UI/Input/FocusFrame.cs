namespace Game;

/// <summary>
/// The frame around the control that the arrow keys have reached. It is drawn with the control and below its parts, so marks that overlap the
/// control's edge stay visible.
/// </summary>
public sealed class FocusFrame : Graphic
{
    const float LightWidth = 14, DarkWidth = 6, Width = LightWidth + 2 * DarkWidth;

    public FocusFrame() => TakesPointer = false;

    public override void Paint(CanvasPainter painter)
    {
        var mask = painter.WidenMask(Width);
        // Dark edges make the frame visible on yellow buttons too.
        PaintLine(Theme.Ink, Width, Width);
        PaintLine(Theme.Power, Width - DarkWidth, LightWidth);

        void PaintLine(Color color, float outside, float width) =>
            painter.Add(Quad.Box(Matrix3x2.Identity, painter.Size + new Vector2(2 * outside), Color.Clear, Theme.CellCorner + outside) with
            {
                Edge = color, EdgeWidth = width, Mask = mask,
            });
    }
}
