namespace Game;

/// <summary>Remembers whether the frame meter is visible. F3 shows or hides the frame meter.</summary>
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
