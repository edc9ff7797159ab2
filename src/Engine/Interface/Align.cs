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
    /// <summary>Returns this alignment as a point. (0, 0) is the lower left corner, and (1, 1) is the upper right corner.</summary>
    public static Vector2 ToShare(this Align align) => new((int)align % 3 / 2f, 1 - (int)align / 3 / 2f);
}
