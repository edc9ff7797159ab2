/*
 * Paints a horizontal bar in layers: a dark well, a white part up to Was, the coloured fill and a
 * streak of light. The fill covers the white part's left end, so only the share between FillAmount
 * and Was stays white. FillTo animates FillAmount alone; Was changes only when a caller sets it.
 */
namespace Game;

public sealed class FillBar : Graphic
{
    const float Margin = 6;

    public Color Top = Theme.ExperienceTop;
    public Color Foot = Theme.ExperienceFoot;

    /// <summary>The filled share of the bar, from 0 to 1.</summary>
    public float FillAmount;

    /// <summary>The bar is white from <see cref="FillAmount"/> up to this share, to show what was just lost.</summary>
    public float Was;

    static readonly TweenProperty<FillBar, float> Fill = new(bar => bar.FillAmount, (bar, amount) => bar.FillAmount = amount);

    public FillBar() => TakesPointer = false;

    public Tween FillTo(float amount, float seconds) => Fill.To(this, amount, seconds);

    public override void Paint(CanvasPainter painter)
    {
        var size = painter.Size;
        painter.Box(default, size, Tone(Theme.WellTop.WithAlpha(0.92f)), Tone(Theme.WellFoot.WithAlpha(0.92f)), size.Y / 2, Tone(Theme.WellEdge), 4);
        if (Was > FillAmount) PaintPart(painter, Was, Tone(Color.White.WithAlpha(0.85f)), Tone(Color.White.WithAlpha(0.85f)));
        // PaintPart has a least length, so an empty bar must stop here or it would show a round
        // blob.
        if (FillAmount <= 0) return;
        var length = PaintPart(painter, FillAmount, Tone(Top), Tone(Foot));
        var light = new Vector2(MathF.Max(length - size.Y * 0.5f, 8), size.Y * 0.16f);
        painter.Box(new(-size.X / 2 + Margin + length / 2, size.Y * 0.24f), light, Tone(Color.White.WithAlpha(0.5f)), light.Y / 2);
    }

    static float PaintPart(CanvasPainter painter, float amount, Color top, Color foot)
    {
        var inner = painter.Size - new Vector2(2 * Margin);
        // At least as long as it is high, to keep the ends round. In a 400 by 40 bar the inside is
        // 388 by 28: an amount of 0.5 gives 194, but 0.01 gives 28, not 3.88.
        var length = MathF.Max(inner.Y, inner.X * Math.Clamp(amount, 0, 1));
        painter.Box(new((length - inner.X) / 2, 0), new(length, inner.Y), top, foot, inner.Y / 2);
        return length;
    }
}
