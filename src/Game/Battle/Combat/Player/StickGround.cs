/*
 * Paints a faint round plate with two rings and four dots, all sized from the width of the painted
 * area except the dots and line widths. It takes no pointer input itself.
 */
namespace Game;

public sealed class StickGround : Graphic
{
    const float RingWidth = 7, DotSize = 16;

    public StickGround() => TakesPointer = false;

    public override void Paint(CanvasPainter painter)
    {
        var radius = painter.Size.X / 2;
        painter.Box(default, painter.Size, Tone(Theme.Ink.WithAlpha(0.2f)), radius);
        Ring(painter, radius, RingWidth, 0.7f);
        Ring(painter, radius * 0.9f, 4, 0.3f);
        // Quarter turns put the dots at 0, 90, 180 and 270 degrees, at 78% of the radius, inside
        // both rings.
        for (var way = 0; way < 4; way++)
        {
            var (sin, cos) = MathF.SinCos(way * MathF.PI / 2);
            painter.Box(new Vector2(cos, sin) * (radius * 0.78f), new(DotSize), Tone(Color.White.WithAlpha(0.6f)), DotSize / 2);
        }
    }

    void Ring(CanvasPainter painter, float radius, float width, float alpha)
    {
        var color = Tone(Color.White.WithAlpha(alpha));
        painter.Add(new Quad
        {
            Shape = QuadShape.Arc, Place = Matrix3x2.Identity, Size = new(2 * radius), Count = width, Share = 1,
            Top = color, Foot = color,
        });
    }
}
