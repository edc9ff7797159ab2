/*
 * Plays a change of a value, a delayed call or a sequence of other tweens. Begin resets an
 * instance, so the clock, delay, laps and start value must be set after it. Advance then adds the
 * clock's passed time to elapsed and hands the time beyond the delay to MoveTo, which writes the
 * value or moves the parts. A sequence calls MoveTo on its parts directly, so their own clock,
 * speed and pause have no effect. Handlers run in the midst of this and may end or restart the
 * tween, so the code compares TimesEnded and begun before it goes on.
 */
using System.Numerics;

namespace Engine;

enum TweenClock { Game, Real, Play, Steps }

/// <summary>A reusable tween, delayed call or sequence.</summary>
sealed class TweenState
{
    // Times that differ by less than this many seconds count as equal, because sums of frame times are slightly inexact.
    const double Slack = 0.0001;

    /// <summary>
    /// Begin does not reset this count. A method that remembers it before calling handlers
    /// therefore notices an ending even if the instance has been reused since and IsOver is false
    /// again.
    /// </summary>
    public int TimesEnded;

    /// <summary>The tween ends when its owner is destroyed. If the owner is a rect, its scene object is stored instead.</summary>
    public object? Owner { get; set => field = Unify(value); }

    public TweenClock Clock;
    public double Delay;
    public double LapSeconds;
    /// <summary>How many times the tween plays; 0 means for ever. With <see cref="BackAndForth"/>, going there and back counts as two.</summary>
    public int Laps;
    public bool BackAndForth;
    public float Speed;
    public Ease Ease;

    public Action? Started;
    public Action? Moved;
    public Action? Arriving;
    public Action? Ended;

    object? target;
    TweenProperty? property;
    Vector4 changeSoFar;
    bool startKnown;

    // The tween ends when this object is switched off.
    SceneObject? host;
    int hostLivesAtStart;

    double lastNow;
    double elapsed;
    int lap;
    bool begun;
    bool isSkipping;

    public TweenCourse Course { get; } = new();

    /// <summary>The tweens that a sequence plays, sorted by their start in seconds.</summary>
    public List<(double Start, TweenState Part)> Parts { get; } = [];

    public double LastPartStart { get; private set; }

    public bool IsPart { get; private set; }

    public bool IsPaused { get; private set; }

    public bool IsKept { get; set; }

    public bool HasArrived { get; private set; }

    public bool IsOver { get; private set; }

    /// <summary>
    /// Leaves out the delay and the speed: 4 laps of 0.5 seconds give 2.
    /// </summary>
    public double Length => LapSeconds <= 0 ? 0 : Laps == 0 ? double.PositiveInfinity : LapSeconds * Laps;

    double Now => Clock switch
    {
        TweenClock.Real => GameProcess.Current.Time.SeenNow,
        TweenClock.Play => GameProcess.Current.Time.PlayNow,
        _ => GameProcess.Current.Time.Now,
    };

    public bool IsOrphan => IsGone(Owner) || !ReferenceEquals(target, Owner) && IsGone(target) || host != null && host.Lives != hostLivesAtStart;

    public static object? Unify(object? owner) => owner is Rect rect ? rect.Object : owner;

    /// <summary>
    /// Leaves handlers, target, host and parts as they are. Only Clear empties them, so it must
    /// come between two uses of an instance.
    /// </summary>
    public void Begin(object? owner, double seconds)
    {
        (Owner, LapSeconds) = (owner, seconds);
        Clock = TweenClock.Game;
        Delay = 0;
        Laps = 1;
        BackAndForth = false;
        Speed = 1;
        Ease = default;
        IsPart = false;
        IsPaused = false;
        IsKept = false;
        HasArrived = false;
        IsOver = false;
        elapsed = 0;
        lap = 0;
        begun = false;
        startKnown = false;
        changeSoFar = default;
        LastPartStart = 0;
        lastNow = Now;
    }

    public void Change(TweenProperty changed, object of) => (property, target) = (changed, of);

    public void EndWithLifeOf(SceneObject living) => (host, hostLivesAtStart) = (living, living.Lives);

