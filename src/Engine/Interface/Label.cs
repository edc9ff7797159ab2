using System.Numerics;

namespace Engine;

/// <summary>A text of the interface. Marks in the text change its colour and size: see <see cref="TextBlock.Read"/>.</summary>
public sealed class Label : Graphic, IHasLayoutSize
{
    readonly TextBlock block = new();
    string text = "";
    Typeface typeface = Typeface.Count;
    float fontSize = 56;
    float leastSize;
    bool wraps;
    bool isRead;
    float brokenFor;

    public Label() => TakesPointer = false;

    public string Text
    {
        get => text;
        set => Set(ref text, value ?? "");
    }

    public Typeface Typeface
    {
        get => typeface;
        set => Set(ref typeface, value);
    }

    public float FontSize
    {
        get => fontSize;
        set => Set(ref fontSize, value);
    }

    public bool Wraps
    {
        get => wraps;
        set => Set(ref wraps, value);
    }

    /// <summary>
    /// A text that is too wide for its rect shrinks, but not below this font size. 0 turns the shrinking off. A text that wraps never shrinks.
    /// </summary>
    public float LeastSize
    {
        get => leastSize;
        set => Set(ref leastSize, value);
    }

    public Align Align = Align.Center;

    /// <summary>The letters fade to this colour at their foot.</summary>
    public Color? Foot;

    public Color Outline = Color.Clear;
    public float OutlineWidth;

    public Color Shadow = Color.Clear;
    /// <summary>How far the shadow lies below the letters.</summary>
    public float ShadowDrop;

    /// <summary>The width without wrapping.</summary>
    public float PreferredWidth
    {
        get
        {
            Read();
            return block.UnbrokenWidth;
        }
    }

    /// <summary>The height at the present width of the rect.</summary>
    public float PreferredHeight
    {
        get
        {
            BreakLines();
            return block.Lines.Count * block.LineHeight;
        }
    }

    public int LineCount
    {
        get
        {
            BreakLines();
            return block.Lines.Count;
        }
    }

    /// <summary>
    /// The lower left and upper right corners of the visible text, measured from the pivot. The tail of a "g" in the last line is left out.
    /// </summary>
    public (Vector2 Low, Vector2 High) Ink
    {
        get
        {
            BreakLines();
            var rect = this.Rect;
            var scale = ScaleToFit(rect.Size);
            var (lines, capital) = (block.Lines.Count, typeface.CapHeight * fontSize * scale);
            var size = new Vector2(block.WidestLine * scale, lines == 0 ? 0 : (lines - 1) * block.LineHeight * scale + capital);
            var margin = new Vector2(0, lines == 0 ? 0 : (block.LineHeight * scale - capital) / 2);
            var low = rect.Min + (rect.Size - size - 2 * margin) * Align.ToShare() + margin;
            return (low, low + size);
        }
    }

    public float PreferredSize(int axis) => axis == 0 ? MathF.Ceiling(PreferredWidth) : PreferredHeight;

    public float MinSize(int axis) => axis == 0 && (wraps || leastSize > 0) ? 0 : PreferredSize(axis);

    public override void Paint(CanvasPainter painter)
    {
        if (text.Length == 0) return;
        BreakLines();
        var size = painter.Size;
        var scale = ScaleToFit(size);
        if (ShadowDrop != 0 && Shadow.A > 0) Write(painter, scale, size, new(0, -ShadowDrop), OutlineWidth * 1.1f, Shadow);
        if (OutlineWidth > 0 && Outline.A > 0) Write(painter, scale, size, default, OutlineWidth, Outline);
        Write(painter, scale, size, default, 0, null);
    }

    protected override void Enabled() => Layouts.Mark(this);

    protected override void Disabled() => Layouts.Mark(this);

    void Write(CanvasPainter painter, float scale, Vector2 size, Vector2 shift, float swollen, Color? onlyColor)
    {
        var share = Align.ToShare();
        var lines = block.Lines;
        var height = block.LineHeight * scale;
        // A line has equal room above and below its capitals.
        var capital = typeface.CapHeight * fontSize * scale;
        var baseline = -size.Y / 2 + (size.Y - height * lines.Count) * share.Y + height * lines.Count - (height + capital) / 2;
        for (var l = 0; l < lines.Count; l++, baseline -= height)
        {
            var left = -size.X / 2 + (size.X - lines[l].Width * scale) * share.X;
            for (var i = lines[l].Start; i < lines[l].Start + lines[l].Count; i++)
            {
                var letter = block.Letters[i];
                if (letter.Letter is ' ' or '\u00A0') continue;
                var top = letter.Color is { } own ? Tone(own) : Color;
                var foot = letter.Color != null ? top : Foot is { } below ? Tone(below) : Color;
                if (onlyColor is { } only) top = foot = Tone(only);
                var place = Matrix3x2.CreateTranslation(left + letter.X * scale + shift.X, baseline + shift.Y);
                painter.Add(Quad.OfLetter(place, typeface, letter.Letter, letter.Size * scale, top, swollen * scale) with { Foot = foot });
            }
        }
    }

    float ScaleToFit(Vector2 size)
    {
        if (leastSize <= 0 || wraps || block.UnbrokenWidth <= size.X) return 1;
        return MathF.Max(size.X / block.UnbrokenWidth, leastSize / fontSize);
    }

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        isRead = false;
        Layouts.Mark(this);
    }

    void Read()
    {
        if (isRead) return;
        block.Read(text, typeface, fontSize);
        (isRead, brokenFor) = (true, float.PositiveInfinity);
    }

    void BreakLines()
    {
        Read();
        var width = wraps ? this.Rect.Width : float.PositiveInfinity;
        if (width == brokenFor) return;
        block.Break(width);
        if (wraps && Align.ToShare().X == 0.5f) block.Balance(width);
        brokenFor = width;
    }
}
