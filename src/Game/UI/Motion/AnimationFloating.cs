namespace Game;

/// <summary>Lets an element float up and down while it is on.</summary>
public sealed class AnimationFloating : Component
{
    public float offsetY;
    public Ease ease = Ease.InOutSine;

    /// <summary>Seconds one way.</summary>
    public float t = 0.35f;

    Vector3 start;
    Tween running;

    public void Play()
    {
        if (!running.IsAlive) running = Object.MoveLocalYTo(start.Y + offsetY, t).With(ease).BackAndForth();
    }

    public void Stop() => running.Kill();

    public void Restart()
    {
        Stop();
        Object.LocalPosition = start;
        Play();
    }

    protected override void Created() => start = Object.LocalPosition;

    protected override void Enabled() => Play();

    protected override void Disabled() => Stop();
}
