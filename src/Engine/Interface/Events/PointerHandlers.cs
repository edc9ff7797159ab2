namespace Engine;

// Components implement these interfaces to react to the pointer. An event goes to the element under the pointer, or else to the nearest
// parent that handles it.

public interface IPointerDown
{
    void PointerDown(PointerGesture gesture);
}

/// <summary>Called on the pressed element, even if the pointer has left it.</summary>
public interface IPointerUp
{
    void PointerUp(PointerGesture gesture);
}

/// <summary>Also called on all parents.</summary>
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