    public void StartFrom(Vector4 value)
    {
        Course.Begin(value);
        startKnown = true;
    }

    public void UseClock(TweenClock clock)
    {
        Clock = clock;
        // The clocks may show different times. Without this, the next Advance would count the
        // difference between two clocks as passed time.
        lastNow = Now;
    }

    /// <summary>
    /// The part's delay moves its start: a part with a delay of 0.5 and a length of 2, added at 1,
    /// starts at 1.5 and stretches the lap to at least 3.5 seconds. Parts with equal starts keep
    /// the order in which they were added.
    /// </summary>
    public void AddPart(double start, TweenState part)
    {
        if (part.IsPart || part.IsOver) throw new InvalidOperationException("The tween has ended, or is already part of a sequence.");
        part.IsPart = true;
        start += part.Delay;
        var place = Parts.Count;
        while (place > 0 && Parts[place - 1].Start > start) place--;
        Parts.Insert(place, (start, part));
        LastPartStart = start;
        LapSeconds = Math.Max(LapSeconds, start + part.Length);
    }

    public void AddPause(double seconds)
    {
        LastPartStart = LapSeconds;
        LapSeconds += seconds;
    }

    public void Advance()
    {
        var now = Now;
        var passed = now - lastNow;
        // This comes before the check for a pause, so that paused time is dropped and not caught
        // up later.
        lastNow = now;
        if (IsPaused) return;
        elapsed += passed * Speed;
        if (elapsed < Delay - Slack) return;
        MoveTo(Math.Max(0, elapsed - Delay));
        FinishIfArrived();
    }

    public void Complete()
    {
        if (HasArrived || IsPart || double.IsInfinity(Length)) return;
        elapsed = Delay + Length;
        MoveTo(Length);
        FinishIfArrived();
    }

    /// <summary>
    /// The share is of one lap, not of all laps: 0.25 of a 2-second lap is 0.5 seconds after the
    /// delay. Handlers stay silent during the move, but Ended is still told if the skip finishes
    /// the tween.
    /// </summary>
    public void Skip(float share)
    {
        var moment = LapSeconds * Math.Clamp(share, 0, 1);
        elapsed = Delay + moment;
        isSkipping = true;
        MoveTo(moment);
        isSkipping = false;
        FinishIfArrived();
    }

    public void Pause() => IsPaused = true;

    public void Play()
    {
        IsPaused = false;
        lastNow = Now;
    }

    /// <summary>
    /// The delay runs again and Started is told again, but a start value that is already known is
    /// kept and not read anew.
    /// </summary>
    public void Restart()
    {
        Rewind();
        elapsed = 0;
        Play();
    }

    public void End(bool tell = true)
    {
        if (IsOver) return;
        // Set before any handler runs, so that a handler which calls End again returns at once.
        IsOver = true;
        TimesEnded++;
        foreach (var (_, part) in Parts) part.End(tell);
        if (tell) Tell(Ended);
    }

    public void Clear()
    {
        Owner = null;
        target = null;
        property = null;
        host = null;
        Started = null;
        Moved = null;
        Arriving = null;
        Ended = null;
        Parts.Clear();
    }

    void FinishIfArrived()
    {
        if (IsOver || !HasArrived) return;
        if (IsKept) IsPaused = true;
        else End();
    }

