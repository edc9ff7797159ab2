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
        if (rect.Holds(FromScreen(rect))) found = rect.Object;
    }

    Vector2 FromScreen(Rect rect)
    {
        var local = rect.Object.InverseTransformPoint(Canvas.ToWorld(point));
        return new(local.X, local.Y);
    }

    static int? Next(int after)
    {
        int? next = null;
        for (var i = 0; i < Canvas.All.Count; i++)
            if (Canvas.All[i] is { IsInWorld: false } canvas && canvas.Order > after && !(next <= canvas.Order)) next = canvas.Order;
        return next;
    }
}
