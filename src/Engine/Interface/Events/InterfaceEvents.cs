using System.Numerics;

namespace Engine;

/// <summary>Turns pointer events into presses, clicks and drags of elements.</summary>
public static class InterfaceEvents
{
    const int FramesBetweenLooks = 5;

    /// <summary>Turns of the wheel belong to the same swipe if the pauses between them are shorter than this.</summary>
    const float WheelRestSeconds = 0.15f;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public readonly PointerSearch search = new();
        public readonly Dictionary<int, PointerGesture> gestures = [];
        public float dragThreshold = 10;
        public bool isOn;
        public readonly ClickGuard guard = new();
        public bool ignoresPress;
    }

    /// <summary>How far a press must move to become a drag, in canvas units.</summary>
    public static float DragThreshold
    {
        get => state.Value.dragThreshold;
        set => state.Value.dragThreshold = value;
    }

    /// <summary>Whether the last press does not count, because it was meant for something else. Then its release must not count either.</summary>
    public static bool IgnoresPress => state.Value.ignoresPress;

    /// <summary>Returns the topmost element at this point of the screen. Elements that ignore the pointer do not count.</summary>
    public static SceneObject? ElementAt(Vector2 point) => state.Value.search.At(point);

    /// <summary>Passes the gesture to the object's active components of type <typeparamref name="T"/>.</summary>
    public static void Send<T>(SceneObject? target, PointerGesture gesture, Action<T, PointerGesture> call) where T : class
    {
        if (!target.Exists()) return;
        // By index, because a handler may add or remove components.
        for (var i = 0; i < target.Components.Count; i++)
        {
            if (target.Components[i] is not T handler || !target.Components[i].IsActive) continue;
            try
            {
                call(handler, gesture);
            }
            catch (Exception error)
            {
                Log.Error($"[{handler.GetType().Name}] {error.Message}", error);
            }
        }
    }

    /// <summary>
    /// Passes the gesture to all parents of the object, as <c>Send</c> does for one object.
    /// A vertical list uses this for sideways drags, which it does not handle itself.
    /// </summary>
    public static void SendToParents<T>(SceneObject from, PointerGesture gesture, Action<T, PointerGesture> call) where T : class
    {
        for (var at = from.Parent; at != null; at = at.Parent) Send(at, gesture, call);
    }

    public static SceneObject? FindHandler<T>(SceneObject? from) where T : class
    {
        for (var at = from; at != null; at = at.Parent)
            for (var i = 0; i < at.Components.Count; i++)
                if (at.Components[i] is T && at.Components[i].IsActive) return at;
        return null;
    }

    internal static void Begin()
    {
        if (state.Value.isOn) return;
        state.Value.isOn = true;
        GameProcess.Current.On(FrameStep.InterfaceEvents, Answer);
    }

    static void Answer()
    {
        for (var i = 0; i < Input.Pointers.Count; i++)
        {
            var pointer = Input.Pointers[i];
            if (!state.Value.gestures.TryGetValue(pointer.Pointer, out var gesture))
                state.Value.gestures[pointer.Pointer] = gesture = new() { Pointer = pointer.Pointer, Position = pointer.Position };
            Answer(gesture, pointer);
        }
        // An element can move under a pointer that stays still. So the game regularly checks what is under each pointer.
        if (Time.FrameCount % FramesBetweenLooks != 0) return;
        foreach (var gesture in state.Value.gestures.Values) Look(gesture);
        state.Value.guard.Look();
    }

    static void Answer(PointerGesture gesture, in PointerEvent pointer)
    {
        gesture.Delta = pointer.Position - gesture.Position;
        gesture.Position = pointer.Position;
        gesture.Wheel = pointer.Wheel;
        Look(gesture);
        switch (pointer.Phase)
        {
            case PointerPhase.Move:
                state.Value.guard.Moved(gesture.PressPosition, gesture.Position);
                Move(gesture);
                break;
            case PointerPhase.Down:
                Press(gesture);
                break;
            case PointerPhase.Up:
                Move(gesture);
                Release(gesture, mayClick: true);
                break;
            case PointerPhase.Cancel:
                Release(gesture, mayClick: false);
                break;
            case PointerPhase.Wheel:
                CountWheel(gesture);
                state.Value.guard.Forget();
                Send<IPointerWheel>(FindHandler<IPointerWheel>(gesture.Over), gesture, static (handler, at) => handler.WheelTurned(at));
                break;
        }
        // A lifted finger points at nothing.
        if (pointer.Phase is PointerPhase.Up or PointerPhase.Cancel && pointer.Pointer != PointerEvent.Mouse)
        {
            Enter(gesture, null);
            state.Value.gestures.Remove(pointer.Pointer);
        }
    }

    static void CountWheel(PointerGesture gesture)
    {
        if (Time.RealNow >= gesture.WheelRestsAt) (gesture.WheelWay, gesture.IsWheelSpent) = (default, false);
        gesture.WheelWay += gesture.Wheel;
        gesture.WheelRestsAt = Time.RealNow + WheelRestSeconds;
    }

    static void Look(PointerGesture gesture)
    {
        gesture.Over = ElementAt(gesture.Position);
        Enter(gesture, gesture.Over);
    }

    /// <summary>Tells elements that the pointer has entered or left them. A pointer on an element is also on all its parents.</summary>
    static void Enter(PointerGesture gesture, SceneObject? over)
    {
        var entered = gesture.Entered;
        for (var i = entered.Count - 1; i >= 0; i--)
        {
            if (entered[i].Exists() && entered[i].ActiveInTree && IsAbove(entered[i], over)) continue;
            var left = entered[i];
            entered.RemoveAt(i);
            Send<IPointerExit>(left, gesture, static (handler, at) => handler.PointerLeft(at));
        }
        for (var at = over; at != null; at = at.Parent)
        {
            if (entered.Contains(at)) continue;
            entered.Add(at);
            Send<IPointerEnter>(at, gesture, static (handler, now) => handler.PointerEntered(now));
        }
    }

    static void Press(PointerGesture gesture)
    {
        gesture.PressPosition = gesture.Position;
        gesture.IsDragging = gesture.DragsAtOnce = false;
        gesture.Clickable = FindHandler<IPointerClick>(gesture.Over);
        gesture.Pressed = FindHandler<IPointerDown>(gesture.Over) ?? gesture.Clickable;
        gesture.Dragged = FindHandler<IPointerDrag>(gesture.Over);
        state.Value.ignoresPress = state.Value.guard.Ignores(gesture.Position, gesture.Clickable);
        // Elements that take no clicks, such as a joystick, still need the press.
        if (IgnoresPress && gesture.Clickable != null) gesture.Pressed = gesture.Clickable = null;
        Send<IPointerDown>(gesture.Pressed, gesture, static (handler, at) => handler.PointerDown(at));
        Send<IPointerDrag>(gesture.Dragged, gesture, static (handler, at) => handler.DragExpected(at));
    }

    static void Move(PointerGesture gesture)
    {
        if (gesture.Dragged == null || gesture.Delta == Vector2.Zero) return;
        if (!gesture.IsDragging)
        {
            if (!gesture.DragsAtOnce && Vector2.Distance(gesture.Position, gesture.PressPosition) < DragThreshold) return;
            // Dragging a list must not click its buttons.
            if (gesture.Pressed != gesture.Dragged) EndPress(gesture);
            if (!gesture.DragsAtOnce && IsAnyDragging())
            {
                // Two fingers would pull a list to two places in turn. The second one can go on from here when the first one is lifted.
                gesture.PressPosition = gesture.Position;
                return;
            }
            gesture.IsDragging = true;
            Send<IPointerDrag>(gesture.Dragged, gesture, static (handler, at) => handler.DragBegan(at));
        }
        Send<IPointerDrag>(gesture.Dragged, gesture, static (handler, at) => handler.Dragged(at));
    }

    /// <summary>Whether a pointer drags a list or an item. The joystick and sliders don't count: a palm that lies on them never stops moving.</summary>
    static bool IsAnyDragging()
    {
        foreach (var gesture in state.Value.gestures.Values)
            if (gesture is { IsDragging: true, DragsAtOnce: false }) return true;
        return false;
    }

    static void Release(PointerGesture gesture, bool mayClick)
    {
        var clicked = mayClick && gesture.Clickable.Exists() && gesture.Clickable == FindHandler<IPointerClick>(gesture.Over)
            ? gesture.Clickable
            : null;
        // After steering with the joystick, a button may appear there, too.
        if (mayClick && !IgnoresPress && (!gesture.IsDragging || gesture.DragsAtOnce))
            state.Value.guard.Clicked(gesture.PressPosition, gesture.Clickable);
        EndPress(gesture);
        Send<IPointerClick>(clicked, gesture, static (handler, at) => handler.PointerClicked(at));
        if (gesture.IsDragging) Send<IPointerDrag>(gesture.Dragged, gesture, static (handler, at) => handler.DragEnded(at));
        gesture.Dragged = null;
        gesture.IsDragging = false;
    }

    static void EndPress(PointerGesture gesture)
    {
        var pressed = gesture.Pressed;
        gesture.Pressed = gesture.Clickable = null;
        Send<IPointerUp>(pressed, gesture, static (handler, at) => handler.PointerUp(at));
    }

    static bool IsAbove(SceneObject above, SceneObject? below)
    {
        for (var at = below; at != null; at = at.Parent)
            if (at == above) return true;
        return false;
    }
}
