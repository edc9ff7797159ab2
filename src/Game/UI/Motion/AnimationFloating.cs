namespace Game;

/// <summary>Lets an element float up and down above its place in the layout.</summary>
public sealed partial class AnimationFloating : Component
{
    const float LeastMove = 0.01f;

    public float offsetY;
    public Ease ease = Ease.InOutSine;

    /// <summary>Seconds of one movement, up or down.</summary>
    public float t = 0.35f;

    float startY, risen;
    float shownY = float.NaN;
    Tween running;

    public void Play()
    {
        if (!running.IsAlive) running = Tween.Value(owner: this, risen, offsetY, t, now => risen = now).With(ease).BackAndForth();
    }

    public void Stop() => running.Kill();

    protected override void Enabled() => Play();

    protected override void Disabled() => Stop();

    protected override void LaidOut()
    {
        FollowLayout();
        Show();
    }

    void FollowLayout()
    {
        var y = this.Rect.AnchoredPosition.Y;
        if (!(MathF.Abs(y - shownY) < LeastMove)) startY = y;
    }

    void Show() => this.Rect.AnchoredPosition = this.Rect.AnchoredPosition with { Y = shownY = startY + risen };
}
