namespace Game;

/// <summary>The mouse drags an item from the bag onto a slot. A finger scrolls the bag instead.</summary>
public sealed class BagDrag : Component, IPointerDrag
{
    /// <summary>Opens the item's panel, and returns the picture that the mouse drags.</summary>
    public Func<Draggable> open = null!;

    Draggable? dragged;

    public void DragExpected(PointerGesture gesture)
    {
        dragged = null;
        Pass(gesture, static (handler, at) => handler.DragExpected(at));
    }

    public void DragBegan(PointerGesture gesture)
    {
        if (gesture.Pointer == PointerEvent.Mouse) dragged = open();
        Pass(gesture, static (handler, at) => handler.DragBegan(at));
    }

    public void Dragged(PointerGesture gesture) => Pass(gesture, static (handler, at) => handler.Dragged(at));

    public void DragEnded(PointerGesture gesture) => Pass(gesture, static (handler, at) => handler.DragEnded(at));

    void Pass(PointerGesture gesture, Action<IPointerDrag, PointerGesture> call)
    {
        if (dragged != null) call(dragged, gesture);
        else InterfaceEvents.Send(InterfaceEvents.FindHandler<IPointerDrag>(Object.Parent), gesture, call);
    }
}
