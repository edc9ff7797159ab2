/*
 * Controls how a game ends and tells it about changes of focus. Quit only starts the ending: it
 * calls the Leaving handlers and keeps their tasks, while frames go on. After a frame,
 * GameProcess.Frame checks MayEnd, and then its End raises Quitting. The state belongs to the game
 * that runs on the current thread, so using it without one throws.
 */
namespace Engine;

public static class Application
{
    const float MostSecondsToLeave = 3;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Task? lastWork;
        public float endsAt;
        public bool hasFocus = true;
        public int targetFrameRate = 60;
        public Func<Task>? leaving;
        public Action? quitting;
        public Action<bool>? focusChanged;
    }

    /// <summary>Raised when the player leaves the game. The program waits for the returned tasks, but only a few seconds.</summary>
    public static event Func<Task> Leaving
    {
        add => state.Value.leaving += value;
        remove => state.Value.leaving -= value;
    }

    public static event Action Quitting
    {
        add => state.Value.quitting += value;
        remove => state.Value.quitting -= value;
    }

    public static event Action<bool> FocusChanged
    {
        add => state.Value.focusChanged += value;
        remove => state.Value.focusChanged -= value;
    }

    /// <summary>Whether the player is at the game's window, not at another program.</summary>
    public static bool HasFocus => state.Value.hasFocus;

    public static string Version => GameProcess.Current.Settings.Version;

    /// <inheritdoc cref="ProcessSettings.Language"/>
    public static string LanguageCode => GameProcess.Current.Settings.Language;

    public static int TargetFrameRate
    {
        get => state.Value.targetFrameRate;
        set => state.Value.targetFrameRate = value;
    }

    public static bool IsLeaving => state.Value.lastWork != null;

    /// <summary>
    /// A failed or cancelled task counts as completed too, so it does not hold the program open.
    /// Frames advance RealNow, so work begun at 10 s is given up after the first frame that reaches
    /// 13 s.
    /// </summary>
    internal static bool MayEnd => state.Value.lastWork is { } work && (work.IsCompleted || Time.RealNow >= state.Value.endsAt);

    /// <summary>Ends the program after the tasks of <see cref="Leaving"/>.</summary>
    public static void Quit()
    {
        if (IsLeaving) return;
        state.Value.endsAt = Time.RealNow + MostSecondsToLeave;
        var work = new List<Task>();
        foreach (var begin in Delegate.EnumerateInvocationList(state.Value.leaving)) work.Add(begin());
        // Without handlers the list is empty and this task is already completed, so the next check
        // of MayEnd succeeds.
        state.Value.lastWork = Task.WhenAll(work);
    }

    public static void SetFocus(bool focused)
    {
        if (state.Value.hasFocus == focused) return;
        // Stored before the calls below, so that their code already reads the new HasFocus.
        state.Value.hasFocus = focused;
        GameProcess.Current.Components.ChangeFocus(focused);
        state.Value.focusChanged?.Invoke(focused);
    }

    internal static void RaiseQuitting() => state.Value.quitting?.Invoke();
}
