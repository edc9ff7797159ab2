namespace Screens;

/// <summary>Finds faults of a screen, such as a text that is cut off or a button that is covered.</summary>
sealed partial class ScreenCheck
{
    /// <summary>Parts may overlap, or reach beyond an edge, by this many canvas units.</summary>
    const float Tolerance = 4;

    const float LeastCoveringAlpha = 0.5f;

    /// <summary>The visible parts of the interface, in drawing order.</summary>
    readonly List<SeenPart> parts;
    readonly Dictionary<SceneObject, int> drawOrder = [];
    readonly List<string> faults = [];

    ScreenCheck()
    {
        var sight = new Sight();
        foreach (var part in sight.Parts) drawOrder.TryAdd(part.Graphic.Object, drawOrder.Count);
        // Signs in the 3D world, such as health bars, may cover each other.
        parts = [.. sight.Visible.Where(part => !part.Canvas.IsInWorld)];
    }

    public static IReadOnlyList<string> FindFaults()
    {
        var check = new ScreenCheck();
        check.LookAtTexts();
        check.LookAtPlaces();
        check.LookAtButtons();
        return check.faults;
    }

    /// <summary>Finds texts and clickable parts that reach beyond the edge of the screen. The contents of scrolling lists are not checked.</summary>
    void LookAtPlaces()
    {
        foreach (var part in parts)
        {
            if (part.Graphic is not (Label or { TakesPointer: true }) || part.Graphic.GetInParents<ScrollView>() != null) continue;
            // A panel with a list may reach beyond the canvas, up to the window's edge.
            var fillsWindow = FillsWindow(part.Graphic.Rect) || part.Graphic.GetInChildren<ScrollView>() != null;
            var (low, high) = fillsWindow ? (Screen.WindowLowest, Screen.WindowHighest) : (Vector2.Zero, Screen.Size);
            if (!ReachesBeyond(part.Low, part.High, low, high)) continue;
            faults.Add($"{Name(part.Graphic)} reaches beyond the {(fillsWindow ? "window" : "canvas")}");
        }
    }

    static bool FillsWindow(Rect? rect) => rect != null && (rect.FillsWindow || FillsWindow(rect.Parent));

    /// <summary>Whether the part belongs to a small overlay, such as a message, a tooltip or the card of a tapped item.</summary>
    static bool MayCoverOthers(SceneObject part) => part.GetInParents<UIPopover>() != null || part.GetInParents<Popover>() != null
        || part.GetInParents<FloatingErrorText>() != null || part.GetInParents<FadingResourceCount>() != null
        || part.GetInParents<MenuSelectedItem>() != null;

    static (Vector2 Low, Vector2 High)? Overlap(in SeenPart a, in SeenPart b)
    {
        var (low, high) = (Vector2.Max(a.VisibleLow, b.VisibleLow), Vector2.Min(a.VisibleHigh, b.VisibleHigh));
        return high.X - low.X > Tolerance && high.Y - low.Y > Tolerance ? (low, high) : null;
    }

    static bool ReachesBeyond(Vector2 low, Vector2 high, Vector2 frameLow, Vector2 frameHigh) =>
        low.X < frameLow.X - Tolerance || low.Y < frameLow.Y - Tolerance
        || high.X > frameHigh.X + Tolerance || high.Y > frameHigh.Y + Tolerance;

    public static string Name(Component part)
    {
        if ((part as Label ?? part.GetInChildren<Label>())?.Text is { Length: > 0 } text) return $"\"{text.ReplaceLineEndings(" ")}\"";
        var named = part.Object;
        while (named.Name.Length == 0 && named.Parent != null) named = named.Parent;
        return $"{part.GetType().Name} {named.Name}";
    }
}
