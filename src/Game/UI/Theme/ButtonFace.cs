/*
 * Paints a button in layers from back to front: shadow, lip, face, optional stripes and gloss.
 * Paint first finds the Selectable on the same object, whose state then picks the colours, the
 * lip's height, the hover outline and the pulse. Growth changes only what is painted, not the
 * rect.
 */
namespace Game;

/// <summary>The face of a button; grey if the button can't be used.</summary>
public sealed class ButtonFace : Graphic
{
    const float BreathGrowth = 0.03f, BreathSeconds = 1.6f;

    static readonly Vector2 hoveredScale = new(1.03f);

    Selectable? control;

    public ButtonLook Look = ButtonLook.Plain;
    public float Corner = Theme.ButtonCorner;

    /// <summary>Whether the button has stripes, and pulses while it can be used. This marks main buttons and free offers.</summary>
    public bool Striped;

    /// <summary>
    /// The lip is 7.5% of the height but at least 10: a height of 180 gives 13.5, and 100 gives 10.
    /// </summary>
    public static float LipOf(float height) => MathF.Max(10, height * 0.075f);

    public override void Paint(CanvasPainter painter)
    {
        // Must come before Breath is read, which uses this field. Without a Selectable the button
        // keeps its Look but shows no hover, press or pulse.
        control ??= Get<Selectable>();
        var look = control is { Interactable: false } ? ButtonLook.Off : Look;
        var isHovered = control is { IsHovered: true, Interactable: true };
        var size = painter.Size * (isHovered ? hoveredScale : Vector2.One) * Breath;
        var lip = LipOf(size.Y) * (control is { IsPressed: true } ? 0.3f : 1);
        var corner = MathF.Min(Corner, size.Y / 2);

        painter.Shadow(size + new Vector2(0, lip), corner, drop: 12 + lip / 2, 0.5f * Color.A);
        painter.Box(new(0, -lip), size, Tone(look.Lip), Tone(look.Lip), corner, Tone(look.Line), 4);
        painter.Box(default, size, Tone(look.Top), Tone(look.Foot), corner, isHovered ? Tone(Color.White) : Tone(look.Edge), isHovered ? 7 : 5);
        if (Striped) Stripe(painter, size, corner);
        var gloss = new Vector2(size.X - corner * 0.9f, size.Y * 0.34f);
        painter.Box(new(0, size.Y / 2 - 14 - gloss.Y / 2), gloss, Tone(Color.White.WithAlpha(0.38f)), Tone(Color.White.WithAlpha(0.06f)),
            corner * 0.7f);
    }

    /// <summary>
    /// The cosine swings the scale from 1 to 1.03 and back in 1.6 seconds, with the peak after 0.8.
    /// </summary>
    float Breath => Striped && control is { Interactable: true }
        ? 1 + BreathGrowth * (0.5f - 0.5f * MathF.Cos(Time.RealNow * MathF.Tau / BreathSeconds))
        : 1;

    /// <summary>
    /// The stripes end 5 units inside the face on each side, so the corner radius shrinks by 5 too.
    /// </summary>
    void Stripe(CanvasPainter painter, Vector2 size, float corner) => painter.Add(new Quad
    {
        Shape = QuadShape.Stripes, Place = Matrix3x2.Identity, Size = size - new Vector2(10), Corner = corner - 5, Count = 110,
        Top = Tone(Color.White.WithAlpha(0.09f)), Foot = Tone(Color.White.WithAlpha(0.09f)),
    });
}
