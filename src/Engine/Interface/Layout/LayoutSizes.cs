namespace Engine;

public interface IHasLayoutSize
{
    /// <param name="axis">0: the width; 1: the height at the present width</param>
    float PreferredSize(int axis);

    float MinSize(int axis);
}

/// <summary>
/// Finds the size that an element needs in a layout. A size set in the <see cref="LayoutElement"/> comes first, then the size that the text or
/// layout needs, then the present size.
/// </summary>
static class LayoutSizes
{
    public static float Preferred(Rect rect, int axis)
    {
        if (rect.Get<LayoutElement>() is { IsEnabled: true } element)
        {
            var chosen = element.Preferred(axis);
            if (chosen >= 0) return Math.Max(chosen, element.Min(axis));
        }
        return NeededByContent(rect, axis, preferred: true) is { } needed ? Math.Max(needed, Min(rect, axis)) : Size(rect, axis);
    }

    public static float Min(Rect rect, int axis)
    {
        if (rect.Get<LayoutElement>() is { IsEnabled: true } element && element.Min(axis) >= 0) return element.Min(axis);
        return NeededByContent(rect, axis, preferred: false) ?? Size(rect, axis);
    }

    public static bool SaysSize(Rect rect, int axis) =>
        rect.Get<LayoutElement>() is { IsEnabled: true } element && element.Preferred(axis) >= 0
        || NeededByContent(rect, axis, preferred: true) != null;

    public static float Flexible(Rect rect, int axis) =>
        rect.Get<LayoutElement>() is { IsEnabled: true } element ? Math.Max(element.Flexible(axis), 0) : 0;

    public static float Size(Rect rect, int axis) => axis == 0 ? rect.Width : rect.Height;

    static float? NeededByContent(Rect rect, int axis, bool preferred)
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
