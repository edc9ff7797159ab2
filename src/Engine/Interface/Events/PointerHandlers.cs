namespace Engine;

// Components implement these interfaces to react to the pointer. Most events go to the element under the pointer.
// If that element does not handle an event, the event goes to the nearest parent that does.

public interface IPointerDown
{
    void PointerDown(PointerGesture gesture);
}

/// <summary>Reacts when a press of the element ends, even if the pointer has left the element.</summary>
public interface IPointerUp
{
    void PointerUp(PointerGesture gesture);
}

/// <summary>Reacts when the pointer enters the element. A pointer on an element is also on all its parents.</summary>
public interface IPointerEnter
{
    void PointerEntered(PointerGesture gesture);
}

public interface IPointerExit
{
    void PointerLeft(PointerGesture gesture);
}

public interface IPointerClick
{
    void PointerClicked(PointerGesture gesture);
}

public interface IPointerDrag
{
    /// <summary>Called when the pointer goes down.</summary>
    void DragExpected(PointerGesture gesture) { }

    void DragBegan(PointerGesture gesture);
    void Dragged(PointerGesture gesture);
    void DragEnded(PointerGesture gesture);
}

public interface IPointerWheel
{
    void WheelTurned(PointerGesture gesture);
}
