namespace Game;

/// <summary>The belt of the crafting machine. Its stripes run from both ends to the middle.</summary>
public sealed class BeltFace : Graphic
{
    const float EdgeWidth = 6, StripesApart = 90, StripesAlpha = 0.35f;

    static readonly TweenProperty<BeltFace, float> Way = new(static belt => belt.way, static (belt, way) => belt.way = way);

    float way;

    public BeltFace() => TakesPointer = false;

    public Tween RunBy(float length, float seconds) => Way.By(this, length, seconds);

    public override void Paint(CanvasPainter painter)
    {
        var size = painter.Size;
        painter.Shadow(size, size.Y / 2, drop: 10, 0.5f * Color.A);
        painter.Box(default, size, Tone(Theme.UpgradeTop), Tone(Theme.UpgradeFoot), size.Y / 2);
        Stripe(painter, new(-size.X / 2, 0), direction: 1);
        Stripe(painter, new(0, size.X / 2), direction: -1);
        painter.Box(default, size, Color.Clear, Color.Clear, size.Y / 2, Tone(Color.White), EdgeWidth);
    }

    void Stripe(CanvasPainter painter, Vector2 span, int direction)
    {
        var (height, color) = (painter.Size.Y - EdgeWidth, Tone(ButtonLook.Go.Lip.WithAlpha(StripesAlpha)));
        painter.Add(new Quad
        {
            Shape = QuadShape.Stripes, Place = Matrix3x2.CreateTranslation(way % StripesApart, 0) * Matrix3x2.CreateScale(direction, 1),
            Size = new(painter.Size.X + 2 * StripesApart, height), Count = StripesApart, Top = color, Foot = color,
            Mask = painter.Clip(new(span.X, -height / 2), new(span.Y, height / 2)),
        });
    }
}
