using System.Numerics;

namespace Engine;

public enum Align : byte
{
    TopLeft, Top, TopRight,
    Left, Center, Right,
    BottomLeft, Bottom, BottomRight,
}

public static class AlignExtensions
{
    /// <summary>Returns the place of this alignment in a rectangle from (0, 0), the lower left corner, to (1, 1), the upper right one.</summary>
    public static Vector2 ToShare(this Align align) => new((int)align % 3 / 2f, 1 - (int)align / 3 / 2f);
}
