/*
 * Turns a marked-up string into letters with positions, grouped into lines. Read comes first: it
 * strips the marks, stores the letters and lays them out unbroken. Break can then be called again
 * with any width, since it rebuilds the lines and overwrites each letter's X but leaves the
 * letters themselves alone. Balance repeats Break to find a narrower width that needs no more
 * lines. Letters, Lines and WidestLine therefore show the result of the latest Break.
 */
using System.Globalization;

namespace Engine;

/// <summary>Breaks a text into lines, and places each letter in its line.</summary>
sealed class TextBlock
{
    readonly List<PlacedLetter> letters = [];
    readonly List<LetterLine> lines = [];
    /// <summary>
    /// Colors and sizes are stacks of the marks still open; the last entry applies to the next
    /// letter, and a closing mark removes it.
    /// </summary>
    readonly List<Color?> colors = [];
    readonly List<float> sizes = [];
    Typeface typeface = Typeface.Count;
    float size;

    public IReadOnlyList<PlacedLetter> Letters => letters;
    public IReadOnlyList<LetterLine> Lines => lines;

    public float UnbrokenWidth { get; private set; }

    public float WidestLine
    {
        get
        {
            var widest = 0f;
            foreach (var line in lines) widest = MathF.Max(widest, line.Width);
            return widest;
        }
    }

    /// <summary>
    /// Comes from the base font size, so letters enlarged by a size mark do not raise it.
    /// </summary>
    public float LineHeight => size * Typeface.LineHeight;

    /// <summary>Sets the text. It may contain marks: &lt;color=#FFEC1E&gt;gold&lt;/color&gt; or &lt;size=60&gt;large&lt;/size&gt;.</summary>
    public void Read(string text, Typeface face, float fontSize)
    {
        (typeface, size) = (face, fontSize);
        letters.Clear();
        colors.Clear();
        sizes.Clear();
        for (var i = 0; i < text.Length; i++)
        {
            if (text[i] == '<' && TakeMark(text.AsSpan(i)) is > 0 and var length)
            {
                i += length - 1;
                continue;
            }
            // Skipped so that "\r\n" counts as one line break.
            if (text[i] == '\r') continue;
            var letterSize = sizes.Count > 0 ? sizes[^1] : size;
            letters.Add(new(text[i], 0, letterSize, colors.Count > 0 ? colors[^1] : null));
        }
        // With endless width only '\n' ends a line, so the widest line is the width the text needs
        // without wrapping.
        Break(float.PositiveInfinity);
        UnbrokenWidth = WidestLine;
    }

    /// <summary>Breaks the text into lines of at most this width.</summary>
    /// <returns>false if a word was longer than a line and had to be broken</returns>
    public bool Break(float width)
    {
        lines.Clear();
        var (start, isWhole) = (0, true);
        bool goesOn;
        do
        {
            var (end, next) = FindEnd(start, width);
            // A line that ends at a blank or '\n' skips that letter, so end < next. If both are
            // equal before the end of the text, the line was cut inside a word.
            isWhole &= end < next || next == letters.Count;
            lines.Add(new(start, end - start, Place(start, end)));
            // A text that ends with a line break has an empty last line.
            goesOn = next < letters.Count || (end < next && letters[end].Letter == '\n');
            start = next;
        }
        while (goesOn);
        return isWhole;
    }

    /// <summary>Makes the lines about equally long, so that no word stands alone in the last one.</summary>
    public void Balance(float width)
    {
        // Expects lines made by Break with this same width. The search halves the span between
        // width / 2 and width until it is at most half the font size: for width 400 and size 40,
        // the span goes from 200 to 12.5 in four tries. Enough stays a width that keeps the line
        // count.
        if (lines.Count < 2) return;
        var (count, tooNarrow, enough) = (lines.Count, width / 2, width);
        while (enough - tooNarrow > size / 2)
        {
            var middle = (tooNarrow + enough) / 2;
            if (!Break(middle) || lines.Count > count) tooNarrow = middle;
            else enough = middle;
        }
        // The last try may have been too narrow, so the lines are made once more.
        Break(enough);
    }

