using System.Numerics;

namespace Engine;

/// <summary>One flat shape of the interface, such as a box, a letter or an icon.</summary>
public struct Quad
{
    public QuadShape Shape;

    /// <summary>Puts the quad on its canvas. y points up. The origin is the quad's middle, or the left end of a letter's baseline.</summary>
    public Matrix3x2 Place;

    /// <summary>The quad's width and height. For a letter, both are the font size.</summary>
    public Vector2 Size;

    /// <summary>The colour at the top, which changes gradually to <see cref="Foot"/> at the bottom. An icon is tinted with these colours.</summary>
    public Color Top;
    public Color Foot;

    public Color Edge;
    public float EdgeWidth;

    public float Corner;

    /// <summary>For a box, how far its edge fades to each side. For a letter, how much its strokes grow on each side.</summary>
    public float Soft;

    /// <summary>
    /// A number with a meaning for each <see cref="Shape"/>. Rays: how many. Arc: its thickness. Stripes: the distance between them.
    /// Sign: 1 to 7 for dot, bar, triangle, diamond, pentagon, hexagon, sun.
    /// </summary>
    public float Count;

    /// <summary>
    /// A share from 0 to 1, with a meaning for each <see cref="Shape"/>. Arc: the drawn part, clockwise from the top. Rays: their width.
    /// Shine: how far it has moved.
    /// </summary>
    public float Share;

    public float Greyed;

    /// <summary>1 shows an icon as a silhouette in the quad's colour.</summary>
    public float Flat;

    /// <summary>The number of the mask that limits where the quad is visible, from <see cref="CanvasDrawing.AddMask"/>. 0 is no mask.</summary>
    public int Mask;

    public Icon? Icon;

    public Typeface? Typeface;
    public char Letter;

    public static Quad Box(in Matrix3x2 place, Vector2 size, Color color, float corner = 0) =>
        new() { Shape = QuadShape.Box, Place = place, Size = size, Top = color, Foot = color, Corner = corner };

    /// <summary>The soft shadow of a box. Add it to the drawing before the box.</summary>
    public static Quad Shadow(in Matrix3x2 place, Vector2 size, Color color, float corner, float soft = 26) =>
        Box(place, size, color, corner) with { Soft = soft };

    /// <summary>One letter. To outline a text, first add all its letters with thicker strokes, in the outline's colour.</summary>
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
