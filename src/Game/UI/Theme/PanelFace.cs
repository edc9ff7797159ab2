/*
 * Paints a panel as shadow, gradient box and a thin highlight near the top. Only the alpha of the
 * graphic's Color matters: it fades all three together, while the hues come from Theme.
 */
namespace Game;

/// <summary>A blue card with a light edge and a soft shadow.</summary>
public sealed class PanelFace : Graphic
{
    public float Corner = Theme.PanelCorner;

    public override void Paint(CanvasPainter painter)
    {
        var size = painter.Size;
        painter.Shadow(size, Corner, drop: 16, 0.5f * Color.A);
        painter.Box(default, size, Theme.PanelTop.WithAlpha(0.97f * Color.A), Theme.PanelFoot.WithAlpha(0.97f * Color.A), Corner,
            Theme.PanelEdge.WithAlpha(Color.A), 6);
        // Shortened by 0.8 of the radius at each end, 41.6 units for a corner of 52, to keep clear
        // of the curves.
        painter.Box(new(0, size.Y / 2 - 14.5f), new(size.X - Corner * 1.6f, 5), Color.White.WithAlpha(0.28f * Color.A), 2.5f);
    }
}
