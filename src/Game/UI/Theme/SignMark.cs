/*
 * Draws simple signs from one or two thick lines with round ends. Paint runs PaintStrokes once for
 * the outline, with wider strokes, and once more for the sign itself on top. Both passes use the
 * same points, so the outline follows every sign without shapes of its own.
 */
namespace Game;

/// <summary>A sign such as a cross or a tick.</summary>
public sealed class SignMark : Graphic
{
    public Sign Sign;

    /// <summary>How thick the strokes are, as a share of the sign's size.</summary>
    public float Thickness = 0.24f;

    public Color Outline = Color.Clear;
    /// <summary>
    /// In canvas units, not a share of the size. Outline is clear by default, so both must be set
    /// for an outline to show.
    /// </summary>
    public float OutlineWidth;

    public SignMark() => TakesPointer = false;

    public override void Paint(CanvasPainter painter)
    {
        // All outlines are painted first, so that none covers a stroke.
        if (OutlineWidth > 0) PaintStrokes(painter, Tone(Outline), OutlineWidth);
        PaintStrokes(painter, Color, 0);
    }

    void PaintStrokes(CanvasPainter painter, Color color, float wider)
    {
        // The shorter side sets the scale, so the sign keeps its proportions in a rect of any
        // shape.
        var size = MathF.Min(painter.Size.X, painter.Size.Y);
        // The outline is added on both sides: in a 100 by 60 rect the stroke is 14.4 wide, and
        // 20.4 with an outline of 3.
        var width = Thickness * size + 2 * wider;
        // Points are shares of the size, measured from the middle. A cap of half the width rounds
        // the ends, which also closes the joint where two strokes meet. With the default thickness
        // the farthest reach is 0.36 + 0.12 = 0.48, just inside the rect's half of 0.5.
        void Stroke(float fromX, float fromY, float toX, float toY) =>
            painter.Line(new Vector2(fromX, fromY) * size, new Vector2(toX, toY) * size, width, color, cap: width / 2);

        switch (Sign)
        {
            case Sign.Cross:
                Stroke(-0.34f, -0.34f, 0.34f, 0.34f);
                Stroke(-0.34f, 0.34f, 0.34f, -0.34f);
                break;
            case Sign.Plus:
                Stroke(-0.36f, 0, 0.36f, 0);
                Stroke(0, -0.36f, 0, 0.36f);
                break;
            case Sign.Minus:
                Stroke(-0.36f, 0, 0.36f, 0);
                break;
            case Sign.Check:
                Stroke(-0.34f, 0, -0.1f, -0.26f);
                Stroke(-0.1f, -0.26f, 0.36f, 0.26f);
                break;
            case Sign.Left:
                Stroke(0.16f, 0.36f, -0.2f, 0);
                Stroke(-0.2f, 0, 0.16f, -0.36f);
                break;
            case Sign.Right:
                Stroke(-0.16f, 0.36f, 0.2f, 0);
                Stroke(0.2f, 0, -0.16f, -0.36f);
                break;
            case Sign.Up:
                Stroke(-0.36f, -0.16f, 0, 0.2f);
                Stroke(0, 0.2f, 0.36f, -0.16f);
                break;
            case Sign.Down:
                Stroke(-0.36f, 0.16f, 0, -0.2f);
                Stroke(0, -0.2f, 0.36f, 0.16f);
                break;
            case Sign.Pause:
                Stroke(-0.21f, -0.3f, -0.21f, 0.3f);
                Stroke(0.21f, -0.3f, 0.21f, 0.3f);
                break;
        }
    }
}

/// <summary>
/// Cross comes first and is therefore the default of SignMark.Sign. A new value needs a case in
/// PaintStrokes, or nothing is painted.
/// </summary>
public enum Sign { Cross, Plus, Minus, Check, Left, Right, Up, Down, Pause }
