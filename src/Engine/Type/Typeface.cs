using StbTrueTypeSharp;

namespace Engine;

/// <summary>
/// One of the game's three typefaces, which are all made from the font Inter.
/// Lengths are for a font size of 1, unless a size is given.
/// </summary>
public sealed unsafe class Typeface
{
    /// <summary>All letters that the game can write.</summary>
    public static readonly string Characters = Range(' ', '~') + Range('\u00A0', '\u017F') + Range('\u0400', '\u045F') + "\u0490\u0491"
        + "\u2013\u2014\u2018\u2019\u201A\u201C\u201D\u201E\u2022\u2026\u20AC\u2116\u2122\u2190\u2191\u2192\u2193\u2212\u221E\u2713";

    /// <summary>For titles, buttons and big numbers.</summary>
    public static readonly Typeface Loud = new("Inter-Bold", wider: 1.04f, slant: 0.17f, heavier: 0.036f, corner: 0.04f, apart: 0.05f);

    /// <summary>For numbers and labels.</summary>
    public static readonly Typeface Count = new("Inter-Bold", wider: 1.03f, slant: 0, heavier: 0.02f, corner: 0.03f, apart: 0.03f);

    /// <summary>For sentences and less important words.</summary>
    public static readonly Typeface Explain = new("Inter-SemiBold", wider: 1.02f, slant: 0, heavier: 0.006f, corner: 0.02f, apart: 0.012f);

    public static readonly IReadOnlyList<Typeface> All = [Loud, Count, Explain];

    public const float LineHeight = 1.21f;
    const float SpaceWidth = 1.2f;

    readonly float[] advances = new float[Characters.Length];
    readonly float[] kernings = new float[Characters.Length * Characters.Length];
    readonly StbTrueType.stbtt_fontinfo font;

    public float CapHeight { get; }

    internal float Wider { get; }
    internal float Slant { get; }
    /// <summary>How much thicker the strokes are than in the font, on each side.</summary>
    public float Heavier { get; }
    internal float Corner { get; }

    Typeface(string file, float wider, float slant, float heavier, float corner, float apart)
    {
        Wider = wider;
        Slant = slant;
        Heavier = heavier;
        Corner = corner;
        font = StbTrueType.CreateFont(InterFonts.Read(file), 0) ?? throw new InvalidDataException($"{file} is no font.");
        var unit = StbTrueType.stbtt_ScaleForMappingEmToPixels(font, 1);

        int left, foot, right, top;
        StbTrueType.stbtt_GetCodepointBox(font, 'H', &left, &foot, &right, &top);
        CapHeight = top * unit;

        for (var i = 0; i < Characters.Length; i++)
        {
            int advance, bearing;
            StbTrueType.stbtt_GetCodepointHMetrics(font, Characters[i], &advance, &bearing);
            var isSpace = Characters[i] is ' ' or '\u00A0';
            advances[i] = advance * unit * wider * (isSpace ? SpaceWidth : 1) + (isSpace ? 0 : apart);
        }
    }

    /// <summary>Returns the letter's place in <see cref="Characters"/>, or the question mark's place if the letter is unknown.</summary>
    public static int IndexOf(char letter) => letter switch
    {
        >= ' ' and <= '~' => letter - ' ',
        >= '\u00A0' and <= '\u017F' => letter - '\u00A0' + ('~' - ' ' + 1),
        _ => Characters.IndexOf(letter) is >= 0 and var index ? index : '?' - ' ',
    };

    /// <summary>The distance from the start of this letter to the start of the next, without <see cref="Kerning"/>.</summary>
    public float Advance(char letter) => advances[IndexOf(letter)];

    /// <summary>A correction of the distance between these two letters. It is added to the <see cref="Advance"/> of the first.</summary>
    public float Kerning(char before, char letter)
    {
        // A 0 in the table means "not read yet". A kerning of 0 is stored as a tiny number instead.
        ref var known = ref kernings[IndexOf(before) * Characters.Length + IndexOf(letter)];
        if (known == 0)
            known = StbTrueType.stbtt_GetCodepointKernAdvance(font, before, letter)
                * StbTrueType.stbtt_ScaleForMappingEmToPixels(font, 1) + float.Epsilon;
        return known;
    }

    public float Width(ReadOnlySpan<char> text, float size)
    {
        var width = 0f;
        for (var i = 0; i < text.Length; i++)
            width += Advance(text[i]) + (i > 0 ? Kerning(text[i - 1], text[i]) : 0);
        return width * size;
    }

    /// <summary>Returns the picture of a letter, or null for a space.</summary>
    public GlyphField? Draw(char letter) => GlyphField.Make(font, this, letter);

    static string Range(char from, char to) => string.Create(to - from + 1, from, (letters, first) =>
    {
        for (var i = 0; i < letters.Length; i++)
            letters[i] = (char)(first + i);
    });
}
