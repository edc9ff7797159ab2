namespace Game;

/// <summary>Lets a graphic, or else a whole group, glow up and down.</summary>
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
