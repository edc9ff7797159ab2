using System.Numerics;

namespace Engine;

/// <summary>
/// Positions and sizes on the screen are in canvas units: x right, y up, 0 in the canvas's lower left corner. Without a window the screen has
/// 1280 x 720 pixels.
/// </summary>
public static class Screen
{
    /// <summary>The canvas always has this height. Its width follows the window, within limits.</summary>
    public const float Height = 2436;
    public const float LeastWidth = 1370;
    public const float MostWidth = 1827;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Vector2 pixels;
        public float width;
        public float unitsPerPixel;
        public Vector2 lowest;
        public float insetTop;
        public Action? resized;

        public State() => Measure(new(1280, 720));

        public void Measure(Vector2 size)
        {
            pixels = size;
            // In a very narrow window the canvas fills the whole width, and leaves room above and below.
            unitsPerPixel = MathF.Max(Height / size.Y, LeastWidth / size.X);
            width = Math.Clamp(size.X * unitsPerPixel, LeastWidth, MostWidth);
            lowest = (new Vector2(width, Height) - size * unitsPerPixel) / 2;
        }
    }

    /// <summary>Raised after the window has changed its size, before the next layout of the interface.</summary>
    public static event Action Resized
    {
        add => state.Value.resized += value;
        remove => state.Value.resized -= value;
    }

    public static float Width => state.Value.width;
    public static Vector2 Size => new(Width, Height);

    /// <summary>The corners of the window, in canvas units.</summary>
    public static Vector2 WindowLowest => state.Value.lowest;
    public static Vector2 WindowHighest => state.Value.lowest + WindowSize;
    public static Vector2 WindowSize => state.Value.pixels * state.Value.unitsPerPixel;

    public static Vector2 Pixels => state.Value.pixels;
    public static float UnitsPerPixel => state.Value.unitsPerPixel;

    /// <summary>The height that a phone's notch hides at the top of the canvas. On a computer it is 0.</summary>
    public static float InsetTop
    {
        get => state.Value.insetTop;
        set => state.Value.insetTop = value;
    }

    /// <summary>Pixels count from the window's upper left corner.</summary>
    public static Vector2 FromPixel(Vector2 pixel)
    {
        var lowest = WindowLowest;
        return new(lowest.X + pixel.X * UnitsPerPixel, lowest.Y + (Pixels.Y - pixel.Y) * UnitsPerPixel);
    }

    public static void Resize(int width, int height)
    {
        var size = new Vector2(Math.Max(width, 1), Math.Max(height, 1));
        if (size == state.Value.pixels) return;
        state.Value.Measure(size);
        state.Value.resized?.Invoke();
    }
}
