/*
 * Draws a rectangular frame with a ring of lamps that stand still, run or blink. Paint spreads the
 * lamps evenly along the sides, Along gives each its place, and IsLit decides from the course and
 * the clock whether it shines. No animation state is kept, so the course can change at any time.
 */
namespace Game;

/// <summary>A rectangular frame with lamps.</summary>
public sealed class LampRim : Graphic
{
    public enum Course
    {
        Still,
        Running,
        Blinking,
    }

    const float Width = 46, Corner = 64, Gap = 92, LampSize = 13, StepsASecond = 9, BlinksASecond = 3.5f;

    static readonly Color top = Color.Hex("#6A2A6E"), foot = Color.Hex("#3A1650"), edge = Color.Hex("#FFD27A"), lit = Color.Hex("#FFF3C0"),
        dark = Color.Hex("#A8588E");

    public Course course;

    public LampRim() => TakesPointer = false;

    public override void Paint(CanvasPainter painter)
    {
        var size = painter.Size;
        painter.Shadow(size, Corner, drop: 16, 0.5f * Color.A);
        painter.Box(default, size, Tone(top), Tone(foot), Corner, Tone(edge), 8);
        painter.Box(default, size - new Vector2(2 * Width), Tone(Theme.WellFoot), Tone(Theme.WellTop), Corner - Width / 2, Tone(edge), 6);
        // The lamps sit 26 inside the outer edge, near the middle of the frame.
        var way = size - new Vector2(Width + 6);
        // Rounding down stretches the gaps to fill the side: a way of 948 gets 10 gaps of 94.8.
        var (across, down) = (Math.Max((int)(way.X / Gap), 1), Math.Max((int)(way.Y / Gap), 1));
        // The number is even, so the alternate lamps of a still rim also alternate where the ring
        // closes.
        var count = 2 * (across + down);
        for (var i = 0; i < count; i++)
        {
            var at = Along(i, across, down) * way;
            // The corners are round, so their lamps move inwards.
            if (MathF.Abs(at.X) > way.X / 2 - 1 && MathF.Abs(at.Y) > way.Y / 2 - 1) at *= (way - new Vector2(Corner * 0.5f)) / way;
            if (IsLit(i)) painter.Glow(at, LampSize * 3.2f, Tone(lit.WithAlpha(0.75f)));
            painter.Box(at, new(LampSize * 2), Tone(IsLit(i) ? lit : dark), Tone(IsLit(i) ? lit : dark), LampSize);
        }
    }

    /// <summary>
    /// While running, every third lamp shines, and the light moves back by one lamp a step, so
    /// anticlockwise: 0, 3, 6 become 2, 5, 8. Blinking switches all lamps together.
    /// </summary>
    bool IsLit(int lamp) => course switch
    {
        Course.Running => (lamp + Count(StepsASecond)) % 3 == 0,
        Course.Blinking => Count(BlinksASecond) % 2 == 0,
        _ => lamp % 2 == 0,
    };

    static int Count(float times) => (int)(Time.RealNow * times);

    /// <summary>
    /// Returns the position of a lamp, with coordinates from -0.5 to 0.5. The lamps are counted clockwise from the upper left corner.
    /// </summary>
    static Vector2 Along(int lamp, int across, int down)
    {
        // Each side leaves its end to the next one, so no corner gets two lamps. With 10 across
        // and 5 down, the corners are lamps 0, 10, 15 and 25.
        if (lamp < across) return new((float)lamp / across - 0.5f, 0.5f);
        lamp -= across;
        if (lamp < down) return new(0.5f, 0.5f - (float)lamp / down);
        lamp -= down;
        if (lamp < across) return new(0.5f - (float)lamp / across, -0.5f);
        return new(-0.5f, (float)(lamp - across) / down - 0.5f);
    }
}
