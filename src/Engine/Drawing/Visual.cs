namespace Engine;

/// <summary>
/// Something of a scene that can be seen. The window asks every enabled one, once a picture, to draw itself; without a window none
/// asks. What hangs under the interface (on the layer <see cref="CanvasLayer"/>) is left out here and drawn at its place there.
/// </summary>
public abstract class Visual : Component
{
    /// <summary>The layer of everything that belongs to the interface.</summary>
    public const int CanvasLayer = 5;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public readonly List<Visual> enabled = [];
    }

    int place;

    /// <summary>All that is switched on in the running game, in no lasting order.</summary>
    public static IReadOnlyList<Visual> All => state.Value.enabled;

    /// <summary>Writes what is seen now. Must change nothing in the game: it runs as often as the screen wants pictures.</summary>
    public abstract void Draw(SceneDrawing drawing);

    protected override void Enabled()
    {
        place = All.Count;
        state.Value.enabled.Add(this);
    }

    protected override void Disabled()
    {
        var enabled = state.Value.enabled;
        var last = enabled[^1];
        enabled[place] = last;
        last.place = place;
        enabled.RemoveAt(enabled.Count - 1);
    }
}
