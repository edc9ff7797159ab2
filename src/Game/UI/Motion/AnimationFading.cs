namespace Game;

/// <summary>Fades a group up and down while it is on.</summary>
public sealed class AnimationFading : Component
{
    public float fadeTo;
    public Ease ease = Ease.InOutSine;

    /// <summary>Seconds one way.</summary>
    public float t = 0.35f;

    Tween running;

    public void Play()
    {
        if (running.IsAlive || Get<CanvasGroup>() is not { } group) return;
        running = group.FadeTo(fadeTo, t).With(ease).BackAndForth();
    }

    public void Stop() => running.Kill();

    public void Restart()
    {
        Stop();
        if (Get<CanvasGroup>() is { } group) group.Alpha = 1;
        Play();
    }

    protected override void Enabled() => Play();

    protected override void Disabled() => Stop();
}
