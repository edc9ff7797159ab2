/*
 * Holds what layouts share: padding, alignment and the link to their rect. A change of a setting
 * or of the children marks the layout through Layouts. Subclasses report their sizes and place the
 * children in Arrange, for axis 0 (width) or axis 1 (height).
 */
namespace Engine;

/// <summary>Arranges the children of a rect in sibling order. Children that are switched off take no room.</summary>
public abstract class Layout : Component, IHasLayoutSize
{
    Padding padding;
    Align align = Align.Center;

    public Padding Padding { get => padding; set => Set(ref padding, value); }

    /// <summary>Where the children stand if there is more room than they need.</summary>
    public Align Align { get => align; set => Set(ref align, value); }

    public abstract float PreferredSize(int axis);

    public abstract float MinSize(int axis);

    internal abstract void Arrange(Rect rect, int axis);

    protected override void ParentChanged()
    {
        // Stops here if this layout is already linked, so a repeated call does not subscribe to
        // ChildrenChanged twice.
        if (Object.GetOrAdd<Rect>() is var rect && rect.Layout == this) return;
        rect.Layout = this;
        Object.ChildrenChanged += Mark;
    }

    protected override void Enabled() => Mark();

    protected void Set<T>(ref T field, T value)
    {
        // An equal value marks nothing, so setting it repeatedly causes no new layout work.
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Mark();
    }

    void Mark() => Layouts.Mark(this);

    /// <summary>
    /// Returns null for a child that gets no place: switched off, without a rect, or told to ignore
    /// the layout by an enabled LayoutElement.
    /// </summary>
    protected static Rect? LaidOutChild(SceneObject child)
    {
        if (!child.Active || child.Get<Rect>() is not { } rect) return null;
        return child.Get<LayoutElement>() is { IsEnabled: true, IgnoresLayout: true } ? null : rect;
    }
}

public readonly record struct Padding(float Left, float Right, float Top, float Bottom)
{
    public Padding(float all) : this(all, all, all, all) { }

    public Padding(float sides, float topAndBottom) : this(sides, sides, topAndBottom, topAndBottom) { }

    internal float Before(int axis) => axis == 0 ? Left : Top;
    internal float Both(int axis) => axis == 0 ? Left + Right : Top + Bottom;
}
