namespace Game;

/// <summary>Switches the frame meter on and off. The meter shows how fast the game runs. Its key is F3.</summary>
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
