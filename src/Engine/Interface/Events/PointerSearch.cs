using System.Numerics;

namespace Engine;

sealed class PointerSearch : CanvasWalk
{
    Vector2 point;
    SceneObject? found;

    public SceneObject? At(Vector2 screenPoint)
    {
        (point, found) = (screenPoint, null);
        var highest = int.MinValue;
        // Searches the canvases from the lowest order to the highest. The last match lies on top.
        while (Next(highest) is { } order)
        {
            for (var i = 0; i < Canvas.All.Count; i++)
                if (Canvas.All[i] is { IsInWorld: false } canvas && canvas.Order == order) Walk(canvas);
            highest = order;
        }
        return found;
    }

    protected override void VisitGraphic(Graphic graphic, Rect rect, in Inherited inherited)
    {
        if (!graphic.TakesPointer || !inherited.BlocksPointer) return;
        var mask = inherited.Mask;
        if (point.X < mask.Lowest.X || point.Y < mask.Lowest.Y || point.X > mask.Highest.X || point.Y > mask.Highest.Y) return;
        var at = rect.Object.InverseTransformPoint(Canvas.ToWorld(point));
        var local = new Vector2(at.X, at.Y);
        // A button may shrink while it is pressed, but it still answers at its usual size.
        if (rect.Holds(local) || rect.Holds(local * rect.Object.LocalScale.X) && rect.Object.Get<Selectable>() is { IsPressed: true })
            found = rect.Object;
    }

    static int? Next(int after)
    {
        int? next = null;
        for (var i = 0; i < Canvas.All.Count; i++)
            if (Canvas.All[i] is { IsInWorld: false } canvas && canvas.Order > after && !(next <= canvas.Order)) next = canvas.Order;
        return next;
    }
}
