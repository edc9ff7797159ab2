/*
 * Keeps the running tweens and advances them from two frame steps: physics steps play those on the
 * Steps clock, and the Tweens step plays the rest. Ended tweens stay in the list until PlayFrame
 * has played its tweens; then ForgetEnded removes them and Release makes their states available to
 * New.
 */
namespace Engine;

/// <summary>Plays the tweens and delayed calls of a game process, oldest first. So the newest wins if several change the same value.</summary>
sealed class TweenRunner
{
    static readonly PerProcess<TweenRunner> current = new();

    readonly List<TweenState> running = [];
    readonly List<TweenState> ended = [];
    /// <summary>
    /// States for reuse. A Tween compares TimesEnded with the count it remembers, so an old handle
    /// does not control the state's next tween.
    /// </summary>
    readonly Stack<TweenState> free = [];

    public TweenRunner()
    {
        GameProcess.Current.On(FrameStep.Physics, PlayStep);
        GameProcess.Current.On(FrameStep.Tweens, PlayFrame);
    }

    public static TweenRunner Current => current.Value;

    public TweenState New(object? owner, double seconds)
    {
        var state = free.Count > 0 ? free.Pop() : new();
        state.Begin(owner, seconds);
        running.Add(state);
        return state;
    }

    public void Kill(object owner)
    {
        owner = TweenState.Unify(owner)!;
        // Handlers may start tweens during this loop. These land behind the stored count, and an
        // index, unlike foreach, tolerates the growing list.
        for (int i = 0, count = running.Count; i < count; i++)
            if (running[i] is { IsPart: false } tween && ReferenceEquals(tween.Owner, owner)) tween.End();
    }

    public void Complete(object owner)
    {
        owner = TweenState.Unify(owner)!;
        for (int i = 0, count = running.Count; i < count; i++)
            if (running[i] is { IsPart: false, IsOver: false } tween && ReferenceEquals(tween.Owner, owner)) tween.Complete();
    }

    void PlayStep()
    {
        for (int i = 0, count = running.Count; i < count; i++)
            if (running[i].Clock == TweenClock.Steps) Play(running[i]);
    }

    void PlayFrame()
    {
        var isGamePaused = GameProcess.Current.Time.FrameDelta == 0;
        // New tweens wait for the next frame.
        for (int i = 0, count = running.Count; i < count; i++)
        {
            // Steps tweens are left to PlayStep, and clocks other than Real stand still while the
            // frame's time is 0.
            var clock = running[i].Clock;
            if (clock == TweenClock.Real || clock != TweenClock.Steps && !isGamePaused) Play(running[i]);
        }
        ForgetEnded();
    }

    static void Play(TweenState tween)
    {
        if (tween.IsPart || tween.IsOver) return;
        try
        {
            if (tween.IsOrphan) tween.End(tell: false);
            else tween.Advance();
        }
        catch (Exception error)
        {
            // An error ends just this tween, so the others still play.
            Log.Error($"[Tween of {tween.Owner ?? "no owner"}] {error.Message}", error);
            tween.End();
        }
    }

    void ForgetEnded()
    {
        var kept = 0;
        for (var i = 0; i < running.Count; i++)
        {
            // Survivors move forward in place and keep their order: if B has ended in A, B, C,
            // then C takes its place and the tail is cut.
            var tween = running[i];
            if (tween.IsPart) continue;         // a part needs no place in this list: its sequence plays it
            if (tween.IsOver) ended.Add(tween);
            else running[kept++] = tween;
        }
        running.RemoveRange(kept, running.Count - kept);
        foreach (var tween in ended) Release(tween);
        ended.Clear();
    }

    void Release(TweenState tween)
    {
        // Parts have left the running list without being released, so their sequence returns them,
        // nested ones included.
        foreach (var (_, part) in tween.Parts) Release(part);
        tween.Clear();
        free.Push(tween);
    }
}
