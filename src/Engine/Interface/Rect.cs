using System.Numerics;

namespace Engine;

/// <summary>
/// The place and size of an interface element, in canvas units. The element is tied to two points of its parent: its lower left corner keeps
/// its distance from <see cref="AnchorMin"/>, and its upper right corner keeps its distance from <see cref="AnchorMax"/>.
/// An anchor of (0, 0) is the parent's lower left corner, and (1, 1) is the parent's upper right corner.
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

    /// <summary>The rect turns and scales about this point. (0, 0) is its own lower left corner.</summary>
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

    /// <summary>
    /// The way from the anchor to the pivot. If the two anchors differ, the pivot decides where the way starts: at <see cref="AnchorMin"/> if the
    /// pivot is (0, 0), at <see cref="AnchorMax"/> if it is (1, 1), and in the middle between them if it is (0.5, 0.5).
    /// </summary>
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

    /// <summary>The way from <see cref="AnchorMin"/> to the rect's lower left corner.</summary>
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

    public Vector2 Max => (Vector2.One - pivot) * size;

    /// <summary>The position of the rect's middle in the world.</summary>
    public Vector3 Center => Object.TransformPoint(new((half - pivot) * size, 0));

    /// <summary>Whether the anchors are points of the window instead of the parent.</summary>
    public bool FillsWindow
    {
        get => fillsWindow;
        set
        {
            fillsWindow = value;
            Place();
        }
    }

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

    /// <returns>the point, measured from the pivot</returns>
    public Vector2 FromScreen(Vector2 point) =>
        Canvas.Of(this) is { } canvas ? Flat(Object.InverseTransformPoint(canvas.ToWorld(point))) : point;

    public Vector2 ToScreen(Vector2 fromPivot = default) =>
        Canvas.Of(this) is { } canvas ? canvas.ToScreen(Object.TransformPoint(new(fromPivot, 0))) : fromPivot;

    public bool Contains(Vector2 screenPoint) => Holds(FromScreen(screenPoint));

    internal bool Holds(Vector2 local)
    {
        // A rect of scale 0 is invisible. Without this line it would seem to contain points that are far away.
        if (Object.Scale is { X: 0 } or { Y: 0 }) return false;
        var (min, max) = (Min, Max);
        return local.X >= min.X && local.Y >= min.Y && local.X <= max.X && local.Y <= max.Y;
    }

    /// <summary>Arranges the layouts now instead of at the end of the frame.</summary>
    public void Rebuild() => Layouts.Rebuild(this);

    protected override void ParentChanged()
    {
        Parent = Object.Parent?.Get<Rect>();
        Place();
        // Some children may have got their rects earlier. Those rects do not know yet that this rect is their parent.
        foreach (var child in Object.Children)
            if (child.Get<Rect>() is { } rect && rect.Parent != this) rect.ParentChanged();
    }

    protected override void Enabled() => Layouts.Mark(this);

    protected override void Disabled() => Layouts.Mark(this);

    /// <summary>Sets the rect's position and length along one axis. Axis 0 is horizontal, axis 1 vertical.</summary>
    /// <param name="start">the distance from the parent's left side on axis 0, or from its top on axis 1</param>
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

    /// <summary>Adopts the object's position if other code, such as a tween, has moved the object without telling the rect.</summary>
    void FollowObject()
    {
        var position = Flat(Object.LocalPosition);
        if (position == placedAt) return;
        anchoredPosition += position - placedAt;
        placedAt = position;
    }

    static Vector2 Flat(Vector3 point) => new(point.X, point.Y);
}
