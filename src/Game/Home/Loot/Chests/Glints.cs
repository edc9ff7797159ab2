namespace Game;

/// <summary>Short lights on a shining thing, each time at another place.</summary>
public sealed class Glints : Graphic
{
    const float Seconds = 1.3f;

    public int count = 6;

    /// <summary>The seconds after which each light comes again.</summary>
    public float every = Seconds;

    /// <summary>Lets two things shine at different moments. A share of <see cref="every"/>, from 0 to 1.</summary>
    public float shift;

    public float size = 78;

    public Glints() => TakesPointer = false;

    public override void Paint(CanvasPainter painter)
    {
        for (var i = 0; i < count; i++)
        {
            var time = Time.RealNow / every + shift + i / (float)count;
            var share = time % 1 * every / Seconds;
            if (share > 1) continue;
            var light = MathF.Sin(MathF.PI * share);
            var place = (int)time * count + i;
            var at = painter.Size * new Vector2(Confetti.Chance(place, 1) - 0.5f, Confetti.Chance(place, 2) - 0.5f);
            var turned = Matrix3x2.CreateRotation(share) * Matrix3x2.CreateTranslation(at);
            painter.Glow(at, size * 0.8f * light, Tone(Color.White.WithAlpha(0.5f * light)));
            painter.Add(new Quad
            {
                Shape = QuadShape.Star, Place = turned, Size = new(size * light), Top = Tone(Color.White), Foot = Tone(Color.White),
            });
        }
    }
}
