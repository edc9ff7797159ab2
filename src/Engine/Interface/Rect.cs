using System.Numerics;

namespace Engine;

/// <summary>
/// The place and size of an element. Both anchors are points of the parent: (0, 0) is the lower left corner,
/// (1, 1) the upper right one. If the anchors differ, the rect grows with the parent. Lengths are canvas units.
/// </summary>
public sealed class Rect : Component
{
    static readonly Vector2 half = new(0.5f);

    Vector2 anchorMin = half;
    Vector2 anchorMax = half;
    Vector2 pivot = half;
    Vector2 anchoredPosition;
    Vector2 sizeDelta = new(100);
    Vector2 size = new(100);
    Vector2 placedAt;
    bool fillsWindow;

    internal ContentFit? ContentFit;
    internal bool IsMarked;

    public event Action? SizeChanged;

    public Layout? Layout { get; internal set; }

    public Rect? Parent { get; private set; }

    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => Set(ref anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => Set(ref anchorMax, value);
    }

    /// <summary>The rect is placed, turned and scaled about this point. (0, 0) is its lower left corner, (1, 1) the upper right one.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            if (value == pivot) return;
            Set(ref pivot, value);
            PlaceChildren();
        }
    }

    /// <summary>The vector from the anchors to the pivot.</summary>
    public Vector2 AnchoredPosition
    {
        get
        {
            FollowObject();
            return anchoredPosition;
        }
        set
        {
            FollowObject();
            Set(ref anchoredPosition, value);
        }
    }

    /// <summary>How much larger the rect is than the space between its anchors.</summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set => Set(ref sizeDelta, value);
    }

    /// <summary>The vector from the lower left anchor to the lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => AnchoredPosition - sizeDelta * pivot;
        set
        {
            var change = value - OffsetMin;
            (anchoredPosition, sizeDelta) = (anchoredPosition + change * (Vector2.One - pivot), sizeDelta - change);
            Place();
        }
    }

    /// <summary>The vector from the upper right anchor to the upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => AnchoredPosition + sizeDelta * (Vector2.One - pivot);
        set
        {
            var change = value - OffsetMax;
            (anchoredPosition, sizeDelta) = (anchoredPosition + change * pivot, sizeDelta + change);
            Place();
        }
    }

    public Vector2 Size
    {
        get => size;
        set => SizeDelta = sizeDelta + value - size;
    }

    public float Width
    {
        get => size.X;
        set => Size = size with { X = value };
    }

    public float Height
    {
        get => size.Y;
        set => Size = size with { Y = value };
    }

    /// <summary>The lower left corner, measured from the pivot.</summary>
    public Vector2 Min => -pivot * size;

    /// <summary>The upper right corner, measured from the pivot.</summary>
    public Vector2 Max => (Vector2.One - pivot) * size;

    /// <summary>In the world.</summary>
    public Vector3 Center => Object.TransformPoint(new((half - pivot) * size, 0));

    /// <summary>Whether the rect is placed in the whole window instead of its parent.</summary>
    public bool FillsWindow
    {
        get => fillsWindow;
        set
        {
            fillsWindow = value;
            Place();
        }
    }

    /// <summary>Fixes the rect to one point of its parent.</summary>
    public Rect Anchor(float x, float y)
    {
        (anchorMin, anchorMax) = (new(x, y), new(x, y));
        Place();
        return this;
    }

    /// <summary>Fills the parent up to these margins.</summary>
    public Rect Stretch(float left = 0, float right = 0, float top = 0, float bottom = 0)
    {
        (anchorMin, anchorMax) = (Vector2.Zero, Vector2.One);
        sizeDelta = new(-left - right, -top - bottom);
        anchoredPosition = new Vector2(left, bottom) + sizeDelta * pivot;
        Place();
        return this;
    }

    /// <summary>Turns a point of the screen into a point measured from the pivot.</summary>
    public Vector2 FromScreen(Vector2 point) =>
        Canvas.Of(this) is { } canvas ? Flat(Object.InverseTransformPoint(canvas.ToWorld(point))) : point;

    /// <summary>The point is measured from the pivot.</summary>
    public Vector2 ToScreen(Vector2 point = default) =>
        Canvas.Of(this) is { } canvas ? canvas.ToScreen(Object.TransformPoint(new(point, 0))) : point;

    public bool Contains(Vector2 screenPoint) => Holds(FromScreen(screenPoint));

    /// <summary>Never true for an element of scale 0, such as a button that has not appeared yet.</summary>
    internal bool Holds(Vector2 local)
    {
        if (Object.Scale is { X: 0 } or { Y: 0 }) return false;
        var (min, max) = (Min, Max);
        return local.X >= min.X && local.Y >= min.Y && local.X <= max.X && local.Y <= max.Y;
    }

    /// <summary>Arranges the layouts of this rect now, for code that cannot wait until the end of the frame.</summary>
    public void Rebuild() => Layouts.Rebuild(this);

    protected override void ParentChanged()
    {
        Parent = Object.Parent?.Get<Rect>();
        Place();
        // Children may have been added to this object before it got its rect.
        foreach (var child in Object.Children)
            if (child.Get<Rect>() is { } rect && rect.Parent != this) rect.ParentChanged();
    }

    protected override void Enabled() => Layouts.Mark(this);

    protected override void Disabled() => Layouts.Mark(this);

    /// <summary>For layouts. Axis 0 measures from the parent's left side, axis 1 from its upper side.</summary>
    internal void PutAlong(int axis, float start, float length)
    {
        FollowObject();
        if (axis == 0)
        {
            anchorMin.X = 0;
            anchorMax.X = 0;
            sizeDelta.X = length;
            anchoredPosition.X = start + pivot.X * length;
        }
        else
        {
            anchorMin.Y = 1;
            anchorMax.Y = 1;
            sizeDelta.Y = length;
            anchoredPosition.Y = -start - (1 - pivot.Y) * length;
        }
        Place();
    }

    void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        Place();
    }

    internal void Place()
    {
        if (Object == null!) return;
        FollowObject();
        var area = Parent?.size ?? Vector2.Zero;
        var corner = Parent?.Min ?? Vector2.Zero;
        if (fillsWindow && Canvas.Of(this) is { IsInWorld: false } canvas)
        {
            area = Screen.WindowSize;
            corner = Parent == null ? -area / 2 : Flat(Parent.Object.InverseTransformPoint(canvas.ToWorld(Screen.WindowLowest)));
        }
        var newSize = area * (anchorMax - anchorMin) + sizeDelta;
        placedAt = corner + area * (anchorMin + (anchorMax - anchorMin) * pivot) + anchoredPosition;
        Object.LocalPosition = new(placedAt, Object.LocalPosition.Z);
        if (newSize == size) return;
        size = newSize;
        PlaceChildren();
        SizeChanged?.Invoke();
        Layouts.Mark(this);
    }

    void PlaceChildren()
    {
        foreach (var child in Object.Children) child.Get<Rect>()?.Place();
    }

    /// <summary>Moves the rect when tweens or other code have moved its object.</summary>
    void FollowObject()
    {
        var position = Flat(Object.LocalPosition);
        if (position == placedAt) return;
        anchoredPosition += position - placedAt;
        placedAt = position;
    }

    static Vector2 Flat(Vector3 point) => new(point.X, point.Y);
}
