using System.Numerics;

namespace Engine;

/// <summary>What a finger or the mouse did.</summary>
/// <param name="Pointer">which one: <see cref="Mouse"/>, or a number for each finger</param>
/// <param name="Position">on the canvas</param>
/// <param name="Wheel">turns of the wheel, positive up and to the right</param>
public readonly record struct PointerEvent(PointerPhase Phase, int Pointer, Vector2 Position, Vector2 Wheel = default)
{
    public const int Mouse = 0;
}

public enum PointerPhase : byte
{
    Move,
    Down,
    Up,
    /// <summary>The system took the pointer away, for example with the window's focus: ends a press without a click.</summary>
    Cancel,
    Wheel,
}
