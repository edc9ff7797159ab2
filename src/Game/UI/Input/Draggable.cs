namespace Game;

/// <summary>Lets the player drag a part of an element, such as a weapon's picture. After a failed drop, the part flies back.</summary>
public sealed class Draggable : Component, IPointerDrag
{
    const float FlyBackSeconds = 0.2f;
    const int DraggedOrder = 5;

    /// <summary>The part that the player drags. When it is not dragged, its anchored position is (0, 0).</summary>
    public Rect carried = null!;
    public Func<bool> mayBegin = static () => true;
    public Action? began;

    /// <summary>Called when the player drops the part. It gets the screen position, and returns whether the drop succeeds.</summary>
    public Func<Vector2, bool> dropped = static _ => false;

    OwnOrder? order;

    public bool IsDragging => order != null;

    public void DragBegan(PointerGesture gesture)
    {
        if (!mayBegin())
        {
            InterfaceEvents.SendToParents<IPointerDrag>(Object, gesture, static (handler, at) => handler.DragBegan(at));
            return;
        }
        Tween.Kill(carried.Object);
        order = carried.Object.Add<OwnOrder>();
        order.Order = DraggedOrder;
        began?.Invoke();
    }

    public void Dragged(PointerGesture gesture)
    {
        if (!IsDragging) InterfaceEvents.SendToParents<IPointerDrag>(Object, gesture, static (handler, at) => handler.Dragged(at));
        else if (Canvas.Of(this) is { } canvas) carried.Object.Position = canvas.ToWorld(gesture.Position);
    }

    public void DragEnded(PointerGesture gesture)
    {
        if (!IsDragging)
        {
            InterfaceEvents.SendToParents<IPointerDrag>(Object, gesture, static (handler, at) => handler.DragEnded(at));
            return;
        }
        // Put the part back first, because the callback below may start an animation of the part.
        var place = carried.Object.Position;
        LetGo();
        if (!dropped(gesture.Position)) FlyFrom(place, FlyBackSeconds);
    }

    public void FlyFrom(Vector3 place, float seconds)
    {
        Tween.Kill(carried.Object);
        order ??= carried.Object.Add<OwnOrder>();
        order.Order = DraggedOrder;
        carried.Object.Position = place;
        carried.AnchorTo(default, seconds).With(Ease.OutSine).RealTime().Then(LetGo);
    }

    protected override void Disabled()
    {
        Tween.Kill(carried.Object);
        LetGo();
    }

    void LetGo()
    {
        carried.AnchoredPosition = default;
        order?.Remove();
        order = null;
    }
}
