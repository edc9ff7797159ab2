namespace Game;

/// <summary>Whether the frame meter is visible. F3 switches it on and off.</summary>
public static class FrameCost
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public bool isShown;
    }

    public static bool IsShown
    {
        get => state.Value.isShown;
        set => state.Value.isShown = value;
    }
}
