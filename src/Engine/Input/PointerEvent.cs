using System.Numerics;

namespace Engine;

/// <param name="Pointer"><see cref="Mouse"/>, or the number of the finger</param>
/// <param name="Position">on the canvas</param>
/// <param name="Wheel">notches, positive up and right</param>
public readonly record struct PointerEvent(PointerPhase Phase, int Pointer, Vector2 Position, Vector2 Wheel = default)
{
    public const int Mouse = 0;
}

public enum PointerPhase : byte
{
    Move,
    Down,
    Up,
    /// <summary>Ends a press without a click.</summary>
    Cancel,
    Wheel,
}
