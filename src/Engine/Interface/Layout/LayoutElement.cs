namespace Engine;

/// <summary>Tells the parent's layout how much room an element needs. A value of -1 counts as not set.</summary>
public sealed class LayoutElement : Component
{
    float minWidth = -1;
    float preferredWidth = -1;
    float preferredHeight = -1;
    float flexibleWidth = -1;
    float flexibleHeight = -1;
    bool ignoresLayout;

    public float MinWidth { get => minWidth; set => Set(ref minWidth, value); }
    public float PreferredWidth { get => preferredWidth; set => Set(ref preferredWidth, value); }
    public float PreferredHeight { get => preferredHeight; set => Set(ref preferredHeight, value); }

    /// <summary>The element's share of the free width in a row. In a column, any value above 0 gives the element the whole width.</summary>
    public float FlexibleWidth { get => flexibleWidth; set => Set(ref flexibleWidth, value); }

    /// <summary>The element's share of the free height in a column. In a row, any value above 0 gives the element the whole height.</summary>
    public float FlexibleHeight { get => flexibleHeight; set => Set(ref flexibleHeight, value); }

    public bool IgnoresLayout { get => ignoresLayout; set => Set(ref ignoresLayout, value); }

    internal float Min(int axis) => axis == 0 ? minWidth : -1;
    internal float Preferred(int axis) => axis == 0 ? preferredWidth : preferredHeight;
    internal float Flexible(int axis) => axis == 0 ? flexibleWidth : flexibleHeight;

    protected override void ParentChanged() => Object.GetOrAdd<Rect>();

    protected override void Enabled() => Layouts.Mark(this);

    protected override void Disabled() => Layouts.Mark(this);

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Layouts.Mark(this);
    }
}
