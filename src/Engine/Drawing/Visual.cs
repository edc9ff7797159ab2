namespace Engine;

/// <summary>
/// Something in a scene that can be seen. The window asks every enabled visual to draw itself, once for each picture. Visuals on the layer
/// <see cref="CanvasLayer"/> are drawn with the interface.
/// </summary>
public abstract class Visual : Component
{
    public const int CanvasLayer = 5;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public readonly List<Visual> enabled = [];
    }

    int place;

    /// <summary>In no fixed order.</summary>
    public static IReadOnlyList<Visual> All => state.Value.enabled;

    /// <summary>Drawing must change nothing in the game, because a frame may be drawn twice or not at all.</summary>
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
