namespace Engine;

// Components implement these interfaces to react to the pointer.
// If the element under the pointer doesn't handle an event, the nearest parent that can handle the event gets it.

public interface IPointerDown
{
    void PointerDown(PointerGesture gesture);
}

/// <summary>Called on the pressed object, even if the pointer has left it.</summary>
public interface IPointerUp
{
    void PointerUp(PointerGesture gesture);
}

/// <summary>Called on the element under the pointer and on all its parents.</summary>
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
    /// <summary>The pointer went down, so a drag may follow.</summary>
    void DragExpected(PointerGesture gesture) { }

    /// <summary>The pointer has moved further than <see cref="InterfaceEvents.DragThreshold"/>.</summary>
    void DragBegan(PointerGesture gesture);
    void Dragged(PointerGesture gesture);
    void DragEnded(PointerGesture gesture);
}

public interface IPointerWheel
{
    void WheelTurned(PointerGesture gesture);
}
