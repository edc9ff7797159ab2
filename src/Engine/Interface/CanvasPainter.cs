using System.Numerics;

namespace Engine;

/// <summary>
/// Paints the whole interface into a <see cref="CanvasDrawing"/>. A graphic paints around (0, 0), the middle of its rect, with y up. The painter
/// then moves the result to its place on the canvas, fades it and masks it.
/// </summary>
public sealed class CanvasPainter(CanvasDrawing drawing) : CanvasWalk
{
    const float LeastVisibleAlpha = 1 / 255f;

    readonly List<Canvas> canvases = [];
    Matrix3x2 place;
    float alpha;
    int mask;
    CanvasMask clip;

    public Vector2 Size { get; private set; }

    public void Paint()
    {
        drawing.Clear();
        canvases.Clear();
        for (var i = 0; i < Canvas.All.Count; i++)
        {
            var canvas = Canvas.All[i];
            var at = canvases.Count;
            while (at > 0 && IsBehind(canvas, canvases[at - 1])) at--;
            canvases.Insert(at, canvas);
        }
        foreach (var canvas in canvases) Walk(canvas);
        PaintVisualsWithoutCanvas();
    }

    public void Add(in Quad quad)
    {
        ref var added = ref drawing.Add(quad);
        added.Place = quad.Place * place;
        added.Top = Fade(quad.Top);
        added.Foot = Fade(quad.Foot);
        added.Edge = Fade(quad.Edge);
        if (added.Mask == 0) added.Mask = mask;
    }

    public void Box(Vector2 middle, Vector2 size, Color top, Color foot, float corner = 0, Color edge = default, float edgeWidth = 0) =>
        Add(Quad.Box(Matrix3x2.CreateTranslation(middle), size, top, corner) with { Foot = foot, Edge = edge, EdgeWidth = edgeWidth });

    /// <summary>Returns a <see cref="Quad.Mask"/> that hides everything outside this box.</summary>
    public int Clip(Vector2 lowest, Vector2 highest, float corner = 0)
    {
        var (a, b) = (Vector2.Transform(lowest, place), Vector2.Transform(highest, place));
        var wanted = new CanvasMask(Vector2.Min(a, b), Vector2.Max(a, b), corner);
        return drawing.AddMask(mask == 0 ? wanted : wanted.And(clip));
    }

    /// <summary>Returns a <see cref="Quad.Mask"/> that lets a graphic in a list reach beyond the list's edge by this distance.</summary>
    public int WidenMask(float distance) => mask == 0 ? 0
        : drawing.AddMask(new(clip.Lowest - new Vector2(distance), clip.Highest + new Vector2(distance), clip.Corner + distance));

    protected override void VisitGraphic(Graphic graphic, Rect rect, in Inherited inherited)
    {
        if (inherited.Alpha * graphic.Color.A < LeastVisibleAlpha) return;
        if (inherited.MaskNumber != 0 && IsScrolledAway(rect, inherited.Mask)) return;
        alpha = inherited.Alpha;
        mask = inherited.MaskNumber;
        clip = inherited.Mask;
        Size = rect.Size;
        place = PlaceOf(rect);
        graphic.Paint(this);
    }

    protected override void VisitVisual(Visual visual, in Inherited inherited)
    {
        if (inherited.Alpha >= LeastVisibleAlpha) drawing.Add(visual, inherited.MaskNumber, inherited.Alpha);
    }

    static bool IsScrolledAway(Rect rect, in CanvasMask window)
    {
        var (low, high) = Frame(rect, rect.Min, rect.Max);
        // Glows and pictures reach beyond their rects.
        var margin = (high - low) / 2;
        return low.X - margin.X > window.Highest.X || low.Y - margin.Y > window.Highest.Y || high.X + margin.X < window.Lowest.X
            || high.Y + margin.Y < window.Lowest.Y;
    }

    protected override int NumberMask(in CanvasMask wanted) => drawing.AddMask(wanted);

    void PaintVisualsWithoutCanvas()
    {
        for (var i = 0; i < Visual.All.Count; i++)
            if (Visual.All[i] is var visual && visual.Object.Layer == Visual.CanvasLayer && Canvas.Of(visual) == null) drawing.Add(visual);
    }

    Matrix3x2 PlaceOf(Rect rect)
    {
        var middle = (rect.Min + rect.Max) / 2;
        var target = rect.Object;
        if (!Canvas.IsInWorld)
        {
            // The canvas faces its camera, so only x and y count.
            var canvas = Canvas.Object;
            var toCanvas = Quaternion.Conjugate(canvas.Rotation) * target.Rotation;
            var scale = target.Scale / canvas.Scale.X;
            var (x, y) = (Vector3.Transform(new(scale.X, 0, 0), toCanvas), Vector3.Transform(new(0, scale.Y, 0), toCanvas));
            var origin = Canvas.ToScreen(target.Position);
            return new(x.X, x.Y, y.X, y.Y, origin.X + x.X * middle.X + y.X * middle.Y, origin.Y + x.Y * middle.X + y.Y * middle.Y);
        }
        // The rect is drawn without perspective distortion. Rects in the world are so small that players cannot see the difference.
        var reach = Vector2.Max(rect.Size, Vector2.One);
        var center = Canvas.ToScreen(target.TransformPoint(new(middle, 0)));
        var right = (Canvas.ToScreen(target.TransformPoint(new(middle.X + reach.X, middle.Y, 0))) - center) / reach.X;
        var up = (Canvas.ToScreen(target.TransformPoint(new(middle.X, middle.Y + reach.Y, 0))) - center) / reach.Y;
        return new(right.X, right.Y, up.X, up.Y, center.X, center.Y);
    }

    Color Fade(Color color) => color with { A = color.A * alpha };

    static bool IsBehind(Canvas canvas, Canvas other)
    {
        if (canvas.IsInWorld != other.IsInWorld) return canvas.IsInWorld;
        if (!canvas.IsInWorld) return canvas.Order < other.Order;
        return Camera.Main is { } camera && camera.WorldToViewport(canvas.Object.Position).Z > camera.WorldToViewport(other.Object.Position).Z;
    }
}
