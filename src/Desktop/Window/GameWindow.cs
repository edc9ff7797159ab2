/*
 * Opens an SDL window with an OpenGL 3.3 context and turns SDL's events into the game's input. The
 * constructor sets up SDL, window and context in an order that matters, and cleans up through
 * Missing if a later step fails. TakeEvents then runs once a frame: it empties the event queue,
 * and afterwards brings screen size, clipboard and text input up to date. ShowPicture puts the
 * finished drawing on the screen. Meanwhile, window events keep Place current, so that the caller
 * can save it and open the next window there.
 */
using System.Runtime.InteropServices;
using Game;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>The game's window. It shows the pictures, and passes on what the player does with mouse, fingers and keys.</summary>
sealed unsafe class GameWindow : IDisposable
{
    /// <summary>The window's minimum size. Below this size, some texts are too small to read.</summary>
    const int LeastWidth = 400, LeastHeight = 600;

    readonly SDL_Window* window;
    readonly SDL_GLContextState* context;
    (int X, int Y) border;
    /// <summary>
    /// The text that game and system last agreed on. If Input.Clipboard differs from it, the game
    /// has copied something new.
    /// </summary>
    string clipboard = "";
    bool takesText;

    public GameWindow(WindowPlace place, bool isHidden = false)
    {
        // This must come before the context is created below, because that starts the graphics
        // driver.
        Heap.Keep();
        XErrors.PassOver();
        // Without this hint, the screen would never go dark and lock while the game is open.
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
        // Without these hints, a tap with a finger or a pen would arrive twice: once from the mouse, and once from a finger.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_PEN_TOUCH_EVENTS, "0");
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new WindowException($"No display was found ({SDL_GetError()}).");
        Input.Letters = Keys.LetterOn;
        // SDL reads these attributes when it creates the window and the context, so they must be
        // set before both.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);

        var flags = SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        if (isHidden) flags |= SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        if (place.IsFullScreen) flags |= SDL_WindowFlags.SDL_WINDOW_FULLSCREEN;
        var screens = FindUsableScreens();
        // The minimum size is fitted to the screens too, so the limits used below are the fitted
        // ones, not the bare constants.
        var (fitted, least) = (place.FitInto(screens), new WindowPlace(LeastWidth, LeastHeight).FitInto(screens));
        // Each side is raised on its own: a fitted 300 x 900 with a minimum of 400 x 600 opens as
        // 400 x 900.
        window = SDL_CreateWindow(Quellmark.Title, Math.Max(fitted.Width, least.Width), Math.Max(fitted.Height, least.Height), flags);
        if (window == null) throw Missing("No window could be opened");
        SDL_SetWindowMinimumSize(window, least.Width, least.Height);
        SetIcon();
        // Without a saved position, the system chooses one and the border stays at zero. Moving
        // comes before maximizing, so that the border is measured on a window of normal size.
        if (fitted is { X: { } x, Y: { } y }) MoveTo(x, y);
        if (fitted.IsMaximized) SDL_MaximizeWindow(window);
        context = SDL_GL_CreateContext(window);
        if (context == null) throw Missing("The graphics driver has no OpenGL 3.3");
        // This acts on the current context, which SDL_GL_CreateContext has just set. If the driver
        // refuses, the result is false, and LiveWindow limits the frame rate by its own clock to
        // the game's target rate.
        WaitsForScreen = SDL_GL_SetSwapInterval(1);
        Gl = GL.GetApi(name => SDL_GL_GetProcAddress(name));
        Place = fitted;
    }

    public GL Gl { get; }

    /// <summary>The window's normal size and position. They stay the same while the window is maximized or fills the screen.</summary>
    public WindowPlace Place { get; private set; }

    /// <summary>
    /// Only records the wish to close. The window stays open until LiveWindow has passed the wish
    /// on and the game has ended.
    /// </summary>
    public bool HasClosed { get; private set; }

    /// <summary>Whether <see cref="ShowPicture"/> waits for the screen's next refresh (vertical synchronisation).</summary>
    public bool WaitsForScreen { get; }

    /// <summary>
    /// One of these flags is enough. LiveWindow then stops drawing, mutes the sound and runs fewer
    /// frames.
    /// </summary>
    public bool IsOutOfSight => Has(SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_OCCLUDED);

