using System.Numerics;

namespace Engine;

/// <summary>Where something stands inside a larger area.</summary>
public enum Align : byte
{
    TopLeft, Top, TopRight,
    Left, Center, Right,
    BottomLeft, Bottom, BottomRight,
}

public static class AlignExtensions
{
    /// <summary>The place as shares of the free room: 0 left and below, 1 right and above.</summary>
    public static Vector2 ToShare(this Align align) => new((int)align % 3 / 2f, 1 - (int)align / 3 / 2f);
}
