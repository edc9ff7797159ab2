namespace Game;

public sealed class Confetti : Graphic
{
    const int Pieces = 130;

    const float ThrowSpeed = 5200, Drag = 1.9f, FallSpeed = 330;

    static readonly Color[] papers =
        [Color.Hex("#22E1F2"), Color.Hex("#FFE256"), Color.Hex("#FF62B8"), Color.Hex("#55D66A"), Color.Hex("#9D74FF"), Color.Hex("#FFF6E0")];

    float since;

    public Confetti() => TakesPointer = false;

    protected override void Enabled() => since = Time.RealNow;

    /// <summary>Throws all pieces, even if some are still in the air.</summary>
    public void Throw()
    {
        Object.Active = true;
        since = Time.RealNow;
    }

    public override void Paint(CanvasPainter painter)
    {
        var (size, seconds) = (painter.Size, Time.RealNow - since);
        for (var i = 0; i < Pieces; i++)
        {
            var at = Find(i, size, seconds);
            if (at.Y < -size.Y / 2 || at.Y > size.Y / 2) continue;
            // Each piece turns over and over, so its visible height changes.
            var turned = MathF.Cos(seconds * (2 + 4 * Chance(i, 5)) + i);
            var spun = i + seconds * (Chance(i, 6) - 0.5f) * 3;
            var place = Matrix3x2.CreateScale(1, turned) * Matrix3x2.CreateRotation(spun) * Matrix3x2.CreateTranslation(at);
            var color = papers[i % papers.Length] * (0.75f + 0.25f * MathF.Abs(turned));
            painter.Add(Quad.Box(place, new(44 + 24 * Chance(i, 7), 30), Tone(color.WithAlpha(1)), 5));
        }
    }

    static Vector2 Find(int piece, Vector2 size, float seconds)
    {
        var side = piece % 2 == 0 ? -1 : 1;
        var speed = ThrowSpeed * (0.45f + 0.75f * Chance(piece, 1));
        var (up, inwards) = MathF.SinCos(float.DegreesToRadians(48 + 38 * Chance(piece, 2)));
        var sway = 40 * MathF.Sin(seconds * 2.2f + piece);
        // A piece flies up fast, is slowed by the air, and then sinks at FallSpeed.
        var gone = (1 - MathF.Exp(-Drag * seconds)) / Drag;
        return new(side * (size.X / 2 - inwards * speed * gone) + sway, -size.Y / 2 + up * speed * gone - FallSpeed * (seconds - gone));
    }

    /// <summary>A random-looking number from 0 to 1, always the same for the same arguments.</summary>
    internal static float Chance(int piece, int question) => MathF.Abs(MathF.Sin(piece * 12.9898f + question * 78.233f) * 43758.547f) % 1;
}