    /// <summary>
    /// Can be larger than the window's size in system units: 800 x 600 at a pixel density of 2
    /// gives 1600 x 1200.
    /// </summary>
    public (int Width, int Height) Pixels
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(window, &width, &height);
            return (width, height);
        }
    }

    /// <summary>How many pictures the screen shows in a second, or 0 if the system does not tell.</summary>
    public float ScreenRate
    {
        get
        {
            var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
            return mode == null ? 0 : mode->refresh_rate;
        }
    }

    public static string IconFile => Path.Combine(AppContext.BaseDirectory, "icon.png");

    public string Title
    {
        set => SDL_SetWindowTitle(window, value);
    }

    public void AskForLook() => SDL_FlashWindow(window, SDL_FlashOperation.SDL_FLASH_BRIEFLY);

    public void Hide() => SDL_HideWindow(window);

    public void ShowPicture() => SDL_GL_SwapWindow(window);

    public void TakeEvents()
    {
        SDL_Event happened;
        while (SDL_PollEvent(&happened)) Take(happened);
        var (width, height) = Pixels;
        Screen.Resize(width, height);
        FollowClipboard();
        // SDL is told only when the wish changes, not in every frame.
        if (takesText == Input.WantsText) return;
        takesText = Input.WantsText;
        if (takesText) SDL_StartTextInput(window);
        else SDL_StopTextInput(window);
    }

    public void Dispose()
    {
        // The context goes before the window it was made for, and the video system goes last.
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    void SetIcon()
    {
        var picture = SDL_LoadPNG(IconFile);
        SDL_SetWindowIcon(window, picture);
        // SDL keeps its own copy of the icon, so the surface can go at once.
        SDL_DestroySurface(picture);
    }

    void Take(in SDL_Event happened)
    {
        switch (happened.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                HasClosed = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                Application.SetFocus(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                // The release of a held key would go to the other program, and the key would stay
                // down in the game.
                Input.ReleaseAll();
                Application.SetFocus(false);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN or SDL_EventType.SDL_EVENT_WINDOW_LEAVE_FULLSCREEN:
                Place = Place with { IsFullScreen = happened.Type == SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN };
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED or SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
                // The flag is asked for because a restored window is not always a normal one: a
                // maximized window that was minimized comes back maximized.
                Place = Place with { IsMaximized = Has(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) };
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESIZED or SDL_EventType.SDL_EVENT_WINDOW_MOVED:
                RememberPlace();
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP:
                TakeKey(happened.key);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                Input.PostText(happened.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                PostMouse(PointerPhase.Move, happened.motion.x, happened.motion.y);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP
                when happened.button.Button == SDLButton.SDL_BUTTON_LEFT:
                PostMouse(happened.button.down ? PointerPhase.Down : PointerPhase.Up, happened.button.x, happened.button.y);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                PostMouse(PointerPhase.Wheel, happened.wheel.mouse_x, happened.wheel.mouse_y, new(happened.wheel.x, happened.wheel.y));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                PostFinger(PointerPhase.Down, happened.tfinger);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                PostFinger(PointerPhase.Move, happened.tfinger);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
                PostFinger(PointerPhase.Up, happened.tfinger);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                PostFinger(PointerPhase.Cancel, happened.tfinger);
                break;
        }
    }

    void TakeKey(in SDL_KeyboardEvent key)
    {
        var isAlt = (key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0;
        // && binds more tightly than ||, so F11 works alone, while Enter needs one of the Alt
        // keys.
        var asksForFullScreen = key.scancode == SDL_Scancode.SDL_SCANCODE_F11 || key.scancode == SDL_Scancode.SDL_SCANCODE_RETURN && isAlt;
        if (asksForFullScreen)
        {
            // Holding the keys down switches only once. Neither press nor release reaches the game
            // while the shortcut applies. Place.IsFullScreen changes later, when the system's
            // event arrives.
            if (key.down && !key.repeat) SDL_SetWindowFullscreen(window, !Place.IsFullScreen);
        }
        else if (Keys.Of(key) is var known and not Key.None) Input.Post(new KeyEvent(known, key.down, key.repeat));
    }

    /// <summary>
    /// SDL reports the mouse in window units, but Screen.FromPixel takes pixels: at a density of 2,
    /// x = 100 becomes pixel 200.
    /// </summary>
    void PostMouse(PointerPhase phase, float x, float y, Vector2 wheel = default) =>
        Input.Post(new PointerEvent(phase, PointerEvent.Mouse, Screen.FromPixel(new Vector2(x, y) * SDL_GetWindowPixelDensity(window)), wheel));

    void PostFinger(PointerPhase phase, in SDL_TouchFingerEvent finger)
    {
        // The mouse has the number 0, so fingers start at 1. The system's own numbers may be too large for an int.
        var pointer = 1 + (int)((ulong)finger.fingerID % (int.MaxValue - 1));
        // SDL reports fingers as fractions of the window, so 0.5 on a width of 1600 pixels becomes
        // pixel 800.
        Input.Post(new PointerEvent(phase, pointer, Screen.FromPixel(new Vector2(finger.x, finger.y) * Screen.Pixels)));
    }

    void FollowClipboard()
    {
        // A text copied in the game goes first and overwrites the system's. The system's text is
        // read only while the player is typing, and both copies are set together, so that it is
        // not sent back in the next frame.
        if (Input.Clipboard != clipboard) SDL_SetClipboardText(clipboard = Input.Clipboard);
        else if (takesText && SDL_HasClipboardText()) Input.Clipboard = clipboard = SDL_GetClipboardText() ?? "";
    }

    /// <summary>
    /// Moves the window and measures how far the reported position is off. Asked for x = 100 and
    /// told 108, it keeps a border of 8, which RememberPlace subtracts again. Otherwise the window
    /// would wander by 8 with each start.
    /// </summary>
    void MoveTo(int x, int y)
    {
        SDL_SetWindowPosition(window, x, y);
        // The system may move the window later, so wait for it, or the position read next could be
        // the old one.
        SDL_SyncWindow(window);
        int gotX, gotY;
        SDL_GetWindowPosition(window, &gotX, &gotY);
        // Some systems report a position that is off by the width of the border. A window in full screen has none.
        if (!Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN)) border = (gotX - x, gotY - y);
    }

    bool Has(SDL_WindowFlags any) => (SDL_GetWindowFlags(window) & any) != 0;

    void RememberPlace()
    {
        // Leaves the last normal size and position untouched, so that the window can return to
        // them. Place and the system's flags are both checked, since either may change before the
        // other.
        if (Place.IsFullScreen
            || Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED | SDL_WindowFlags.SDL_WINDOW_MINIMIZED)) return;
        int x, y, width, height;
        SDL_GetWindowPosition(window, &x, &y);
        SDL_GetWindowSize(window, &width, &height);
        // A window as large as the screen counts as full screen, because some systems set the full-screen flag late.
        SDL_Rect screen;
        if (SDL_GetDisplayBounds(SDL_GetDisplayForWindow(window), &screen) && (width, height) == (screen.w, screen.h)) return;
        Place = new(width, height, x - border.X, y - border.Y);
    }

    /// <summary>Returns the language of the player's computer. No window is needed for this.</summary>
    public static string FindLanguage()
    {
        using var locales = SDL_GetPreferredLocales();
        // The first entry is the one the player prefers most. With a country the result looks like
        // "de-AT", without one like "de".
        if (locales is not { Count: > 0 }) return "en";
        var country = Marshal.PtrToStringUTF8((nint)locales[0].country);
        return Marshal.PtrToStringUTF8((nint)locales[0].language) + (country == null ? "" : $"-{country}");
    }

    static List<SDL_Rect> FindUsableScreens()
    {
        using var displays = SDL_GetDisplays();
        var found = new List<SDL_Rect>();
        // If SDL returns no list, the comparison with null is false, and the result is empty. A
        // screen whose bounds cannot be read is left out.
        for (var i = 0; i < displays?.Count; i++)
        {
            SDL_Rect usable;
            if (SDL_GetDisplayUsableBounds(displays[i], &usable)) found.Add(usable);
        }
        return found;
    }

    static WindowException Missing(string what)
    {
        // The error is read before SDL shuts down, which could replace it. The shutdown happens
        // here because a constructor that throws leaves no object to dispose.
        var message = $"{what} ({SDL_GetError()})";
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        return new(message);
    }
}

/// <summary>No window can be opened on this machine. The message says why.</summary>
public sealed class WindowException(string message) : Exception(message);