    void MoveTo(double secondsPlayed)
    {
        var timesEndedBefore = TimesEnded;
        if (!begun)
        {
            begun = true;
            Tell(Started);
            // Handlers may end or restart the tween.
            if (TimesEnded != timesEndedBefore || !begun) return;
            // The start is read at the first move, after the delay, so it includes what happened
            // to the value in the meantime. A relative change starts from zero.
            if (!startKnown && property != null) StartFrom(Course.IsChange ? default : property.Read(target!));
        }
        var arrives = secondsPlayed >= Length - Slack;
        var toLap = LapSeconds <= 0 || double.IsInfinity(LapSeconds) ? 0 : (int)(secondsPlayed / LapSeconds);
        // Laps count from 0. With 3 laps of 2 seconds, 5 seconds give lap 2 and share 0.5, but 6
        // seconds would give lap 3, so arriving forces the last lap and share 1. This also spares
        // a tween of length 0 the division by zero.
        if (arrives) toLap = Math.Max(0, Laps - 1);
        var share = arrives ? 1 : (float)((secondsPlayed - toLap * LapSeconds) / LapSeconds);
        if (property != null) Write(Course.At(Ease.Evaluate(GoesBack(toLap) ? 1 - share : share, (float)LapSeconds)));
        else if (Parts.Count > 0) PlayParts(toLap, arrives ? LapSeconds : secondsPlayed - toLap * LapSeconds);
        if (TimesEnded != timesEndedBefore || !begun) return;
        Tell(Moved);
        // Arriving is told only when the tween reaches its end, not on each move there. Moving
        // back from the end clears HasArrived, so it can be told again.
        if (TimesEnded != timesEndedBefore || !begun || arrives == HasArrived) return;
        HasArrived = arrives;
        if (arrives) Tell(Arriving);
    }

    void PlayParts(int toLap, double moment)
    {
        var timesEndedBefore = TimesEnded;
        // A long frame can jump over laps. Each one is played to its end first, so that its parts
        // still reach their last values and tell their handlers.
        for (; lap < toLap; lap++)
        {
            MoveParts(GoesBack(lap) ? 0 : LapSeconds);
            if (TimesEnded != timesEndedBefore || !begun) return;
            // A lap that goes back begins where this one ended, so the parts are rewound only
            // before a forward lap.
            if (!GoesBack(lap + 1)) RewindParts(after: double.NegativeInfinity);
        }
        lap = toLap;
        if (GoesBack(lap)) moment = LapSeconds - moment;
        MoveParts(Ease.IsLinear ? moment : Ease.Evaluate((float)(moment / LapSeconds), (float)LapSeconds) * LapSeconds);
    }

    void MoveParts(double moment)
    {
        var timesEndedBefore = TimesEnded;
        RewindParts(after: moment + Slack);
        for (var i = 0; i < Parts.Count; i++)
        {
            var (start, part) = Parts[i];
            if (start > moment + Slack) break;
            var place = Math.Clamp(moment - start, 0, part.Length);
            // A part that stays at its end is not written again, or it would overwrite later parts
            // that change the same value. Orphaned parts are left out while the others go on.
            if (part.HasArrived && place >= part.Length - Slack || part.IsOrphan) continue;
            part.isSkipping = isSkipping;
            part.MoveTo(place);
            part.isSkipping = false;
            if (TimesEnded != timesEndedBefore || !begun) return;
        }
    }

    // Several parts may change the same value. The first part is rewound last, because it knows the original value.
    void RewindParts(double after)
    {
        for (var i = Parts.Count - 1; i >= 0 && Parts[i].Start > after; i--) Parts[i].Part.Rewind();
    }

    void Rewind()
    {
        if (!begun) return;
        // For a relative change, writing zero takes back just what this tween has added.
        if (property != null && startKnown && !IsOrphan) Write(Course.IsChange ? default : Course.Start);
        RewindParts(after: double.NegativeInfinity);
        begun = false;
        HasArrived = false;
        lap = 0;
    }

    void Write(Vector4 value)
    {
        if (!Course.IsChange) property!.Write(target!, value);
        else
        {
            // Passes the amount written last along with the new one: first 0 and 3, then 3 and 5.
            property!.Replace(target!, changeSoFar, value);
            changeSoFar = value;
        }
    }

    void Tell(Action? action)
    {
        if (isSkipping) return;
        try
        {
            action?.Invoke();
        }
        catch (Exception error)
        {
            // A failing handler is only logged, so that the tween plays on.
            Log.Error($"[Tween of {Owner ?? "no owner"}] {error.Message}", error);
        }
    }

    bool GoesBack(int which) => BackAndForth && which % 2 == 1;

    static bool IsGone(object? thing) => thing is Component { IsDestroyed: true } or SceneObject { IsDestroyed: true } or Scene { IsUnloaded: true };
}
