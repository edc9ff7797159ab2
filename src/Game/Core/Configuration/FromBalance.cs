namespace Game;

/// <summary>Keeps a value that was computed from the balance, and computes it again when the balance is replaced.</summary>
/// <param name="fit">called after the balance has been replaced, to adapt the player's progress</param>
public sealed class FromBalance<T>(Func<CorvaneGameConfig, T> read, Action? fit = null) where T : class
{
    readonly PerProcess<State> state = new();

    sealed class State
    {
        public T? value;
        public CorvaneGameConfig? balance;
    }

    public T Value
    {
        get
        {
            var known = state.Value;
            if (known.value != null && known.balance == Corvane.gameConfig) return known.value;
            var isNewer = known.value != null;
            (known.value, known.balance) = (read(Corvane.gameConfig), Corvane.gameConfig);
            if (isNewer) fit?.Invoke();
            return known.value;
        }
    }

    /// <summary>Forgets the value, so that its next use computes it again.</summary>
    public void Clear() => state.Value.value = null;
}
