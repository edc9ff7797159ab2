namespace Engine;

/// <summary>Tells the parent's layout how much room an element needs. A value of -1 counts as not set.</summary>
public sealed class LayoutElement : Component
{
    float minWidth = -1;
    float minHeight = -1;
    float preferredWidth = -1;
    float preferredHeight = -1;
    float flexibleWidth = -1;
    float flexibleHeight = -1;
    bool ignoresLayout;

    public float MinWidth { get => minWidth; set => Set(ref minWidth, value); }
    public float MinHeight { get => minHeight; set => Set(ref minHeight, value); }
    public float PreferredWidth { get => preferredWidth; set => Set(ref preferredWidth, value); }
    public float PreferredHeight { get => preferredHeight; set => Set(ref preferredHeight, value); }

    /// <summary>
    /// In a row, the elements share the free width in proportion to this value. In a column, an element with a value above 0 takes the whole
    /// width.
    /// </summary>
    public float FlexibleWidth { get => flexibleWidth; set => Set(ref flexibleWidth, value); }
    public float FlexibleHeight { get => flexibleHeight; set => Set(ref flexibleHeight, value); }

    public bool IgnoresLayout { get => ignoresLayout; set => Set(ref ignoresLayout, value); }

    internal float Min(int axis) => axis == 0 ? minWidth : minHeight;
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
