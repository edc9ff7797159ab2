namespace Game;

/// <summary>The platform's store, where real money is spent. It needs a moment after the start before it knows its products.</summary>
public static class InAppStore
{
    const float AnswersAfter = 0.2f;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public bool isInitialized;
        public Action? initialized;
    }

    /// <summary>Raised once in a run.</summary>
    public static event Action OnInitialized
    {
        add => state.Value.initialized += value;
        remove => state.Value.initialized -= value;
    }

    public static bool IsInitialized => state.Value.isInitialized;

    public static async Task Initialize()
    {
        await Wait.RealSeconds(AnswersAfter);
        if (IsInitialized) return;
        state.Value.isInitialized = true;
        state.Value.initialized?.Invoke();
    }
}
