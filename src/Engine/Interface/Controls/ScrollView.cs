using System.Numerics;

namespace Engine;

/// <summary>Shows a part of a larger content, which the player moves by dragging or with the wheel.</summary>
public class ScrollView : Component, IPointerDown, IPointerDrag, IPointerWheel
{
    const float SpeedKeptEachSecond = 0.135f;
    const float SlowestGlide = 8;

    /// <summary>Content that was dragged beyond its end moves back. After this time, about a third of the way is left.</summary>
    const float ReturnSeconds = 0.1f;
    const float UnitsPerWheelTurn = 240;

    Vector2 velocity;
    Vector2 pressedAt;
    Vector2 contentAtPress;
    Vector2? shownAt;
    Vector2 shownSize;
    bool isDragged;

    /// <summary>The whole content, which moves when the player scrolls. Its parent is the area that shows a part of it.</summary>
    public Rect Content = null!;

    public bool Horizontal;
    public bool Vertical = true;
    public bool Inertia = true;

    public Rect? Thumb;

    /// <summary>Raised with the new <see cref="Position"/> when the content has moved or its size has changed.</summary>
    public event Action<Vector2>? Moved;

    public Rect View => Content.Parent ?? this.Rect;

    /// <summary>How far the content is scrolled vertically: 1 shows its top, 0 its bottom.</summary>
    public float VerticalPosition
    {
        get => Position.Y;
        set => Position = Position with { Y = value };
    }

    public float HorizontalPosition
    {
        get => Position.X;
        set => Position = Position with { X = value };
    }

    /// <summary>How far the content is scrolled: (0, 0) shows its lower left corner, (1, 1) the upper right one.</summary>
    public Vector2 Position
    {
        get
        {
            var (least, most) = Limits();
            return new(Share(Content.AnchoredPosition.X, most.X, least.X), Share(Content.AnchoredPosition.Y, most.Y, least.Y));
        }
        set
        {
            var (least, most) = Limits();
            Content.AnchoredPosition = new(
                Horizontal ? most.X + (least.X - most.X) * value.X : Content.AnchoredPosition.X,
                Vertical ? most.Y + (least.Y - most.Y) * value.Y : Content.AnchoredPosition.Y);
        }
    }

    public void StopMovement() => velocity = Vector2.Zero;

    public void PointerDown(PointerGesture gesture) => StopMovement();

    public virtual void DragExpected(PointerGesture gesture) => StopMovement();

    public virtual void DragBegan(PointerGesture gesture)
    {
        isDragged = true;
        pressedAt = View.FromScreen(gesture.Position);
        contentAtPress = Content.AnchoredPosition;
    }

    public virtual void Dragged(PointerGesture gesture)
    {
        if (!isDragged) return;
        var wanted = contentAtPress + Allowed(View.FromScreen(gesture.Position) - pressedAt);
        var (least, most) = Limits();
        var beyond = wanted - Vector2.Clamp(wanted, least, most);
        Content.AnchoredPosition = wanted - beyond + new Vector2(Resist(beyond.X, View.Width), Resist(beyond.Y, View.Height));
    }

    public virtual void DragEnded(PointerGesture gesture)
    {
        isDragged = false;
        if (!Inertia) StopMovement();
    }

    public virtual void WheelTurned(PointerGesture gesture)
    {
        if (!Horizontal && gesture.IsWheelSideways)
        {
            InterfaceEvents.SendToParents<IPointerWheel>(Object, gesture, static (handler, at) => handler.WheelTurned(at));
            return;
        }
        StopMovement();
        var turned = -gesture.Wheel * UnitsPerWheelTurn;
        if (!Vertical && !gesture.IsWheelSideways) turned.X = -turned.Y;
        MoveBy(turned);
    }

    /// <summary>Scrolls until the element is in the view.</summary>
    public void Show(Rect element, float roomAbove = 0)
    {
        StopMovement();
        var view = View;
        var (min, max) = (view.FromScreen(element.ToScreen(element.Min)), view.FromScreen(element.ToScreen(element.Max)) + new Vector2(0, roomAbove));
        MoveBy(Vector2.Max(view.Min - min, Vector2.Zero) + Vector2.Min(view.Max - max, Vector2.Zero));
    }

