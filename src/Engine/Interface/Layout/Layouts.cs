namespace Engine;

/// <summary>
/// In each frame, arranges the layouts that have changed. Widths are set before heights, because a text's height depends on its width.
/// </summary>
static class Layouts
{
    /// <summary>The most rounds in one frame. Arranging a layout can change other layouts, which are then arranged in the next round.</summary>
    const int MostRounds = 20;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public List<Rect> marked = [];
        public List<Rect> arranging = [];
        public Rect? current;

        public State() => GameProcess.Current.On(FrameStep.Layout, Arrange);
    }

    /// <summary>Call this when a component needs another size. The layouts around the component are then arranged again.</summary>
    public static void Mark(Component part)
    {
        if (part.Object?.Get<Rect>() is { } rect) Mark(rect);
    }

    public static void Mark(Rect rect)
    {
        if (!GameProcess.IsRunning || FindOutermostLayout(rect) is not { IsMarked: false } outermost || outermost == state.Value.current) return;
        outermost.IsMarked = true;
        state.Value.marked.Add(outermost);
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
            foreach (var outermost in now.arranging)
            {
                outermost.IsMarked = false;
                if (outermost.IsDestroyed) continue;
                now.current = outermost;
                try
                {
                    Arrange(outermost, 0);
                    Arrange(outermost, 1);
                }
                catch (Exception error)
                {
                    Log.Error($"[{outermost}] {error.Message}", error);
                }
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

    static Rect? FindOutermostLayout(Rect rect)
    {
        Rect? outermost = null;
        for (var at = rect; at != null; at = at.Parent)
        {
            if (at.Layout is { IsEnabled: true } || at.ContentFit is { IsEnabled: true }) outermost = at;
            else if (at != rect) break;
        }
        return outermost;
    }
}
