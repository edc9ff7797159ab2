namespace Game;

public sealed class Glints : Graphic
{
    const int Count = 6;
    const float Seconds = 1.3f, Size = 78;

    public Glints() => TakesPointer = false;

    public override void Paint(CanvasPainter painter)
    {
        for (var i = 0; i < Count; i++)
        {
            var (round, share) = Math.DivRem((int)(1000 * (Time.RealNow / Seconds + i / (float)Count)), 1000);
            var light = MathF.Sin(MathF.PI * share / 1000f);
            var place = round * Count + i;
            var at = painter.Size * new Vector2(Confetti.Chance(place, 1) - 0.5f, Confetti.Chance(place, 2) - 0.5f);
            var turned = Matrix3x2.CreateRotation(share / 1000f) * Matrix3x2.CreateTranslation(at);
            painter.Glow(at, Size * 0.8f * light, Tone(Color.White.WithAlpha(0.5f * light)));
            painter.Add(Quad.Box(turned, new(Size * light, 7 * light), Tone(Color.White), 3));
            painter.Add(Quad.Box(turned, new(7 * light, Size * light), Tone(Color.White), 3));
        }
    }
}
