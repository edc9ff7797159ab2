namespace Engine;

/// <summary>A press or a release of a key. A held key sends more presses, marked as repeats.</summary>
public readonly record struct KeyEvent(Key Key, bool IsDown, bool IsRepeat = false);

/// <summary>The positions of the keys, named as on a US keyboard.</summary>
public enum Key : byte
{
    None,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Left, Right, Up, Down,
    Space, Enter, Escape, Tab, Backspace, Delete, Home, End,
    LeftShift, RightShift, LeftControl, RightControl, LeftAlt, RightAlt,
}
