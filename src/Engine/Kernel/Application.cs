namespace Engine;

/// <summary>The program as the system sees it: its window's focus, its end, its name and version.</summary>
public static class Application
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public bool quitAsked;
        public bool hasFocus = true;
        public int targetFrameRate = 60;
        public string languageCode = "en";
        public Action? quitting;
        public Action<bool>? focusChanged;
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

    public static string Version => GameProcess.Current.Settings.Version;

    public static int TargetFrameRate
    {
        get => state.Value.targetFrameRate;
        set => state.Value.targetFrameRate = value;
    }

    /// <summary>The device's language, as "de" or "pt-BR".</summary>
    public static string LanguageCode
    {
        get => state.Value.languageCode;
        set => state.Value.languageCode = value;
    }

    internal static bool QuitAsked => state.Value.quitAsked;

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit() => state.Value.quitAsked = true;

    /// <summary>The window calls this when the player leaves it or comes back.</summary>
    public static void SetFocus(bool focused)
    {
        if (state.Value.hasFocus == focused) return;
        state.Value.hasFocus = focused;
        GameProcess.Current.Components.ChangeFocus(focused);
        state.Value.focusChanged?.Invoke(focused);
    }

    internal static void RaiseQuitting() => state.Value.quitting?.Invoke();
}
