namespace Game;

/// <summary>
/// Slow motion. Its moves take real time, whatever the game's own time does meanwhile. While the game is paused time stands, and
/// the moves wait.
/// </summary>
public sealed class TimeScaleController : Component
{
    readonly List<Tween> holds = [];
    Tween tween;

    /// <summary>Holds as soon as the game is not paused.</summary>
    float scale = 1;

    public bool IsPaused { get; private set; }

    public void SetTimeScale(float value)
    {
        scale = value;
        if (!IsPaused) Time.Scale = value;
    }

    /// <summary>From the present time scale to another one.</summary>
    public void AnimateTo(float value, float duration, Ease ease = default)
    {
        tween.Kill();
        tween = Tween.Value(this, scale, value, duration, SetTimeScale).With(ease).RealTime();
        if (IsPaused) tween.Pause();
    }

    /// <summary>Jumps there and comes back to 1.</summary>
    public void Animate(float value, float duration, Ease ease = default)
    {
        SetTimeScale(value);
        AnimateTo(1, duration, ease);
    }

    /// <summary>
    /// Jumps there, stays a while and comes back to 1. The return of an earlier call still begins in its time, and ends when that of
    /// a later one begins.
    /// </summary>
    public void AnimateHold(float value, float hold, float duration, Ease ease = default)
    {
        tween.Kill();
        SetTimeScale(value);
        holds.RemoveAll(static over => !over.IsAlive);
        var wait = Tween.Delay(this, hold, () => AnimateTo(1, duration, ease)).RealTime();
        if (IsPaused) wait.Pause();
        holds.Add(wait);
    }

    /// <summary>Stops the game's time. Afterwards everything that was moving goes on and ends as it would have.</summary>
    public void SetPaused(bool pause)
    {
        if (IsPaused == pause) return;
        IsPaused = pause;
        foreach (var move in holds.Append(tween))
        {
            if (pause) move.Pause();
            else move.Play();
        }
        Time.Scale = pause ? 0 : scale;
    }

    protected override void Destroyed() => Time.Scale = 1;
}
