using System.Numerics;

namespace Engine;

/// <summary>Tells the robot and the screen tests what the interface shows, in drawing order.</summary>
public sealed class Sight : CanvasWalk
{
    readonly List<SeenPart> parts = [];

    public Sight()
    {
        // Canvases on the screen cover those in the world.
        foreach (var canvas in Canvas.All.OrderByDescending(canvas => canvas.IsInWorld).ThenBy(canvas => canvas.Order)) Walk(canvas);
    }

    public IReadOnlyList<SeenPart> Parts => parts;

    public IEnumerable<SeenPart> Visible => parts.Where(part => part.IsVisible);

    protected override void VisitGraphic(Graphic graphic, Rect rect, in Inherited inherited)
    {
        var (min, max) = graphic is Label label ? label.Ink : (rect.Min, rect.Max);
        var (low, high) = Frame(rect, min, max);
        parts.Add(new(graphic, Canvas, low, high, Vector2.Max(inherited.Mask.Lowest, Screen.WindowLowest),
            Vector2.Min(inherited.Mask.Highest, Screen.WindowHighest), inherited.Alpha * graphic.Color.A));
    }
}

/// <param name="Low">the lower left corner of the part, or of the letters if it is a text</param>
/// <param name="ClipLow">the lower left corner of the area in which the part can be seen</param>
public readonly record struct SeenPart(Graphic Graphic, Canvas Canvas, Vector2 Low, Vector2 High, Vector2 ClipLow, Vector2 ClipHigh, float Alpha)
{
    const float LeastAlpha = 0.05f;

    public bool IsShown => Alpha > LeastAlpha;

    /// <summary>Whether the part is shown, and lies at least partly inside the window and all masks.</summary>
    public bool IsVisible => IsShown && VisibleLow is var low && VisibleHigh is var high && low.X < high.X && low.Y < high.Y;

    public Vector2 VisibleLow => Vector2.Max(Low, ClipLow);
    public Vector2 VisibleHigh => Vector2.Min(High, ClipHigh);
}
