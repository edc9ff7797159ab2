namespace Game;

/// <param name="Outline">the width of the outline, as a share of the font size</param>
public sealed record TextLook(Typeface Typeface, float Size, Color Color, float Outline = 0)
{
    /// <summary>The letters fade to this colour at their foot.</summary>
    public Color? Foot { get; init; }
    public Color OutlineColor { get; init; } = Theme.Ink;

    /// <summary>How far the shadow lies below the letters, as a share of the size.</summary>
    public float Shadow { get; init; }
    public Align Align { get; init; } = Align.Center;
    public bool Wraps { get; init; }

    /// <summary>A long text that does not wrap shrinks to fit, down to this size. The default is two thirds of <see cref="Size"/>.</summary>
    public float? LeastSize { get; init; }

    static readonly Color titleFoot = Color.Hex("#FFDF8A"), titleLine = Color.Hex("#2A1E5C");

    public static readonly TextLook ScreenTitle = new(Typeface.Loud, 170, Color.White, 0.1f)
    {
        Foot = titleFoot, OutlineColor = titleLine, Shadow = 0.07f, LeastSize = 70,
    };

    public static readonly TextLook PopupTitle = ScreenTitle with { Size = 138 };

    public static readonly TextLook GoButton = new(Typeface.Loud, 130, Color.White, 0.085f) { LeastSize = 56 };

    public static readonly TextLook Button = new(Typeface.Loud, 84, Color.White, 0.085f) { LeastSize = 40 };

    public static readonly TextLook BigNumber = new(Typeface.Loud, 96, Color.White, 0.09f);

    public static readonly TextLook Number = new(Typeface.Count, 62, Color.White, 0.11f);

    /// <summary>For sentences.</summary>
    public static readonly TextLook Text = new(Typeface.Explain, 56, Color.White) { Wraps = true };

    /// <summary>For less important texts.</summary>
    public static readonly TextLook QuietText = Text with { Color = Theme.Quiet, Wraps = false };

    public static readonly TextLook Small = new(Typeface.Count, 48, Color.White, 0.12f);

    public TextLook Left => this with { Align = Align.Left };

    public TextLook Right => this with { Align = Align.Right };

    public void Apply(Label label)
    {
        label.Typeface = Typeface;
        label.FontSize = Size;
        label.LeastSize = LeastSize ?? Size * 2 / 3;
        label.Wraps = Wraps;
        label.Align = Align;
        (label.Color, label.Foot) = (Color, Foot);
        (label.Outline, label.OutlineWidth) = (OutlineColor, Outline * Size);
        (label.Shadow, label.ShadowDrop) = (OutlineColor.WithAlpha(0.55f), Shadow * Size);
    }
}
