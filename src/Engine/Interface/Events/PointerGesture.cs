using System.Numerics;

namespace Engine;

/// <summary>What one pointer does with the interface.</summary>
public sealed class PointerGesture
{
    /// <summary>0 is the mouse.</summary>
    public int Pointer;
    public Vector2 Position;

    /// <summary>Since the last event.</summary>
    public Vector2 Delta;

    public Vector2 PressPosition;

    public Vector2 Wheel;
    public bool IsDragging;

    /// <summary>The drag begins with the first movement, however small.</summary>
    public bool DragsAtOnce;

    public SceneObject? Over;

    /// <summary>This object is told when the press begins and when it ends.</summary>
    public SceneObject? Pressed;

    /// <summary>Clicked if the pointer is released over it.</summary>
    internal SceneObject? Clickable;
    internal SceneObject? Dragged;
    internal readonly List<SceneObject> Entered = [];
}
