namespace Game;

public sealed partial class AnimationFading : Component
{
    public float fadeTo;
    public Ease ease = Ease.InOutSine;

    /// <summary>The fade to <see cref="fadeTo"/> takes this many seconds, and the fade back takes as long.</summary>
    public float t = 0.35f;

    Tween running;

    public void Play()
    {
        if (running.IsAlive || Get<CanvasGroup>() is not { } group) return;
        running = group.FadeTo(fadeTo, t).With(ease).BackAndForth();
    }

    public void Stop() => running.Kill();

    protected override void Enabled() => Play();

    protected override void Disabled() => Stop();
}