    protected override void LateFrame()
    {
        if (!Content.Exists()) return;
        if (!isDragged) Glide();
        else if (shownAt is { } before && Time.RealDelta > 0)
            velocity = Vector2.Lerp(velocity, (Content.AnchoredPosition - before) / Time.RealDelta, Math.Min(Time.RealDelta * 20, 1));
        if (Content.AnchoredPosition == shownAt && Content.Size == shownSize) return;
        (shownAt, shownSize) = (Content.AnchoredPosition, Content.Size);
        ShowThumb();
        Moved?.Invoke(Position);
    }

    protected override void Disabled()
    {
        isDragged = false;
        StopMovement();
    }

    void Glide()
    {
        var (least, most) = Limits();
        var position = Content.AnchoredPosition;
        var inside = new Vector2(
            Horizontal ? Math.Clamp(position.X, least.X, most.X) : position.X, Vertical ? Math.Clamp(position.Y, least.Y, most.Y) : position.Y);
        var seconds = Time.RealDelta;
        if (Vector2.DistanceSquared(inside, position) > 0.25f)
        {
            velocity = Vector2.Zero;
            Content.AnchoredPosition = Vector2.Lerp(position, inside, 1 - MathF.Exp(-seconds / ReturnSeconds));
        }
        else if (velocity != Vector2.Zero)
        {
            velocity *= MathF.Pow(SpeedKeptEachSecond, seconds);
            if (velocity.Length() < SlowestGlide) velocity = Vector2.Zero;
            Content.AnchoredPosition = position + velocity * seconds;
        }
    }

    void MoveBy(Vector2 way)
    {
        var (least, most) = Limits();
        var position = Content.AnchoredPosition;
        Content.AnchoredPosition = new(
            Horizontal ? Math.Clamp(position.X + way.X, least.X, most.X) : position.X,
            Vertical ? Math.Clamp(position.Y + way.Y, least.Y, most.Y) : position.Y);
    }

    /// <summary>
    /// Returns the least and the greatest <see cref="Rect.AnchoredPosition"/> to which the content can be scrolled.
    /// Content smaller than the view stays at the upper left.
    /// </summary>
    (Vector2 Least, Vector2 Most) Limits()
    {
        var view = View;
        var position = Content.AnchoredPosition;
        var pivot = new Vector2(Content.Object.LocalPosition.X, Content.Object.LocalPosition.Y);
        var toLow = position + view.Min - (pivot + Content.Min);
        var toHigh = position + view.Max - (pivot + Content.Max);
        return (new(Content.Width <= view.Width ? toLow.X : toHigh.X, toHigh.Y), new(toLow.X, Content.Height <= view.Height ? toHigh.Y : toLow.Y));
    }

    void ShowThumb()
    {
        if (Thumb == null) return;
        var length = Math.Clamp(View.Height / MathF.Max(Content.Height, 1), 0.08f, 1);
        var low = Math.Clamp(VerticalPosition, 0, 1) * (1 - length);
        (Thumb.AnchorMin, Thumb.AnchorMax) = (Thumb.AnchorMin with { Y = low }, Thumb.AnchorMax with { Y = low + length });
        Thumb.Object.Active = length < 1;
    }

    Vector2 Allowed(Vector2 move) => new(Horizontal ? move.X : 0, Vertical ? move.Y : 0);

    /// <summary>Returns how far the content follows a drag beyond its end. Each further step of the drag moves it less.</summary>
    static float Resist(float beyond, float length) =>
        MathF.Sign(beyond) * (1 - 1 / (MathF.Abs(beyond) * 0.55f / MathF.Max(length, 1) + 1)) * length;

    static float Share(float at, float from, float to) => MathF.Abs(to - from) < 0.01f ? 1 : (at - from) / (to - from);
}
