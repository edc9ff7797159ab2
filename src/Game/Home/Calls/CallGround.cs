namespace Game;

/// <summary>The background of a card that shows a call for help. Rays of light mark a hard call. A gold edge marks the next call to answer.</summary>
public sealed class CallGround : Graphic
{
    const float Rim = 6, RaysAlpha = 0.3f, GlowAlpha = 0.6f, GoldWidth = 15, GoldReach = 34;

    static readonly Color gold = Color.Hex("#FFE27A");

    public float Corner = Theme.PopupCorner;

    /// <summary>The centre of the glow and the rays, relative to the middle of the card.</summary>
    public Vector2 Light;
    public float Reach = 300;
    public bool HasRays;
    public bool IsNext;

    public CallGround() => TakesPointer = false;

    public override void Paint(CanvasPainter painter)
    {
        var size = painter.Size;
        var inside = painter.Clip(-size / 2 + new Vector2(Rim), size / 2 - new Vector2(Rim), Corner - Rim);
        if (HasRays) Add(QuadShape.Rays, new(2 * MathF.Max(size.X, size.Y)), RaysAlpha);
        Add(QuadShape.Glow, new(2 * Reach), GlowAlpha);
        if (!IsNext) return;
        painter.Box(default, size, Color.Clear, Color.Clear, Corner, Tone(gold), GoldWidth);
        painter.Box(default, size + new Vector2(GoldReach), Color.Clear, Color.Clear, Corner + GoldReach / 2, Tone(gold.WithAlpha(0.35f)),
            GoldReach / 2);

        void Add(QuadShape shape, Vector2 extent, float alpha) => painter.Add(new Quad
        {
            Shape = shape, Place = Matrix3x2.CreateTranslation(Light), Size = extent, Count = 14, Share = 0.4f,
            Top = Tone(Color.White.WithAlpha(alpha)), Foot = Tone(Color.White.WithAlpha(alpha)), Mask = inside,
        });
    }
}
