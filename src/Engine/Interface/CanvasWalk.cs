/*
 * Walks a canvas tree depth first and passes each enabled graphic to the subclass, together with
 * the opacity, pointer blocking and mask that its ancestors have built up. Walk starts at the
 * canvas object; Visit handles one element and then calls itself for the children. An element
 * whose order is higher than the current one is put into a shared list instead, and Walk takes
 * from that list until it is empty.
 */
using System.Numerics;

namespace Engine;

/// <summary>Visits the elements of a canvas in drawing order: parents before children, and elements with an <see cref="OwnOrder"/> last.</summary>
public abstract class CanvasWalk
{
    readonly List<Later> later = [];

    /// <summary>
    /// Passed down by value, so what one branch changes never reaches its siblings. MaskNumber 0
    /// means that no mask applies yet.
    /// </summary>
    protected readonly record struct Inherited(float Alpha, bool BlocksPointer, CanvasMask Mask, int MaskNumber)
    {
        public static readonly Inherited Nothing = new(1, true, CanvasMask.None, 0);
    }

    readonly record struct Later(SceneObject Target, Inherited Inherited, int Order);

    protected Canvas Canvas { get; private set; } = null!;

    protected void Walk(Canvas canvas)
    {
        Canvas = canvas;
        Visit(canvas.Object, Inherited.Nothing, order: 0);
        while (later.Count > 0)
        {
            var next = 0;
            // The strict comparison keeps the earliest entry among equals: orders 5, 2, 2 give
            // index 1. The entry is removed before its visit, because that visit may add more.
            for (var i = 1; i < later.Count; i++)
                if (later[i].Order < later[next].Order) next = i;
            var (target, inherited, order) = later[next];
            later.RemoveAt(next);
            Visit(target, inherited, order);
        }
    }

    protected abstract void VisitGraphic(Graphic graphic, Rect rect, in Inherited inherited);

    protected virtual void VisitVisual(Visual visual, in Inherited inherited) { }

    protected virtual int NumberMask(in CanvasMask mask) => 0;

    void Visit(SceneObject target, Inherited inherited, int order)
    {
        if (!target.ActiveInTree) return;
        Rect? rect = null;
        Mask? mask = null;
        var components = target.Components;
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (!component.IsEnabled) continue;
            switch (component)
            {
                case Rect found:
                    rect = found;
                    break;
                case Engine.Mask found:
                    mask = found;
                    break;
                case CanvasGroup group:
                    // Half-transparent groups multiply: 0.5 inside 0.5 gives 0.25, but 0.5 if the
                    // inner group ignores its parents.
                    inherited = inherited with
                    {
                        Alpha = group.IgnoresParents ? group.Alpha : inherited.Alpha * group.Alpha,
                        BlocksPointer = group.BlocksPointer && (inherited.BlocksPointer || group.IgnoresParents),
                    };
                    break;
                // On the second visit the order equals its own, so the element passes this check
                // and is drawn.
                case OwnOrder own when own.Order > order:
                    later.Add(new(target, inherited, own.Order));
                    return;
            }
        }
        // A second loop, so that a rect or group counts wherever it stands among the components.
        for (var i = 0; i < components.Count; i++)
        {
            if (!components[i].IsEnabled) continue;
            if (components[i] is Visual visual) VisitVisual(visual, inherited);
            else if (rect != null && components[i] is Graphic graphic) VisitGraphic(graphic, rect, inherited);
        }

        // This comes after the element's own graphics, so a mask clips only its descendants.
        if (mask != null && rect != null)
        {
            var (low, high) = Frame(rect, rect.Min, rect.Max);
            var clip = new CanvasMask(low, high, mask.Corner);
            if (inherited.MaskNumber != 0) clip = clip.And(inherited.Mask);
            // At least 1, even if NumberMask returns 0; otherwise a nested mask would not be
            // intersected with this one.
            inherited = inherited with { Mask = clip, MaskNumber = Math.Max(NumberMask(clip), 1) };
        }
        var children = target.Children;
        for (var i = 0; i < children.Count; i++) Visit(children[i], inherited, order);
    }

    /// <summary>Returns the smallest box on the screen that contains a given part of a rect.</summary>
    /// <param name="min">the part's lower left corner, measured from the rect's pivot</param>
    /// <param name="max">the part's upper right corner, measured from the rect's pivot</param>
    protected static (Vector2 Low, Vector2 High) Frame(Rect rect, Vector2 min, Vector2 max)
    {
        // All four corners are needed if the rect is turned: at 45 degrees, two opposite corners
        // of a square can lie on one vertical line, and their box would have no width.
        var (a, b) = (rect.ToScreen(min), rect.ToScreen(max));
        var (c, d) = (rect.ToScreen(new(min.X, max.Y)), rect.ToScreen(new(max.X, min.Y)));
        return (Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
    }
}
