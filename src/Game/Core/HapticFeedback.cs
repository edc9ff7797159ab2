namespace Game;

/// <summary>Short ticks that the player's hand feels, on devices that can and for players who want them.</summary>
public static class HapticFeedback
{
    /// <summary>0 for the agent's own shots, 1 for whatever hits hard, 2 for the rest.</summary>
    const int Kinds = 3;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Action<int>? device;
    }

    /// <summary>Raised with the kind of a tick. The platform listens to it.</summary>
    public static event Action<int> Asked
    {
        add => state.Value.device += value;
        remove => state.Value.device -= value;
    }

    /// <summary>Whether anything here can shake.</summary>
    public static bool IsPossible => state.Value.device != null;

    public static void Play(int kind)
    {
        if (GameStorage.IsHapticOn()) state.Value.device?.Invoke(Math.Clamp(kind, 0, Kinds - 1));
    }
}
