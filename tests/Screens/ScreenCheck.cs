namespace Screens;

/// <summary>Finds faults of a screen, such as a text that is cut off or a button that is covered.</summary>
sealed partial class ScreenCheck
{
    /// <summary>Differences up to this many canvas units do not count.</summary>
    const float Tolerance = 4;

    /// <summary>A part with at least this alpha hides what lies under it.</summary>
    const float Covering = 0.5f;

    /// <summary>The visible parts, in the order in which they are drawn.</summary>
    readonly List<SeenPart> parts;
    readonly Dictionary<SceneObject, int> order = [];
    readonly List<string> faults = [];

    ScreenCheck()
    {
        var sight = new Sight();
        foreach (var part in sight.Parts) order.TryAdd(part.Graphic.Object, order.Count);
        // Signs in the 3D world, such as health bars, are left out: they move and may cover each other.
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

    /// <summary>Rays, glows and models may go beyond the screen; texts and buttons may not.</summary>
    void LookAtPlaces()
    {
        foreach (var part in parts)
        {
            if (part.Graphic is not (Label or { TakesPointer: true }) || part.Graphic.GetInParents<ScrollView>() != null) continue;
            // The panel of a list may be wider than the canvas.
            var fillsWindow = FillsWindow(part.Graphic.Rect) || part.Graphic.GetInChildren<ScrollView>() != null;
            var (low, high) = fillsWindow ? (Screen.WindowLowest, Screen.WindowHighest) : (Vector2.Zero, Screen.Size);
            if (!IsWithout(part.Low, part.High, low, high)) continue;
            faults.Add($"{Name(part.Graphic)} is outside the {(fillsWindow ? "window" : "canvas")}");
        }
    }

    static bool FillsWindow(Rect? rect) => rect != null && (rect.FillsWindow || FillsWindow(rect.Parent));

    /// <summary>Whether the part is a note that disappears by itself or with the next tap. Such a note may cover other parts.</summary>
    static bool IsPassing(SceneObject part) => part.GetInParents<UIPopover>() != null || part.GetInParents<Popover>() != null
        || part.GetInParents<FloatingErrorText>() != null || part.GetInParents<FadingResourceCount>() != null
        || part.GetInParents<MenuSelectedItem>() != null;

    static (Vector2 Low, Vector2 High)? Overlap(in SeenPart a, in SeenPart b)
    {
        var (low, high) = (Vector2.Max(a.VisibleLow, b.VisibleLow), Vector2.Min(a.VisibleHigh, b.VisibleHigh));
        return high.X - low.X > Tolerance && high.Y - low.Y > Tolerance ? (low, high) : null;
    }

    static bool IsWithout(Vector2 low, Vector2 high, Vector2 frameLow, Vector2 frameHigh) =>
        low.X < frameLow.X - Tolerance || low.Y < frameLow.Y - Tolerance
        || high.X > frameHigh.X + Tolerance || high.Y > frameHigh.Y + Tolerance;

    static string Name(Component part)
    {
        if ((part as Label ?? part.GetInChildren<Label>())?.Text is { Length: > 0 } text) return $"\"{text.ReplaceLineEndings(" ")}\"";
        var named = part.Object;
        while (named.Name.Length == 0 && named.Parent != null) named = named.Parent;
        return $"{part.GetType().Name} {named.Name}";
    }
}
