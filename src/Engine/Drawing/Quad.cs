using System.Numerics;

namespace Engine;

/// <summary>
/// One flat thing of the interface: a box, a letter, an icon, a sign. Lengths are in the quad's own units, which <see cref="Place"/> turns into
/// canvas units.
/// </summary>
public struct Quad
{
    public QuadShape Shape;

    /// <summary>
    /// Converts the quad's own units to canvas units. The y axis points up. The origin is the middle of the quad.
    /// For a letter, the origin is the left end of the baseline.
    /// </summary>
    public Matrix3x2 Place;

    /// <summary>The height of a letter is its type size.</summary>
    public Vector2 Size;

    /// <summary>The colours at the top and at the foot. They tint an icon.</summary>
    public Color Top;
    public Color Foot;

    /// <summary>The line along the inner edge. Width 0 is no line.</summary>
    public Color Edge;
    public float EdgeWidth;

    /// <summary>The radius of a box's corners. More than half the height makes round ends.</summary>
    public float Corner;

    /// <summary>For a shadow, how far the box fades beyond its edge. For an outline, how much the letter's strokes grow on each side.</summary>
    public float Soft;

    /// <summary>Rays: how many. Sign: which one. Stripes: the distance between them. Arc: its thickness.</summary>
    public float Count;

    /// <summary>From 0 to 1: the drawn part of an arc, clockwise from the top; the width of a ray; or how far a shine has moved.</summary>
    public float Share;

    /// <summary>0 is in colour, 1 is grey.</summary>
    public float Greyed;

    /// <summary>0 shows the icon as it is, 1 as a silhouette in the tint.</summary>
    public float Flat;

    /// <summary>The number from <see cref="CanvasDrawing.AddMask"/>. 0 is no mask.</summary>
    public int Mask;

    public Icon? Icon;

    public Typeface? Typeface;
    public char Letter;

    public static Quad Box(in Matrix3x2 place, Vector2 size, Color color, float corner = 0) =>
        new() { Shape = QuadShape.Box, Place = place, Size = size, Top = color, Foot = color, Corner = corner };

    /// <summary>Add the shadow first, and then the box, which covers it. Place the shadow a little lower than the box.</summary>
    public static Quad Shadow(in Matrix3x2 place, Vector2 size, Color color, float corner, float soft = 26) =>
        Box(place, size, color, corner) with { Soft = soft };

    /// <summary>To outline a text, first add all letters swollen and in the outline's colour. Then add the plain letters.</summary>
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
    /// <summary><see cref="Quad.Count"/> from 1 to 7: dot, bar, triangle, diamond, pentagon, hexagon, sun.</summary>
    Sign,
    Rays,
    /// <summary>A ring of thickness <see cref="Quad.Count"/>. A thickness equal to the radius makes a full disc.</summary>
    Arc,
    /// <summary>Diagonal stripes in a box, <see cref="Quad.Count"/> apart.</summary>
    Stripes,
    Glow,
    /// <summary>A slanted light that runs over a box as <see cref="Quad.Share"/> goes from 0 to 1.</summary>
    Shine,
}
