/*
 * Paints the rim as stacked discs with a ring of 24 lamps on top. IsLit works out each lamp from
 * its number, the course and the real time, so no animation state is stored between frames; the
 * wheel's panel just sets course.
 */
namespace Game;

/// <summary>The round rim of a wheel, with lamps.</summary>
public sealed class WheelRim : Graphic
{
    const int Lamps = 24;
    const float LampSize = 34, GlowSize = 58, Strolls = 3, Runs = 20, Blinks = 7;

    static readonly Color goldTop = Color.Hex("#FFDF8A"), goldFoot = Color.Hex("#C9742A"), goldEdge = Color.Hex("#FFF6D0");
    static readonly Color innerTop = Color.Hex("#FFE9A0"), innerFoot = Color.Hex("#D98A2A"), plumTop = Color.Hex("#7A2A78"),
        plumFoot = Color.Hex("#431654");
    static readonly Color litTop = Color.White, litFoot = Color.Hex("#FFE98A"), outTop = Color.Hex("#C98AD8"), outFoot = Color.Hex("#8A4AA8");

    public LampRim.Course course;

    public WheelRim() => TakesPointer = false;

    public override void Paint(CanvasPainter painter)
    {
        var wheel = painter.Size.X / 2;
        painter.Shadow(painter.Size, wheel, 26, 0.6f * Color.A);
        // Each disc covers the middle of the one before, so rings remain; the order matters.
        painter.Box(default, painter.Size, Tone(goldTop), Tone(goldFoot), wheel, Tone(goldEdge), 8);
        painter.Box(default, painter.Size - new Vector2(32), Tone(plumTop), Tone(plumFoot), wheel);
        painter.Box(default, new(2 * BoostWheel.Radius + 16), Tone(innerTop), Tone(innerFoot), wheel);
        painter.Box(default, new(2 * BoostWheel.Radius - 4), Tone(plumFoot), Tone(plumTop), wheel);
        for (var i = 0; i < Lamps; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * (i + 0.5f) / Lamps);
            var at = new Vector2(sin, cos) * (BoostWheel.Radius + 33);
            var lit = IsLit(i);
            if (lit) painter.Glow(at, GlowSize, Tone(litFoot.WithAlpha(0.9f)));
            painter.Box(at, new(LampSize), Tone(lit ? litTop : outTop), Tone(lit ? litFoot : outFoot), LampSize / 2);
        }
    }

    /// <summary>
    /// Running lights every third lamp and moves on by one, 20 times a second: a count of 30 lights
    /// 0, 3, 6 and a count of 31 lights 1, 4, 7. Blinking switches all lamps together; otherwise
    /// every other lamp is lit and the halves swap. 24 divides by 3 and by 2, so the patterns close
    /// without a seam.
    /// </summary>
    bool IsLit(int lamp) => course switch
    {
        LampRim.Course.Running => (lamp - Count(Runs)) % 3 == 0,
        LampRim.Course.Blinking => Count(Blinks) % 2 == 0,
        _ => (lamp + Count(Strolls)) % 2 == 0,
    };

    static int Count(float times) => (int)(Time.RealNow * times);
}
