namespace Game;

public static class GameController
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public bool savingDisabled;
    }

    /// <summary>During a stage nothing that was found there is written.</summary>
    public static bool SavingDisabled
    {
        get => state.Value.savingDisabled;
        set => state.Value.savingDisabled = value;
    }
}
