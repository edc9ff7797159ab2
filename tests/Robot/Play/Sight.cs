namespace Robot;

/// <summary>A part of the interface as it is on the screen, in canvas units.</summary>
/// <param name="Low">its lower left corner, and the upper right one</param>
/// <param name="ClipLow">what its masks and the window leave of the screen</param>
readonly record struct SeenPart(Graphic Graphic, Vector2 Low, Vector2 High, Vector2 ClipLow, Vector2 ClipHigh, float Alpha)
{
    const float LeastAlpha = 0.05f;

    public bool IsShown => Alpha > LeastAlpha;

    /// <summary>Not transparent, and inside the window and its masks.</summary>
    public bool IsVisible => IsShown && VisibleLow is var low && VisibleHigh is var high && low.X < high.X && low.Y < high.Y;

    public Vector2 VisibleLow => Vector2.Max(Low, ClipLow);
    public Vector2 VisibleHigh => Vector2.Min(High, ClipHigh);
}

/// <summary>Everything of the interface that is on the screen in this moment, in the order in which it is drawn.</summary>
sealed class Sight : CanvasWalk
{
    readonly List<SeenPart> parts = [];

    public Sight()
    {
        // Labels in the world lie under the screens.
        foreach (var canvas in Canvas.All.OrderByDescending(canvas => canvas.IsInWorld).ThenBy(canvas => canvas.Order)) Walk(canvas);
    }

    public IReadOnlyList<SeenPart> Parts => parts;

    public IEnumerable<SeenPart> Visible => parts.Where(part => part.IsVisible);

    /// <summary>Every visible text, as it reads.</summary>
    public IEnumerable<string> Texts => Visible.Select(part => part.Graphic).OfType<Label>().Select(Wording.Of).Where(text => text.Length > 0);

    /// <summary>Whether a component of a type, or anything that hangs on it, can be seen.</summary>
    public bool Sees(Type type) => Visible.Any(part => part.Graphic.Object.FindUp(above => above.Components.Any(type.IsInstanceOfType)) != null);

    public bool SeesScreen(UIScreen screen) => Sees(screen.Object);

    public bool Sees(SceneObject element) => Visible.Any(part => part.Graphic.Object.FindUp(above => above == element) != null);

    protected override void VisitGraphic(Graphic graphic, Rect rect, in Inherited inherited)
    {
        var (a, b) = (rect.ToScreen(rect.Min), rect.ToScreen(rect.Max));
        var (c, d) = (rect.ToScreen(new(rect.Min.X, rect.Max.Y)), rect.ToScreen(new(rect.Max.X, rect.Min.Y)));
        parts.Add(new(graphic, Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)),
            Vector2.Max(inherited.Mask.Lowest, Screen.WindowLowest), Vector2.Min(inherited.Mask.Highest, Screen.WindowHighest),
            inherited.Alpha * graphic.Color.A));
    }
}

static class TreeExtensions
{
    /// <summary>The object itself or the nearest one above it for which this holds.</summary>
    public static SceneObject? FindUp(this SceneObject? from, Func<SceneObject, bool> fits)
    {
        var at = from;
        while (at != null && !fits(at)) at = at.Parent;
        return at;
    }
}