    (int End, int Next) FindEnd(int start, float width)
    {
        var x = 0f;
        var blank = -1;
        for (var i = start; i < letters.Count; i++)
        {
            var letter = letters[i].Letter;
            if (letter == '\n') return (i, i + 1);
            if (letter == ' ') blank = i;
            x += AdvanceAt(i, start);
            // The half unit absorbs rounding. Blanks may hang over the edge, and the first letter
            // is accepted at any width, because otherwise Break would never advance.
            if (x <= width + 0.5f || letter == ' ' || i == start) continue;
            // In "go home", if the 'm' no longer fits, this returns (2, 3): the line is "go", and
            // the next starts at the 'h'. A blank at the very start is no use, as breaking there
            // would leave an empty line.
            return blank > start ? (blank, blank + 1) : (i, i);
        }
        return (letters.Count, letters.Count);
    }

    /// <summary>
    /// Returns the line's width. It must add up advances and kerning just as AdvanceAt does, or
    /// lines would differ from the width that FindEnd tested.
    /// </summary>
    float Place(int start, int end)
    {
        var x = 0f;
        for (var i = start; i < end; i++)
        {
            if (i > start) x += KerningAt(i);
            letters[i] = letters[i] with { X = x };
            x += typeface.Advance(letters[i].Letter) * letters[i].Size;
        }
        return x;
    }

    float AdvanceAt(int index, int start) =>
        typeface.Advance(letters[index].Letter) * letters[index].Size + (index > start ? KerningAt(index) : 0);

    /// <summary>
    /// Needs an index above 0, as it looks at the letter before.
    /// </summary>
    float KerningAt(int index) => typeface.Kerning(letters[index - 1].Letter, letters[index].Letter) * letters[index].Size;

    /// <returns>the length of the mark at the start of the text, or 0 if the text starts without a mark</returns>
    int TakeMark(ReadOnlySpan<char> text)
    {
        var end = text.IndexOf('>');
        if (end < 0) return 0;
        var mark = text[1..end];
        if (mark is "/color") Drop(colors);
        else if (mark is "/size") Drop(sizes);
        else if (mark.StartsWith("color=")) colors.Add(ReadColor(mark[6..]));
        else if (mark.StartsWith("size=") && ReadSize(mark[5..]) is { } read) sizes.Add(read);
        else if (mark is not ("b" or "/b" or "i" or "/i")) return 0;
        return end + 1;
    }

    static void Drop<T>(List<T> opened)
    {
        // A closing mark without an opening one is ignored.
        if (opened.Count > 0) opened.RemoveAt(opened.Count - 1);
    }

    float? ReadSize(ReadOnlySpan<char> text)
    {
        var isShare = text.EndsWith("%");
        if (!float.TryParse(isShare ? text[..^1] : text, NumberStyles.Float, CultureInfo.InvariantCulture, out var read)) return null;
        // A percentage refers to the base font size, not to an enclosing size mark: 50% of 40 is
        // 20.
        return isShare ? size * read / 100 : read;
    }

    static Color? ReadColor(ReadOnlySpan<char> text)
    {
        text = text.Trim('"');
        // The length counts the '#' and 6 or 8 digits. An unreadable color gives null, which is
        // still stacked so that its closing mark has an entry to remove.
        if (text.StartsWith("#"))
            return text.Length is 7 or 9 && uint.TryParse(text[1..], NumberStyles.HexNumber, null, out _) ? Color.Hex(text.ToString()) : null;
        return text switch
        {
            "white" => Color.White,
            "black" => Color.Black,
            "yellow" => new(1, 0.925f, 0.118f),
            "red" => new(1, 0.32f, 0.32f),
            "green" => new(0.333f, 0.992f, 0.263f),
            "blue" => new(0.247f, 0.635f, 1),
            "cyan" => new(0.51f, 0.902f, 1),
            "orange" => new(1, 0.604f, 0.18f),
            "grey" or "gray" => new(0.55f, 0.58f, 0.74f),
            _ => null,
        };
    }
}

/// <param name="X">from the start of the line</param>
readonly record struct PlacedLetter(char Letter, float X, float Size, Color? Color);

/// <summary>
/// Start and Count refer to the list of letters. The blank or '\n' at which a line was broken
/// belongs to no line.
/// </summary>
readonly record struct LetterLine(int Start, int Count, float Width);
