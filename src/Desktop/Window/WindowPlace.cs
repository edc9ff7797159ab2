using SDL;

namespace Desktop;

/// <summary>The window's size and place, saved for the next start. Without X and Y the system chooses the place.</summary>
sealed record WindowPlace(int Width, int Height, int? X = null, int? Y = null, bool IsFullScreen = false, bool IsMaximized = false)
{
    const float FirstShareOfScreen = 0.8f;

    const int TitleHeight = 40;

    /// <summary>The place for the first start. Its size is chosen later, to suit the screen.</summary>
    public static readonly WindowPlace First = new(0, 0);

    /// <summary>Returns this place, changed so that the window fits on its screen. If that screen is gone, the system chooses the position.</summary>
    public WindowPlace FitInto(IReadOnlyList<SDL_Rect> screens)
    {
        if (screens.Count == 0) return Width > 0 ? this : new(1280, 720);
        if (Width <= 0)
        {
            // On a screen that is turned upright, the window is upright too.
            var (across, down) = screens[0].w >= screens[0].h ? (16, 9) : (9, 16);
            var part = FirstShareOfScreen * MathF.Min((float)screens[0].w / across, (float)screens[0].h / down);
            return new((int)(across * part), (int)(down * part));
        }
        foreach (var screen in screens)
            if (X + Width / 2 >= screen.x && X + Width / 2 <= screen.x + screen.w && Y >= screen.y && Y <= screen.y + screen.h - TitleHeight)
                return FitInto(screen);
        return FitInto(screens[0]) with { X = null, Y = null };
    }

    WindowPlace FitInto(in SDL_Rect screen)
    {
        var (width, height) = (Math.Min(Width, screen.w), Math.Min(Height, screen.h - TitleHeight));
        return this with
        {
            Width = width, Height = height,
            X = Math.Clamp(X ?? 0, screen.x, screen.x + screen.w - width),
            Y = Math.Clamp(Y ?? 0, screen.y, screen.y + screen.h - TitleHeight - height),
        };
    }
}
