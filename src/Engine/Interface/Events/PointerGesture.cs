using System.Numerics;

namespace Engine;

/// <summary>What one pointer does with the interface. Positions are in canvas units. All events of a gesture share this object.</summary>
public sealed class PointerGesture
{
    /// <summary>0 is the mouse, fingers have their own numbers.</summary>
    public int Pointer;
    public Vector2 Position;

    /// <summary>Since the last event.</summary>
    public Vector2 Delta;

    public Vector2 PressPosition;

    public Vector2 Wheel;
    public bool IsDragging;

    /// <summary>The drag begins with the first movement, as on a slider.</summary>
    public bool DragsAtOnce;

    public SceneObject? Over;

    /// <summary>The object that answered the press. It also gets the release.</summary>
    public SceneObject? Pressed;

    /// <summary>The element that is clicked if the pointer is released over it.</summary>
    internal SceneObject? Clickable;
    internal SceneObject? Dragged;
    internal readonly List<SceneObject> Entered = [];
}
