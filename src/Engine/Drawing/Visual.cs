namespace Engine;

/// <summary>
/// Something in a scene that can be seen. The window asks every enabled visual to draw itself, once for each picture. Visuals that belong
/// to the interface (on the layer <see cref="CanvasLayer"/>) are drawn with it, not with the scene.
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

    /// <summary>All enabled visuals of the running game, in no fixed order.</summary>
    public static IReadOnlyList<Visual> All => state.Value.enabled;

    /// <summary>
    /// Adds the visual to the drawing as it looks now. Drawing must change nothing in the game: it
    /// runs once for each picture, not once for each frame.
    /// </summary>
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
