namespace Engine;

/// <summary>Something that can be seen in a scene.</summary>
public abstract class Visual : Component
{
    /// <summary>Visuals on this layer are drawn with the interface.</summary>
    public const int CanvasLayer = 5;

    static readonly PerProcess<List<Visual>> all = new();

    int place;

    public static IReadOnlyList<Visual> All => all.Value;

    /// <summary>Adds this visual to the drawing. Don't change the game here, because a frame may be drawn twice or not at all.</summary>
    public abstract void Draw(SceneDrawing drawing);

    protected override void Enabled()
    {
        place = All.Count;
        all.Value.Add(this);
    }

    protected override void Disabled()
    {
        var enabled = all.Value;
        var last = enabled[^1];
        enabled[place] = last;
        last.place = place;
        enabled.RemoveAt(enabled.Count - 1);
    }
}
