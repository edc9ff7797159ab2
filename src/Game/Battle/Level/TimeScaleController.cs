namespace Game;

/// <summary>Slows the game down. When several slow motions overlap, the slowest counts. Durations are in real seconds.</summary>
public sealed partial class TimeScaleController : Component
{
    readonly Pace lasting = new();
    readonly List<Pace> moments = [];

    sealed class Pace
    {
        public float scale = 1;
        public Tween move;
    }

    public bool IsPaused { get; private set; }

    /// <summary>Sets the speed of the game's time, where 1 is normal, and ends all slow motion that is running.</summary>
    public void SetTimeScale(float value)
    {
        lasting.move.Kill();
        foreach (var moment in moments) moment.move.Kill();
        moments.Clear();
        Set(lasting, value);
    }

    /// <summary>Gradually changes the speed of the game's time to this value, and leaves it there.</summary>
    public void AnimateTo(float value, float duration, Ease ease = default)
    {
        lasting.move.Kill();
        lasting.move = Tween.Value(this, lasting.scale, value, duration, scale => Set(lasting, scale)).With(ease).PlayTime();
    }

    public void AnimateHold(float value, float hold, float duration, Ease ease = default)
    {
        var moment = new Pace();
        moments.Add(moment);
        Set(moment, value);
        moment.move = Tween.Sequence(this).Wait(hold)
            .Append(Tween.Value(this, value, 1f, duration, scale => Set(moment, scale)).With(ease))
            .Call(() => moments.Remove(moment)).PlayTime();
    }

    public void SetPaused(bool pause)
    {
        IsPaused = pause;
        Apply();
    }

    protected override void Destroyed() => Time.Scale = 1;

    void Set(Pace pace, float value)
    {
        pace.scale = value;
        Apply();
    }

    void Apply()
    {
        var slowest = lasting.scale;
        foreach (var moment in moments) slowest = Math.Min(slowest, moment.scale);
        Time.Scale = IsPaused ? 0 : slowest;
    }
}
