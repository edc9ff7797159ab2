/*
 * Paints a cell for goods: shadow, gradient, glow and, last, the edge from CellGround, so that
 * nothing covers it. The deep colour is at the top and the light one at the foot. IsLocked
 * replaces both, and the edge follows because it is mixed from the foot colour.
 */
namespace Game;

public sealed class GoodsGround : CellGround
{
    public GoodsLook Look = GoodsLook.Scrap;
    public float Corner = Theme.CellCorner;

    public bool IsLocked;

    public override void Paint(CanvasPainter painter)
    {
        var size = painter.Size;
        var (top, foot) = IsLocked ? (Theme.LockedTop, Theme.LockedFoot) : (Look.Deep, Look.Light);
        painter.Shadow(size, Corner, drop: 8, 0.5f * Color.A);
        painter.Box(default, size, Tone(top), Tone(foot), Corner);
        painter.Glow(new(0, size.Y * 0.06f), size.X * 0.5f, Tone(Color.White.WithAlpha(0.35f)));
        PaintEdge(painter, Corner, Color.Lerp(foot, Color.White, 0.5f));
    }
}
