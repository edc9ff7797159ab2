namespace Game;

public sealed class SparkBurst : Graphic
{
    const float RingSeconds = 0.45f, RingReach = 1500, RingWidth = 90;

    const float Seconds = 1.5f, Drag = 3.2f, Falling = 260, Largest = 54;

    static readonly Color gold = Color.Hex("#FFD84A"), pale = Color.Hex("#FFF0A8");

    Color color;
    int pieces;

    /// <summary>Canvas units a second.</summary>
    float speed;
    float since = float.NegativeInfinity;

    public SparkBurst() => TakesPointer = false;

    public void Play(Color among, int count, float thrown) => (color, pieces, speed, since) = (among, count, thrown, Time.RealNow);

    public override void Paint(CanvasPainter painter)
    {
        var seconds = Time.RealNow - since;
        if (seconds > Seconds) return;
        if (seconds < RingSeconds) PaintRing(painter, seconds / RingSeconds);
        var gone = (1 - MathF.Exp(-Drag * seconds)) / Drag;
        var left = 1 - seconds / Seconds;
        for (var i = 0; i < pieces; i++)
        {
            var (up, aside) = MathF.SinCos(MathF.Tau * Confetti.Chance(i, 1));
            var thrown = speed * (0.35f + 0.8f * Confetti.Chance(i, 2));
            var at = new Vector2(aside * thrown * gone * 1.25f, up * thrown * gone - Falling * seconds * seconds);
            var size = Largest * (0.35f + 0.65f * Confetti.Chance(i, 3)) * MathF.Min(1, left * 2.5f);
            if (i % 3 == 0)
                painter.Add(new Quad
                {
                    Shape = QuadShape.Star, Size = new(size * 2), Top = Tone(pale), Foot = Tone(gold),
                    Place = Matrix3x2.CreateRotation(i + seconds * 3 * (Confetti.Chance(i, 4) - 0.5f)) * Matrix3x2.CreateTranslation(at),
                });
            else painter.Glow(at, size * 1.2f, Tone((i % 3 == 1 ? color : pale).WithAlpha(0.9f * MathF.Min(1, left * 2))));
        }
    }

    void PaintRing(CanvasPainter painter, float share)
    {
        var tone = Tone(Color.Lerp(color, Color.White, 0.5f).WithAlpha(0.6f * (1 - share)));
        painter.Add(new Quad
        {
            Shape = QuadShape.Arc, Place = Matrix3x2.Identity, Size = new(RingReach * (0.2f + 0.8f * Ease.OutCubic.Evaluate(share))),
            Count = RingWidth * (1 - share), Share = 1, Top = tone, Foot = tone,
        });
    }
}
