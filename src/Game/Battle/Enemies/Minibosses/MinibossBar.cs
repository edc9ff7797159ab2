namespace Game;

/// <summary>The health bar of a miniboss. It is divided into equal parts of different shades.</summary>
public sealed class MinibossBar : Graphic
{
    const float BAR_DARKEN_STEP = 0.07f;
    const float Margin = 8;

    /// <summary>The least width of the remaining health. It is visible even though the miniboss's face covers the beginning of the bar.</summary>
    const float LeastHealthWidth = 55;

    static readonly Color top = Color.Hex("#FF8A6A"), foot = Color.Hex("#E2382E");
    static readonly Color shieldedTop = Color.Hex("#FFE9B8"), shieldedFoot = Color.Hex("#C9A468");

    /// <summary>The share of the health that the miniboss has lost, from 0 to 1.</summary>
    public float fill;

    /// <summary>Follows <see cref="fill"/> slowly. Until it catches up, the health that was just lost is white.</summary>
    public float whiteFill;

    public int parts = 1;

    public bool isShielded;

    public MinibossBar() => TakesPointer = false;

    public override void Paint(CanvasPainter painter)
    {
        var size = painter.Size;
        painter.Shadow(size, size.Y / 2, drop: 10, 0.5f * Color.A);
        painter.Box(default, size, Tone(Theme.WellTop.WithAlpha(0.92f)), Tone(Theme.WellFoot.WithAlpha(0.92f)), size.Y / 2, Tone(Theme.PanelEdge), 6);
        var inner = size - new Vector2(2 * Margin);
        var clip = painter.Clip(-inner / 2, inner / 2, inner.Y / 2);
        void Part(float from, float to, Color above, Color below)
        {
            if (to <= from) return;
            var box = Quad.Box(Matrix3x2.CreateTranslation(inner.X * ((from + to) / 2 - 0.5f), 0), new(inner.X * (to - from), inner.Y), Tone(above));
            painter.Add(box with { Foot = Tone(below), Mask = clip });
        }

        var (light, dark) = isShielded ? (shieldedTop, shieldedFoot) : (top, foot);
        var health = fill < 1 ? MathF.Max(1 - fill, LeastHealthWidth / inner.X) : 0;
        Part(health, 1 - whiteFill, Color.White, Color.White);
        for (var i = 0; i < parts; i++)
        {
            var shade = 1 - BAR_DARKEN_STEP * (parts - 1 - i);
            Part((float)i / parts, MathF.Min((i + 1f) / parts, health), (light * shade).WithAlpha(1), (dark * shade).WithAlpha(1));
        }
    }
}
