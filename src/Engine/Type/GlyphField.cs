using System.Buffers;
using StbTrueTypeSharp;

namespace Engine;

/// <summary>
/// A letter that can be drawn crisply at every size. Each texel stores its distance to the letter's edge: 128 on the edge, more inside the letter,
/// less outside.
/// </summary>
/// <param name="Left">the first column, in texels from the writing position</param>
/// <param name="Top">the first row, in texels from the baseline; negative above it</param>
public sealed unsafe record GlyphField(byte[] Texels, int Width, int Height, int Left, int Top)
{
    /// <summary>The font size, in texels.</summary>
    public const int Em = 64;

    /// <summary>The greatest distance that a texel stores. A label's coloured outline cannot be wider.</summary>
    public const int Reach = 13;

    /// <summary>The letter is computed at this many times its final size, so that its edges do not wobble.</summary>
    const int Finer = 2;
    const byte CurveVertex = 3;

    internal static GlyphField? Make(StbTrueType.stbtt_fontinfo font, Typeface face, char letter)
    {
        StbTrueType.stbtt_vertex* outline;
        var points = StbTrueType.stbtt_GetCodepointShape(font, letter, &outline);
        if (points == 0)
            return null;

        // 1. Widen and slant the outline.
        var unit = StbTrueType.stbtt_ScaleForMappingEmToPixels(font, Em);
        var middle = face.CapHeight * Em / unit / 2;
        short Shift(short x, short y) => (short)(x * face.Wider + (y - middle) * face.Slant);
        float left = float.MaxValue, right = float.MinValue, top = float.MinValue, foot = float.MaxValue;
        void Include(float x, float y)
        {
            (left, right) = (MathF.Min(left, x), MathF.Max(right, x));
            (foot, top) = (MathF.Min(foot, y), MathF.Max(top, y));
        }
        for (var i = 0; i < points; i++)
        {
            ref var point = ref outline[i];
            (point.x, point.cx) = (Shift(point.x, point.y), Shift(point.cx, point.cy));
            Include(point.x, point.y);
            if (point.type == CurveVertex)
                Include(point.cx, point.cy);
        }

        var x = (int)MathF.Floor(left * unit) - Reach;
        var y = (int)MathF.Floor(-top * unit) - Reach;
        var width = (int)MathF.Ceiling(right * unit) + Reach - x;
        var height = (int)MathF.Ceiling(-foot * unit) + Reach - y;

        // 2. Make the letter bolder. Vertical strokes grow twice as much as horizontal strokes, so that "a" and "e" stay open.
        // To get this, draw the letter at double height, make all strokes equally bolder, and then halve the height.
        int fineWidth = width * Finer, fineHeight = height * Finer;
        var picture = ArrayPool<float>.Shared.Rent(fineWidth * fineHeight * 2);
        Rasterize(outline, points, unit, x, y, fineWidth, fineHeight * 2, picture);
        StbTrueType.stbtt_FreeShape(font, outline);
        DistanceField.MoveEdge(picture, fineWidth, fineHeight * 2, face.Heavier * Em * Finer);
        for (var i = 0; i < fineWidth * fineHeight; i++)
        {
            var row = i / fineWidth * 2 * fineWidth;
            picture[i] = (picture[row + i % fineWidth] + picture[row + fineWidth + i % fineWidth]) / 2;
        }

        // 3. Round the corners: move the edge inwards, and later outwards again.
        var corner = face.Corner * Em * Finer;
        DistanceField.MoveEdge(picture, fineWidth, fineHeight, -corner);
        DistanceField.Measure(picture, fineWidth, fineHeight, corner + (Reach + 1) * Finer);

        var texels = new byte[width * height];
        for (var i = 0; i < texels.Length; i++)
        {
            var sum = 0f;
            for (var fine = 0; fine < Finer * Finer; fine++)
                sum += picture[(i / width * Finer + fine / Finer) * fineWidth + i % width * Finer + fine % Finer] - corner;
            texels[i] = (byte)Math.Clamp(128 - sum / (Finer * Finer * Finer) * 127 / Reach, 0, 255);
        }
        ArrayPool<float>.Shared.Return(picture);
        return new GlyphField(texels, width, height, x, y);
    }

    static void Rasterize(StbTrueType.stbtt_vertex* outline, int points, float unit, int x, int y, int width, int height, float[] cover)
    {
        const float flatness = 0.35f;
        var pixels = ArrayPool<byte>.Shared.Rent(width * height);
        fixed (byte* first = pixels)
        {
            var bitmap = new StbTrueType.stbtt__bitmap { w = width, h = height, stride = width, pixels = first };
            StbTrueType.stbtt_Rasterize(&bitmap, flatness, outline, points, unit * Finer, unit * Finer * 2, 0, 0, x * Finer,
                y * Finer * 2, 1, null, false);
        }
        for (var i = 0; i < width * height; i++)
            cover[i] = pixels[i] / 255f;
        ArrayPool<byte>.Shared.Return(pixels);
    }
}
