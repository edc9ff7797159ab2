namespace Game;

/// <summary>What a rule reads from the balance. It is kept as long as the balance stays the same: a newer one counts at once.</summary>
/// <param name="read">makes it of a balance</param>
/// <param name="fit">fits the player's records to the newer one, which may have fewer levels</param>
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

    /// <summary>The next question reads the balance again.</summary>
    public void Clear() => state.Value.value = null;
}
