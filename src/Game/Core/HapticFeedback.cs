namespace Game;

/// <summary>Short vibrations, if the device can vibrate and the player has not switched them off.</summary>
public static class HapticFeedback
{
    /// <summary>Kind 0 is for the agent's own shots, kind 1 for hard hits. Kind 2 is not used.</summary>
    const int Kinds = 3;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Action<int>? device;
    }

    /// <summary>Raised with the kind of a vibration. The platform's code listens to this event.</summary>
    public static event Action<int> Asked
    {
        add => state.Value.device += value;
        remove => state.Value.device -= value;
    }

    public static bool IsPossible => state.Value.device != null;

    public static void Play(int kind)
    {
        if (GameStorage.IsHapticOn()) state.Value.device?.Invoke(Math.Clamp(kind, 0, Kinds - 1));
    }
}
