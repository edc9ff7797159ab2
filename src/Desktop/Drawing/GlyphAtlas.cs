using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>
/// The pictures of all letters, on one sheet. Common letters are made in the background at the program's start, the others when they are needed.
/// </summary>
sealed unsafe class GlyphAtlas
{
    const int Width = 4096;
    const int Height = 2048;
    const int Gap = 1;

    static readonly ConcurrentDictionary<(Typeface, char), Lazy<GlyphField?>> prepared = new();

    readonly GL gl;
    readonly Dictionary<(Typeface, char), Glyph> glyphs = [];
    int nextX = Gap, nextY = Gap, rowHeight;

    /// <param name="OnSheet">two opposite corners of the letter's picture on the sheet, from 0 to 1</param>
    /// <param name="Middle">the picture's middle, in texels from the start of the baseline; y points up</param>
    /// <param name="Size">in texels</param>
    public readonly record struct Glyph(Vector4 OnSheet, Vector2 Middle, Vector2 Size)
    {
        /// <summary>Returns the letter without this many texels at each side of its picture.</summary>
        public Glyph Trimmed(float texels)
        {
            var (across, down) = (texels / Width, texels / Height);
            return this with { OnSheet = OnSheet + new Vector4(across, down, -across, -down), Size = Vector2.Max(Size - new Vector2(2 * texels), default) };
        }
    }

    public GlyphAtlas(GL gl)
    {
        this.gl = gl;
        Texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, Texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.R8, Width, Height, 0, PixelFormat.Red, PixelType.UnsignedByte, null);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
    }

    public uint Texture { get; }

    /// <summary>Draws the common letters in the background, on two threads. More threads would slow the program's start.</summary>
    public static void Prepare() => Task.Run(() => Parallel.ForEach(
        from letter in "etaoinsrlh0123456789dcumfpgwybvkxjqzSLNHCPRATEDBFGIJKMOUVWYXZQ%/+-.,:!?x&()'\"#<>=*"
        from typeface in Typeface.All
        select (typeface, letter), new ParallelOptions { MaxDegreeOfParallelism = 2 }, pair => _ = Draw(pair)));

    /// <summary>Returns the letter's place on the sheet. The place is empty if the letter is a space, or if the sheet has no room for it.</summary>
    public Glyph Find(Typeface typeface, char letter)
    {
        if (!glyphs.TryGetValue((typeface, letter), out var glyph))
            glyphs[(typeface, letter)] = glyph = Draw((typeface, letter)) is { } field ? Place(field) : default;
        return glyph;
    }

    static GlyphField? Draw((Typeface, char) letter) =>
        prepared.GetOrAdd(letter, key => new(() => key.Item1.Draw(key.Item2))).Value;

    Glyph Place(GlyphField field)
    {
        if (nextX + field.Width + Gap > Width) (nextX, nextY, rowHeight) = (Gap, nextY + rowHeight + Gap, 0);
        if (nextY + field.Height + Gap > Height) return default;
        gl.BindTexture(TextureTarget.Texture2D, Texture);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        gl.TexSubImage2D<byte>(TextureTarget.Texture2D, 0, nextX, nextY, (uint)field.Width, (uint)field.Height, PixelFormat.Red,
            PixelType.UnsignedByte, field.Texels);
        var sheet = new Vector2(Width, Height);
        Vector2 from = new Vector2(nextX, nextY) / sheet, to = new Vector2(nextX + field.Width, nextY + field.Height) / sheet;
        nextX += field.Width + Gap;
        rowHeight = Math.Max(rowHeight, field.Height);
        return new(new(from.X, from.Y, to.X, to.Y), new(field.Left + field.Width / 2f, -field.Top - field.Height / 2f),
            new(field.Width, field.Height));
    }
}
