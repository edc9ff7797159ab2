using System.Buffers;
using StbTrueTypeSharp;

namespace Engine;

/// <summary>
/// A picture that stores how far each texel is from the letter's edge. The edge is 128; higher values are inside the letter.
/// Such a letter is crisp at every size. An outline can be up to <see cref="Reach"/> texels wide.
/// </summary>
/// <param name="Texels">row by row from the top</param>
/// <param name="Left">from the writing position to the picture's left edge, in texels</param>
/// <param name="Top">from the baseline to the picture's top edge, in texels; negative above the baseline</param>
public sealed unsafe record GlyphField(byte[] Texels, int Width, int Height, int Left, int Top)
{
    /// <summary>The type size of the letters, in texels.</summary>
    public const int Em = 64;
    public const int Reach = 13;

    /// <summary>The field is computed at this many times its resolution. Otherwise the letter's edges would wobble.</summary>
    const int Finer = 2;
    const byte CurveVertex = 3;

    internal static GlyphField? Make(StbTrueType.stbtt_fontinfo font, Typeface face, char letter)
    {
        StbTrueType.stbtt_vertex* outline;
        var points = StbTrueType.stbtt_GetCodepointShape(font, letter, &outline);
        if (points == 0)
            return null;

        // 1. Widen the outline, and slant it around the middle of the capitals.
        var unit = StbTrueType.stbtt_ScaleForMappingEmToPixels(font, Em);
        var middle = face.CapHeight * Em / unit / 2;
        short Shift(short x, short y) => (short)(x * face.Wider + (y - middle) * face.Slant);
        float left = float.MaxValue, right = float.MinValue, top = float.MinValue, foot = float.MaxValue;
        void Reaches(float x, float y)
        {
            (left, right) = (MathF.Min(left, x), MathF.Max(right, x));
            (foot, top) = (MathF.Min(foot, y), MathF.Max(top, y));
        }
        for (var i = 0; i < points; i++)
        {
            ref var point = ref outline[i];
            (point.x, point.cx) = (Shift(point.x, point.y), Shift(point.cx, point.cy));
            Reaches(point.x, point.y);
            if (point.type == CurveVertex)
                Reaches(point.cx, point.cy);
        }

        var x = (int)MathF.Floor(left * unit) - Reach;
        var y = (int)MathF.Floor(-top * unit) - Reach;
        var width = (int)MathF.Ceiling(right * unit) + Reach - x;
        var height = (int)MathF.Ceiling(-foot * unit) + Reach - y;

        // 2. Make the letter bolder, but only half as much vertically: so "a" and "e" stay open. The picture has double height for this.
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

        // 3. Move the edge in by the corners' radius and out again. This makes the corners round.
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
