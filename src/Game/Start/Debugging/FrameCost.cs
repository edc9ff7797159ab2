namespace Game;

/// <summary>Whether the window shows in a corner what a frame costs. F3 switches it too.</summary>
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
