using System.Numerics;

namespace Engine;

/// <param name="Pointer"><see cref="Mouse"/>, or the number of the finger</param>
/// <param name="Position">on the canvas</param>
/// <param name="Wheel">how many notches the mouse wheel has turned; up and right are positive</param>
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
