using System.Numerics;

namespace Engine;

/// <summary>One flat shape of the interface, such as a box, a letter or an icon.</summary>
public struct Quad
{
    public QuadShape Shape;

    /// <summary>Puts the quad on its canvas. y points up. The origin is the quad's middle, or the left end of a letter's baseline.</summary>
    public Matrix3x2 Place;

    /// <summary>For a letter, the type size.</summary>
    public Vector2 Size;

    /// <summary>The colour runs from Top to Foot. It tints an icon.</summary>
    public Color Top;
    public Color Foot;

    public Color Edge;
    public float EdgeWidth;

    public float Corner;

    /// <summary>How far a box fades, or a letter's strokes grow, on each side of the edge.</summary>
    public float Soft;

    /// <summary>
    /// Rays: how many. Arc: its thickness. Stripes: the distance between them.
    /// Sign: 1 to 7 for dot, bar, triangle, diamond, pentagon, hexagon, sun.
    /// </summary>
    public float Count;

    /// <summary>From 0 to 1. Arc: the drawn part, clockwise from the top. Rays: their width. Shine: how far it has moved.</summary>
    public float Share;

    public float Greyed;

    /// <summary>1 shows an icon as a silhouette in the quad's colour.</summary>
    public float Flat;

    /// <summary>From <see cref="CanvasDrawing.AddMask"/>. 0 is no mask.</summary>
    public int Mask;

    public Icon? Icon;

    public Typeface? Typeface;
    public char Letter;

    public static Quad Box(in Matrix3x2 place, Vector2 size, Color color, float corner = 0) =>
        new() { Shape = QuadShape.Box, Place = place, Size = size, Top = color, Foot = color, Corner = corner };

    /// <summary>Add the shadow before its box.</summary>
    public static Quad Shadow(in Matrix3x2 place, Vector2 size, Color color, float corner, float soft = 26) =>
        Box(place, size, color, corner) with { Soft = soft };

    /// <summary>To outline a text, first add all its letters swollen, in the outline's colour.</summary>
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
