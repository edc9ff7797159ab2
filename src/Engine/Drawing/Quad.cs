using System.Numerics;

namespace Engine;

/// <summary>
/// One flat thing of the interface: a box, a letter, an icon, a sign. Boxes, bars, shadows, type and rays are all made of quads,
/// and the window draws hundreds of them at once. Lengths are in the quad's own units; <see cref="Place"/> makes canvas units of them.
/// </summary>
public struct Quad
{
    public QuadShape Shape;

    /// <summary>
    /// The transformation from the quad's own units (x right, y up, 0 in its middle; for a letter the writing position) to the canvas (0 in
    /// the lower left corner), with turning, scaling and mirroring.
    /// </summary>
    public Matrix3x2 Place;

    /// <summary>Width and height; a letter takes its type size from the height.</summary>
    public Vector2 Size;

    /// <summary>The colours at the top and at the foot; on an icon they tint it.</summary>
    public Color Top;
    public Color Foot;

    /// <summary>The line along the inner edge, or none at width 0.</summary>
    public Color Edge;
    public float EdgeWidth;

    /// <summary>Radius of a box's corners; more than half the height makes round ends.</summary>
    public float Corner;

    /// <summary>How far a box's rim fades, for shadows; for a letter, how much its strokes swell, for outlines.</summary>
    public float Soft;

    /// <summary>The number of rays, or of corners of a sign; the distance of stripes; the thickness of an arc.</summary>
    public float Count;

    /// <summary>The share, 0 to 1, of an arc that is drawn, clockwise from the top; of a ray's width; or of a shine's way over its box.</summary>
    public float Share;

    /// <summary>0 in colour, 1 grey.</summary>
    public float Greyed;

    /// <summary>0 shows the icon as it is, 1 as a silhouette in the tint.</summary>
    public float Flat;

    /// <summary>The clip from <see cref="CanvasDrawing.AddMask"/>; 0 is none.</summary>
    public int Mask;

    /// <summary>The picture that an <see cref="QuadShape.Icon"/> shows.</summary>
    public Icon? Icon;

    /// <summary>The typeface and the character of a <see cref="QuadShape.Letter"/>.</summary>
    public Typeface? Typeface;
    public char Letter;

    /// <summary>A box with round corners in one colour.</summary>
    public static Quad Box(in Matrix3x2 place, Vector2 size, Color color, float corner = 0) =>
        new() { Shape = QuadShape.Box, Place = place, Size = size, Top = color, Foot = color, Corner = corner };

    /// <summary>The soft shadow of a box: add it a little lower, before the box itself.</summary>
    public static Quad Shadow(in Matrix3x2 place, Vector2 size, Color color, float corner, float soft = 26) =>
        Box(place, size, color, corner) with { Soft = soft };

    /// <summary>
    /// A letter that starts at the place's origin, on the line of writing. For outlined text, first write all letters swollen
    /// in the outline's colour, then all again as they are.
    /// </summary>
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
    /// <summary>A star with five round points.</summary>
    Star,
    /// <summary>As many corners as <see cref="Quad.Count"/>: dot, bar, triangle, diamond, pentagon, hexagon, sun.</summary>
    Sign,
    /// <summary>Rays from the middle that fade outwards.</summary>
    Rays,
    /// <summary>A ring of thickness <see cref="Quad.Count"/>; a thickness equal to the radius makes a full disc.</summary>
    Arc,
    /// <summary>Diagonal stripes in a box, <see cref="Quad.Count"/> apart.</summary>
    Stripes,
    /// <summary>A soft light, strongest in its middle.</summary>
    Glow,
    /// <summary>A slanted light that runs over a box as <see cref="Quad.Share"/> goes from 0 to 1.</summary>
    Shine,
}
