namespace Engine;

/// <summary>
/// Updates the layouts. An element that changes its size marks its layout. Once a frame the marked layouts are arranged, from the outermost inwards.
/// Widths come first, because a text's height follows from its width.
/// </summary>
static class Layouts
{
    /// <summary>Layouts may change each other in a circle. This limit keeps such a circle from hanging the game.</summary>
    const int MostRounds = 20;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public List<Rect> marked = [];
        public List<Rect> arranging = [];
        public Rect? current;

        public State() => GameProcess.Current.On(FrameStep.Layout, Arrange);
    }

    /// <summary>A component calls this when the size that it needs has changed.</summary>
    public static void Mark(Component part)
    {
        if (part.Object?.Get<Rect>() is { } rect) Mark(rect);
    }

    public static void Mark(Rect rect)
    {
        if (!GameProcess.IsRunning || FindRoot(rect) is not { IsMarked: false } root || root == state.Value.current) return;
        root.IsMarked = true;
        state.Value.marked.Add(root);
    }

    public static void Rebuild(Rect rect)
    {
        Mark(rect);
        Arrange();
    }

    static void Arrange()
    {
        var now = state.Value;
        if (now.current != null) return;
        for (var round = 0; now.marked.Count > 0 && round < MostRounds; round++)
        {
            (now.marked, now.arranging) = (now.arranging, now.marked);
            foreach (var root in now.arranging)
            {
                root.IsMarked = false;
                if (root.IsDestroyed) continue;
                now.current = root;
                Arrange(root, 0);
                Arrange(root, 1);
                now.current = null;
            }
            now.arranging.Clear();
        }
    }

    static void Arrange(Rect rect, int axis)
    {
        if (rect.ContentFit is { IsEnabled: true } fit) fit.Apply(rect, axis);
        if (rect.Layout is not { IsEnabled: true } layout) return;
        layout.Arrange(rect, axis);
        var children = rect.Object.Children;
        for (var i = 0; i < children.Count; i++)
            if (children[i].Active && children[i].Get<Rect>() is { } child) Arrange(child, axis);
    }

    /// <summary>The outermost layout to arrange when this rect changes.</summary>
    static Rect? FindRoot(Rect rect)
    {
        Rect? root = null;
        for (var at = rect; at != null; at = at.Parent)
        {
            if (at.Layout is { IsEnabled: true } || at.ContentFit is { IsEnabled: true }) root = at;
            else if (at != rect) break;
        }
        return root;
    }
}
