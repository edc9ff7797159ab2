namespace Game;

/// <summary>The surface on which things stand: a blue card with a light edge and a soft shadow.</summary>
public sealed class PanelFace : Graphic
{
    public float Corner = Theme.PanelCorner;

    public override void Paint(CanvasPainter painter)
    {
        var size = painter.Size;
        painter.Shadow(size, Corner, drop: 16, 0.5f * Color.A);
        painter.Box(default, size, Theme.PanelTop.WithAlpha(0.97f * Color.A), Theme.PanelFoot.WithAlpha(0.97f * Color.A), Corner,
            Theme.PanelEdge.WithAlpha(Color.A), 6);
        painter.Box(new(0, size.Y / 2 - 14.5f), new(size.X - Corner * 1.6f, 5), Color.White.WithAlpha(0.28f * Color.A), 2.5f);
    }
}

/// <summary>A sunk part of a panel, for lists, bars and values.</summary>
public sealed class WellFace : Graphic
{
    public float Corner = 32;
    public float Strength = 0.8f;

    public override void Paint(CanvasPainter painter) => painter.Box(default, painter.Size, Theme.WellTop.WithAlpha(Strength * Color.A),
        Theme.WellFoot.WithAlpha(Strength * Color.A), Corner, Theme.WellEdge.WithAlpha(0.7f * Color.A), 4);
}

public static class PainterExtensions
{
    extension(CanvasPainter painter)
    {
        public void Box(Vector2 middle, Vector2 size, Color color, float corner = 0) => painter.Box(middle, size, color, color, corner);

        /// <summary>The shape again, dark and soft, a little lower.</summary>
        public void Shadow(Vector2 size, float corner, float drop, float alpha) =>
            painter.Add(Quad.Shadow(Matrix3x2.CreateTranslation(0, -drop), size, Theme.ShadowColor.WithAlpha(alpha), corner));

        public void Glow(Vector2 middle, float radius, Color color) => painter.Add(new Quad
        {
            Shape = QuadShape.Glow, Place = Matrix3x2.CreateTranslation(middle), Size = new(radius * 2), Top = color, Foot = color,
        });
    }
}
