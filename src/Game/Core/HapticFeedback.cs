namespace Game;

/// <summary>Short vibrations of the device, unless the player has switched them off.</summary>
public static class HapticFeedback
{
    const int Kinds = 3;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Action<int>? device;
    }

    /// <summary>Raised for each vibration, with its kind.</summary>
    public static event Action<int> Asked
    {
        add => state.Value.device += value;
        remove => state.Value.device -= value;
    }

    public static bool IsPossible => state.Value.device != null;

    /// <param name="kind">0 for the agent's own shots, 1 for hits and explosions; 2 is not used</param>
    public static void Play(int kind)
    {
        if (GameStorage.IsHapticOn()) state.Value.device?.Invoke(Math.Clamp(kind, 0, Kinds - 1));
    }
}
