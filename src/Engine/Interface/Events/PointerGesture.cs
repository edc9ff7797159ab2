using System.Numerics;

namespace Engine;

/// <summary>What one pointer does with the interface.</summary>
public sealed class PointerGesture
{
    /// <summary>The pointer's number: 0 for the mouse, others for fingers.</summary>
    public int Pointer;
    public Vector2 Position;

    /// <summary>How far the pointer has moved since its last event.</summary>
    public Vector2 Delta;

    public Vector2 PressPosition;

    public Vector2 Wheel;

    /// <summary>How far the wheel has turned since it last rested. A swipe on a touchpad turns it in many small steps.</summary>
    public Vector2 WheelWay;

    /// <summary>Fingers on a touchpad drift, so the whole way decides, and not a single step.</summary>
    public bool IsWheelSideways => MathF.Abs(WheelWay.X) > MathF.Abs(WheelWay.Y);

    /// <summary>True if this swipe has done what it can do only once, such as turning a page.</summary>
    public bool IsWheelSpent;

    internal float WheelRestsAt;

    public bool IsDragging;

    /// <summary>True if a drag begins with the first movement, however small.</summary>
    public bool DragsAtOnce;

    public SceneObject? Over;

    /// <summary>The pressed object, which receives the events <see cref="IPointerDown"/> and <see cref="IPointerUp"/>.</summary>
    public SceneObject? Pressed;

    /// <summary>The object that is clicked if the pointer is released over it.</summary>
    internal SceneObject? Clickable;
    internal SceneObject? Dragged;
    internal readonly List<SceneObject> Entered = [];
}
