/*
 * Paints a box with a clear fill, so that whatever lies behind stays visible inside an outline in
 * the graphic's own Color.
 */
namespace Game;

/// <summary>Draws only the edge of a rectangle.</summary>
public sealed class FrameFace : Graphic
{
    public float Corner = Theme.CellCorner;
    public float Width = 12;

    public FrameFace() => TakesPointer = false;

    public override void Paint(CanvasPainter painter) =>
        painter.Box(default, painter.Size, Engine.Color.Clear, Engine.Color.Clear, Corner, Color, Width);
}
