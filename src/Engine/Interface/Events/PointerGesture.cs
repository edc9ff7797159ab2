using System.Numerics;

namespace Engine;

/// <summary>
/// What one pointer does with the interface, from before it goes down until after it is let go. Places are on the canvas. The whole gesture
/// uses the same object: a handler that passes the gesture on may change it for the next one.
/// </summary>
public sealed class PointerGesture
{
    /// <summary>Which pointer: 0 is the mouse, fingers have their own numbers.</summary>
    public int Pointer;
    public Vector2 Position;

    /// <summary>How far the pointer has moved since the last event.</summary>
    public Vector2 Delta;

    /// <summary>Where the pointer went down.</summary>
    public Vector2 PressPosition;

    /// <summary>Turns of the wheel.</summary>
    public Vector2 Wheel;
    public bool IsDragging;

    /// <summary>Set by a handler that can be dragged but not tapped, such as a slider: the drag begins with the first movement.</summary>
    public bool DragsAtOnce;

    /// <summary>The topmost element under the pointer.</summary>
    public SceneObject? Over;

    /// <summary>The object that answered the press. It also gets the release, wherever the pointer is then.</summary>
    public SceneObject? Pressed;

    /// <summary>The element that is clicked if the pointer is released over it.</summary>
    internal SceneObject? Clickable;
    internal SceneObject? Dragged;
    internal readonly List<SceneObject> Entered = [];
}
