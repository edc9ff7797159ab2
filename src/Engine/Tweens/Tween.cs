using System.Numerics;

namespace Engine;

/// <summary>
/// Moves a value over time, calls an action later, or plays several tweens as one.
/// <code>popup.ScaleTo(1, seconds: 0.5f).After(0.1f).With(Spring).Then(OnShowFinished);</code>
/// Each tween has an owner, usually the object that the tween changes. If the owner is destroyed, the tween ends without calling its handlers.
/// Calls on an ended tween do nothing.
/// </summary>
public readonly partial struct Tween : IEquatable<Tween>
{
    readonly TweenState? state;
    readonly int timesEndedBefore;

    internal Tween(TweenState state) => (this.state, timesEndedBefore) = (state, state.TimesEnded);

    internal TweenState State => state!;

    TweenState? Alive => state is { } tween && tween.TimesEnded == timesEndedBefore ? tween : null;

    public bool IsAlive => Alive != null;

    /// <summary>Whether the tween is neither paused nor ended. While it waits for its delay, it counts as playing.</summary>
    public bool IsPlaying => Alive is { IsPaused: false };

    /// <summary>Moves a value over time. The action receives each new value.</summary>
    public static Tween Value<T>(object? owner, T from, T to, float seconds, Action<T> each) where T : unmanaged =>
        Setters<T>.Property.Between(each, owner, from, to, seconds);

    /// <summary>Calls an action later. Even with 0 seconds, the action is not called before this method returns.</summary>
    public static Tween Delay(object? owner, float seconds, Action action)
    {
        var call = TweenRunner.Current.New(owner, 0);
        call.Delay = seconds;
        call.Arriving = action;
        return new(call);
    }

    /// <summary>Stops all tweens and delayed calls of these owners.</summary>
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

    public static void Complete(params ReadOnlySpan<object?> owners)
    {
        foreach (var owner in owners)
            if (owner != null) TweenRunner.Current.Complete(owner);
    }

    /// <summary>Delays the start.</summary>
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

    /// <summary>Plays this many times in all; 0 means for ever. The delay is not repeated.</summary>
    public Tween Repeat(int times = 0) => Repeat(times, backAndForth: false);

    /// <summary>Plays forwards, then backwards, and so on. 2 means once there and back; 0 means for ever.</summary>
    public Tween BackAndForth(int ways = 0) => Repeat(ways, backAndForth: true);

    /// <summary>Lets the tween ignore the game's time scale, so that it also plays while the game is paused.</summary>
    public Tween RealTime() => On(TweenClock.Real);

    /// <summary>Lets the tween ignore slow motion. While the game is paused, the tween stands still.</summary>
    public Tween PlayTime() => On(TweenClock.Play);

    /// <summary>Updates the tween in each physics step instead of each frame.</summary>
    public Tween StepTime() => On(TweenClock.Steps);

    /// <summary>1 is the usual speed.</summary>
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

    /// <summary>Lets <see cref="Restart()"/> play the tween again after its end.</summary>
    public Tween KeepAlive()
    {
        if (Alive is { } tween) tween.IsKept = true;
        return this;
    }

    /// <summary>Adds an action that is called when the delay is over, just before the tween starts.</summary>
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

    /// <summary>Adds an action that is called when the tween arrives at its end, but not when it is killed.</summary>
    public Tween Then(Action action)
    {
        if (Alive is { } tween) tween.Arriving += action;
        return this;
    }

    /// <summary>Adds an action that is called when the tween has ended or was killed, but not when its owner is destroyed.</summary>
    public Tween Finally(Action action)
    {
        if (Alive is { } tween) tween.Ended += action;
        return this;
    }

    public void Pause() => Alive?.Pause();

    public void Play() => Alive?.Play();

    /// <summary>Plays again from the first value, after the delay.</summary>
    public void Restart() => Alive?.Restart();

    /// <summary>Jumps to a point of the tween, such as 0.5 for the middle. The handlers of the skipped part are not called.</summary>
    public void Skip(float share) => Alive?.Skip(share);

    /// <summary>Jumps to the end and calls the handlers. Has no effect on an endless tween.</summary>
    public void Complete() => Alive?.Complete();

    public void Kill()
    {
        if (Alive is { IsPart: false } tween) tween.End();
    }

    public bool Equals(Tween other) => state == other.state && timesEndedBefore == other.timesEndedBefore;

    public override bool Equals(object? other) => other is Tween tween && Equals(tween);

    public override int GetHashCode() => HashCode.Combine(state, timesEndedBefore);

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
