namespace Game;

/// <summary>Whether a corner of the window shows what a frame costs. F3 switches it on and off.</summary>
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
