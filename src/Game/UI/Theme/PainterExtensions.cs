/*
 * Adds shorthands to CanvasPainter for shapes that the graphics here share. Positions are measured
 * from the middle of the painted rect, with y pointing up.
 */
namespace Game;

public static class PainterExtensions
{
    extension(CanvasPainter painter)
    {
        public void Box(Vector2 middle, Vector2 size, Color color, float corner = 0) => painter.Box(middle, size, color, color, corner);

        // The alpha replaces that of the shadow colour, so a graphic that fades must multiply in
        // its own opacity, as the callers here do with Color.A.
        public void Shadow(Vector2 size, float corner, float drop, float alpha) =>
            painter.Add(Quad.Shadow(Matrix3x2.CreateTranslation(0, -drop), size, Theme.ShadowColor.WithAlpha(alpha), corner));

        public void Glow(Vector2 middle, float radius, Color color) => painter.Add(new Quad
        {
            Shape = QuadShape.Glow, Place = Matrix3x2.CreateTranslation(middle), Size = new(radius * 2), Top = color, Foot = color,
        });

        /// <param name="cap">how far the rounded ends reach beyond both points</param>
        public void Line(Vector2 from, Vector2 to, float width, Color color, float cap = 0)
        {
            // From (0, 0) to (30, 40) with a cap of 5, the box is 60 long, centred on (15, 20).
            // Equal points leave just the two caps.
            var way = to - from;
            var place = Matrix3x2.CreateRotation(MathF.Atan2(way.Y, way.X)) * Matrix3x2.CreateTranslation((from + to) / 2);
            painter.Add(Quad.Box(place, new(way.Length() + 2 * cap, width), color, cap));
        }
    }
}
