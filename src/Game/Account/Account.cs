namespace Game;

/// <summary>The player's career.</summary>
public static partial class Account
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Stats? stats;
    }
}
