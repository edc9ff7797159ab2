using SDL;

namespace Desktop;

/// <summary>Where the window stands, kept from one start to the next. Without a place the system finds one.</summary>
sealed record WindowPlace(int Width, int Height, int? X = null, int? Y = null, bool IsFullScreen = false)
{
    /// <summary>Share of the screen that a first window takes.</summary>
    const float FirstShare = 0.8f;

    /// <summary>A first window: as large as fits comfortably, 16:9.</summary>
    public static readonly WindowPlace First = new(0, 0);

    /// <summary>
    /// The same window on the screens that are there now: a new one gets its size, one whose screen was taken away comes back into sight.
    /// </summary>
    public WindowPlace FitInto(IReadOnlyList<SDL_Rect> screens)
    {
        if (screens.Count == 0) return Width > 0 ? this : new(1280, 720);
        if (Width <= 0)
        {
            var width = (int)MathF.Min(screens[0].w * FirstShare, screens[0].h * FirstShare * 16 / 9);
            return new(width, width * 9 / 16);
        }
        foreach (var screen in screens)
            if (X >= screen.x - Width / 2 && X <= screen.x + screen.w - Width / 2 && Y >= screen.y && Y <= screen.y + screen.h - 40) return this;
        return this with { X = null, Y = null, Width = Math.Min(Width, screens[0].w), Height = Math.Min(Height, screens[0].h) };
    }
}
