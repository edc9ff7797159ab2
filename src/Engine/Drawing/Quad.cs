using System.Numerics;

namespace Engine;

/// <summary>One flat shape of the interface, such as a box, a letter or an icon.</summary>
public struct Quad
{
    public QuadShape Shape;

    /// <summary>
    /// The position, rotation and scale on the canvas, where y points up. The position is the middle of the quad. For a letter, the position is
    /// the left end of the baseline.
    /// </summary>
    public Matrix3x2 Place;

    /// <summary>The quad's width and height. For a letter, both are the font size.</summary>
    public Vector2 Size;

    public Color Top;

    /// <summary>The colour at the bottom. From top to bottom, the quad gradually changes from <see cref="Top"/> to this colour.</summary>
    public Color Foot;

    public Color Edge;
    public float EdgeWidth;

    public float Corner;

    /// <summary>For a box, how far its edge is blurred inwards and outwards. For a letter, how much thicker its strokes are on each side.</summary>
    public float Soft;

    /// <summary>
    /// The meaning depends on the <see cref="Shape"/>. Rays: the number of rays. Arc: the thickness of the line. Stripes: the distance from one
    /// stripe to the next. Sign: 1 is a dot, 2 a bar, 3 a triangle, 4 a diamond, 5 a pentagon, 6 a hexagon and 7 a sun.
    /// </summary>
    public float Count;

    /// <summary>
    /// A number from 0 to 1, whose meaning depends on the <see cref="Shape"/>. Arc: how much of the full circle is drawn, clockwise from the top.
    /// Rays: how wide each ray is. Shine: how far the light has moved across the box.
    /// </summary>
    public float Share;

    public float Greyed;

    /// <summary>If this is 1, the icon is drawn as a silhouette in the quad's colour.</summary>
    public float Flat;

    /// <summary>Limits where the quad is visible. Use a number returned by <see cref="CanvasDrawing.AddMask"/>, or 0 for no limit.</summary>
    public int Mask;

    /// <summary>The icon to draw, tinted with the quad's colours.</summary>
    public Icon? Icon;

    public Typeface? Typeface;
    public char Letter;

    public static Quad Box(in Matrix3x2 place, Vector2 size, Color color, float corner = 0) =>
        new() { Shape = QuadShape.Box, Place = place, Size = size, Top = color, Foot = color, Corner = corner };

    /// <summary>The soft shadow of a box. Add it to the drawing before the box.</summary>
    public static Quad Shadow(in Matrix3x2 place, Vector2 size, Color color, float corner) => Box(place, size, color, corner) with { Soft = 26 };

    /// <summary>One letter. For an outlined text, add all letters twice: first thicker and in the outline's colour, then normally.</summary>
    /// <param name="swollen">how much the strokes grow on each side</param>
    public static Quad OfLetter(in Matrix3x2 place, Typeface typeface, char letter, float size, Color color, float swollen = 0) => new()
    {
        Shape = QuadShape.Letter, Place = place, Size = new(size), Typeface = typeface, Letter = letter,
        Top = color, Foot = color, Soft = swollen,
    };
}

public enum QuadShape : byte
{
    Box,
    Letter,
    Icon,
    Star,
    Sign,
    Rays,
    Arc,
    Stripes,
    Glow,
    /// <summary>A slanted light that runs over a box.</summary>
    Shine,
}
