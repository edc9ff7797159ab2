using System.Numerics;

namespace Engine;

/// <summary>
/// The interface's canvas, and the window round it. The canvas always has the same height, and is as wide as the window, within limits. All
/// positions are in canvas units from its lower left corner.
/// </summary>
public static class Screen
{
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
            // The canvas fills the window's height. In a very narrow window it fills the width instead.
            unitsPerPixel = MathF.Max(Height / size.Y, LeastWidth / size.X);
            width = Math.Clamp(size.X * unitsPerPixel, LeastWidth, MostWidth);
            lowest = (new Vector2(width, Height) - size * unitsPerPixel) / 2;
        }
    }

    public static event Action Resized
    {
        add => state.Value.resized += value;
        remove => state.Value.resized -= value;
    }

    public static float Width => state.Value.width;
    public static Vector2 Size => new(Width, Height);

    public static Vector2 WindowLowest => state.Value.lowest;
    public static Vector2 WindowHighest => state.Value.lowest + WindowSize;
    public static Vector2 WindowSize => state.Value.pixels * state.Value.unitsPerPixel;

    public static Vector2 Pixels => state.Value.pixels;
    public static float UnitsPerPixel => state.Value.unitsPerPixel;

    /// <summary>The height of a phone's notch at the top of the screen, in canvas units.</summary>
    public static float InsetTop
    {
        get => state.Value.insetTop;
        set => state.Value.insetTop = value;
    }

    /// <summary>Converts a place in the window, in pixels from its upper left corner, to a position on the canvas.</summary>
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
