namespace Game;

/// <summary>A sunk part of a panel, for lists, bars and values.</summary>
public sealed class WellFace : Graphic
{
    public float Corner = 32;
    public float Strength = 0.8f;

    public override void Paint(CanvasPainter painter) => painter.Box(default, painter.Size, Theme.WellTop.WithAlpha(Strength * Color.A),
        Theme.WellFoot.WithAlpha(Strength * Color.A), Corner, Theme.WellEdge.WithAlpha(0.7f * Color.A), 4);
}
