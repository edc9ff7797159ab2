namespace Engine;

/// <summary>
/// Makes a rect as large as its text or layout needs. Keeps a width or height that is already set by the rect's anchors or by its parent's layout.
/// </summary>
public sealed class ContentFit : Component
{
    const float ShareOfParent = 0.96f;

    public bool Width = true;
    public bool Height = true;

    internal void Apply(Rect rect, int axis)
    {
        if (axis == 0 ? !Width : !Height) return;
        if (axis == 0 ? rect.AnchorMin.X != rect.AnchorMax.X : rect.AnchorMin.Y != rect.AnchorMax.Y) return;
        if (rect.Parent?.Layout is { IsEnabled: true } && rect.Get<LayoutElement>() is not { IsEnabled: true, IgnoresLayout: true }) return;
        var size = LayoutSizes.Preferred(rect, axis);
        // A line that is too long for its parent is written smaller.
        if (axis == 0 && rect.Parent is { Width: > 0 and var room } && size > room && rect.Get<Label>() is { LeastSize: > 0, Wraps: false })
            size = room * ShareOfParent;
        if (axis == 0) rect.Width = size;
        else rect.Height = size;
    }

    protected override void ParentChanged()
    {
        var rect = Object.GetOrAdd<Rect>();
        rect.ContentFit = this;
        Layouts.Mark(rect);
    }

    protected override void Enabled() => Layouts.Mark(Get<Rect>()!);
}
