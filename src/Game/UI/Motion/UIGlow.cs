/*
 * Fades the element's Graphic to targetAlpha and back, or its CanvasGroup if it has no Graphic.
 */
namespace Game;

public sealed class UIGlow : Component
{
    public float duration = 1;
    public float targetAlpha;
    public Ease ease;

    protected override void Started()
    {
        var glow = Get<Graphic>() is { } graphic ? graphic.FadeTo(targetAlpha, duration) : Get<CanvasGroup>()?.FadeTo(targetAlpha, duration)
            ?? default;
        glow.With(ease).BackAndForth();
    }
}
