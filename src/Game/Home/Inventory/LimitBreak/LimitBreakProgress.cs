/*
 * Draws a bar of Count equal steps. Steps before Current are full, the one at Current is filled by
 * Passed, and later ones stay empty.
 */
namespace Game;

/// <summary>Shows a weapon's limit breaks as a row of steps.</summary>
public sealed class LimitBreakProgress : Graphic
{
    const float Gap = 8, BeatSeconds = 1.2f;

    public int Count;
    /// <summary>
    /// Counts from 0. At -1 each step is drawn empty, and none blinks.
    /// </summary>
    public int Current;

    /// <summary>The filled share of the present step, 0 to 1.</summary>
    public float Passed;

    static readonly TweenProperty<LimitBreakProgress, float> Pass = new(bar => bar.Passed, (bar, passed) => bar.Passed = passed);

    public LimitBreakProgress() => TakesPointer = false;

    public Tween PassCurrent(float seconds) => Pass.To(this, 1, seconds);

    public override void Paint(CanvasPainter painter)
    {
        if (Count == 0) return;
        var size = painter.Size;
        // Count steps have one gap fewer between them. A bar 392 wide with 4 steps gives (392 + 8)
        // / 4 - 8 = 92, and 4 * 92 + 3 * 8 is 392 again.
        var width = (size.X + Gap) / Count - Gap;
        for (var i = 0; i < Count; i++) PaintStep(painter, i, new((i + 0.5f) * (width + Gap) - Gap / 2 - size.X / 2, 0), new(width, size.Y));
    }

    void PaintStep(CanvasPainter painter, int step, Vector2 at, Vector2 size)
    {
        var corner = MathF.Min(size.X, size.Y) / 2.5f;
        painter.Box(at, size, Tone(Theme.WellTop), Tone(Theme.WellFoot), corner, Tone(Theme.WellEdge), 3);
        if (step > Current) return;
        var share = step < Current ? 1 : Passed;
        // The unfinished step pulses between alpha 0.2 and 0.9, once in 1.2 seconds.
        if (share < 1) painter.Box(at, size, Tone(Color.White.WithAlpha(0.55f + 0.35f * MathF.Sin(Time.RealNow * MathF.Tau / BeatSeconds))), corner);
        if (share <= 0) return;
        var filled = size with { X = size.X * share };
        // Boxes are placed by their centre, so the fill moves left by half of the missing width to
        // keep its left edge in place. At half of 92 it is 46 wide and moves by 23.
        painter.Box(at - new Vector2((size.X - filled.X) / 2, 0), filled, Tone(Theme.UpgradeTop), Tone(Theme.UpgradeFoot), corner);
    }
}
