namespace Engine;

public interface IHasLayoutSize
{
    /// <summary>Axis 0 is x, axis 1 is y. The width is final before the height is asked for.</summary>
    float PreferredSize(int axis);

    float MinSize(int axis);
}

static class LayoutSizes
{
    /// <summary>
    /// The first of these sizes that exists: the size set in the <see cref="LayoutElement"/>, the size that the <see cref="Label"/> or
    /// <see cref="Layout"/> needs, the present size.
    /// </summary>
    public static float Preferred(Rect rect, int axis)
    {
        if (rect.Get<LayoutElement>() is { IsEnabled: true } element)
        {
            var said = element.Preferred(axis);
            if (said >= 0) return Math.Max(said, element.Min(axis));
        }
        return Own(rect, axis, preferred: true) is { } own ? Math.Max(own, Min(rect, axis)) : Size(rect, axis);
    }

    public static float Min(Rect rect, int axis)
    {
        if (rect.Get<LayoutElement>() is { IsEnabled: true } element && element.Min(axis) >= 0) return element.Min(axis);
        return Own(rect, axis, preferred: false) ?? Size(rect, axis);
    }

    public static bool SaysSize(Rect rect, int axis) =>
        rect.Get<LayoutElement>() is { IsEnabled: true } element && element.Preferred(axis) >= 0
        || Own(rect, axis, preferred: true) != null;

    public static float Flexible(Rect rect, int axis) =>
        rect.Get<LayoutElement>() is { IsEnabled: true } element ? Math.Max(element.Flexible(axis), 0) : 0;

    public static float Size(Rect rect, int axis) => axis == 0 ? rect.Width : rect.Height;

    static float? Own(Rect rect, int axis, bool preferred)
    {
        float? found = null;
        var components = rect.Object.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is not IHasLayoutSize sized || !components[i].IsEnabled) continue;
            var size = preferred ? sized.PreferredSize(axis) : sized.MinSize(axis);
            if (size >= 0 && !(found >= size)) found = size;
        }
        return found;
    }
}
