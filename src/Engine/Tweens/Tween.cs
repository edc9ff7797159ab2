using System.Numerics;

namespace Engine;

/// <summary>
/// Moves a value over time, calls an action later, or plays several tweens as one.
/// <code>popup.ScaleTo(1, seconds: 0.5f).After(0.1f).With(Spring).Then(OnShowFinished);</code>
/// Each tween has an owner, usually the component that it changes. If the owner is destroyed, the tween ends without calling its handlers.
/// Tweens play once a frame, after the components' frame steps. If several tweens change the same value, the newest tween wins.
/// Calls on an ended tween do nothing.
/// </summary>
public readonly partial struct Tween : IEquatable<Tween>
{
    readonly TweenState? state;
    readonly int life;

    internal Tween(TweenState state) => (this.state, life) = (state, state.Life);

    internal TweenState State => state!;

    TweenState? Alive => state is { } tween && tween.Life == life ? tween : null;

    /// <summary>With <see cref="KeepAlive"/> this stays true after the tween has arrived.</summary>
    public bool IsAlive => Alive != null;

    /// <summary>Also true while the tween waits for its start.</summary>
    public bool IsPlaying => Alive is { IsPaused: false };

    /// <summary>Stays true only for a tween with <see cref="KeepAlive"/>.</summary>
    public bool HasArrived => Alive is { HasArrived: true };

    /// <summary>Moves a value that belongs to no component, and passes it to the action at every step.</summary>
    public static Tween Value<T>(object? owner, T from, T to, float seconds, Action<T> each) where T : unmanaged =>
        Setters<T>.Property.Between(each, owner, from, to, seconds);

    /// <summary>Calls an action later, never immediately.</summary>
    public static Tween Delay(object? owner, float seconds, Action action)
    {
        var call = TweenRunner.Current.New(owner, 0);
        call.Delay = seconds;
        call.Arriving = action;
        return new(call);
    }

    /// <summary>
    /// Stops all tweens and delayed calls of these owners. Values stay as they are, and only <see cref="Finally"/> handlers are called.
    /// </summary>
    public static void Kill(params ReadOnlySpan<object?> owners)
    {
        foreach (var owner in owners)
            if (owner != null) TweenRunner.Current.Kill(owner);
    }

    public static void Kill(IEnumerable<object?> owners)
    {
        foreach (var owner in owners)
            if (owner != null) TweenRunner.Current.Kill(owner);
    }

    /// <summary>Jumps to the end of all tweens of these owners, and calls their remaining handlers.</summary>
    public static void Complete(params ReadOnlySpan<object?> owners)
    {
        foreach (var owner in owners)
            if (owner != null) TweenRunner.Current.Complete(owner);
    }

    /// <summary>Waits this many seconds. Then the tween starts from the value at that time.</summary>
    public Tween After(float seconds)
    {
        if (Alive is { } tween) tween.Delay = seconds;
        return this;
    }

    public Tween With(Ease ease)
    {
        if (Alive is { } tween) tween.Ease = ease;
        return this;
    }

    /// <summary>Plays this many times in all, each time from the first value. 0 means for ever. The wait before the start is not repeated.</summary>
    public Tween Repeat(int times = 0) => Repeat(times, backAndForth: false);

    /// <summary>Alternates the direction: 2 plays once forwards and once backwards, 0 goes on for ever.</summary>
    public Tween BackAndForth(int ways = 0) => Repeat(ways, backAndForth: true);

    /// <summary>Plays in real time, also while the game stands still.</summary>
    public Tween RealTime() => On(TweenClock.Real);

    /// <summary>Moves in every physics step instead of every frame, as bodies do.</summary>
    public Tween StepTime() => On(TweenClock.Steps);

    /// <summary>May be changed while the tween runs. 1 is the usual speed.</summary>
    public Tween AtSpeed(float speed)
    {
        if (Alive is { } tween) tween.Speed = speed;
        return this;
    }

    public Tween OwnedBy(object? owner)
    {
        if (Alive is { } tween) tween.Owner = owner;
        return this;
    }

    /// <summary>Keeps the tween after its end, so that <see cref="Restart()"/> can play it again.</summary>
    public Tween KeepAlive()
    {
        if (Alive is { } tween) tween.IsKept = true;
        return this;
    }

    /// <summary>Called after the wait, before the tween reads the value that it starts from.</summary>
    public Tween AtStart(Action action)
    {
        if (Alive is { } tween) tween.Started += action;
        return this;
    }

    public Tween EachStep(Action action)
    {
        if (Alive is { } tween) tween.Moved += action;
        return this;
    }

    /// <summary>Called when the tween has arrived, not when it is killed. The action may kill, start or destroy anything.</summary>
    public Tween Then(Action action)
    {
        if (Alive is { } tween) tween.Arriving += action;
        return this;
    }

    /// <summary>Called once when the tween is over, whether it arrived or was killed.</summary>
    public Tween Finally(Action action)
    {
        if (Alive is { } tween) tween.Ended += action;
        return this;
    }

    public void Pause() => Alive?.Pause();

    public void Play() => Alive?.Play();

    /// <summary>Puts the value back to its start and plays the tween again, with the wait.</summary>
    public void Restart() => Alive?.Restart();

    public void Restart(float after)
    {
        After(after);
        Restart();
    }

    /// <summary>Skips the delay and a part of the play: 0.5 starts in the middle. Skipped handlers are not called.</summary>
    public void Skip(float share) => Alive?.Skip(share);

    /// <summary>Jumps to the end and calls the remaining handlers. A tween that runs for ever goes on.</summary>
    public void Complete() => Alive?.Complete();

    public void Kill()
    {
        if (Alive is { IsPart: false } tween) tween.End();
    }

    public bool Equals(Tween other) => state == other.state && life == other.life;

    public override bool Equals(object? other) => other is Tween tween && Equals(tween);

    public override int GetHashCode() => HashCode.Combine(state, life);

    public static bool operator ==(Tween left, Tween right) => left.Equals(right);

    public static bool operator !=(Tween left, Tween right) => !left.Equals(right);

    Tween Repeat(int times, bool backAndForth)
    {
        if (Alive is { } tween) (tween.Laps, tween.BackAndForth) = (times, backAndForth);
        return this;
    }

    Tween On(TweenClock clock)
    {
        Alive?.UseClock(clock);
        return this;
    }

    static class Setters<T> where T : unmanaged
    {
        public static readonly TweenProperty<Action<T>, T> Property = new(_ => default, (each, value) => each(value));
    }
}
