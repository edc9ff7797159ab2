using SDL;
using static SDL.SDL3;
using static SDL.SDL_Scancode;

namespace Desktop;

public static class Keys
{
    /// <summary>Returns the pressed or released key. An arrow of the numeric keypad is released even if Num Lock was pressed meanwhile.</summary>
    public static Key Of(in SDL_KeyboardEvent key) => key.down && WritesDigit(key) ? Key.None : Of(key.scancode);

    /// <summary>With Num Lock on, the arrows of the numeric keypad write digits. A Mac has no Num Lock, and its keypad always writes digits.</summary>
    static bool WritesDigit(in SDL_KeyboardEvent key) => key.scancode is >= SDL_SCANCODE_KP_1 and <= SDL_SCANCODE_KP_9
        && ((key.mod & SDL_Keymod.SDL_KMOD_NUM) != 0 || OperatingSystem.IsMacOS());

    static Key Of(SDL_Scancode code) => code switch
    {
        >= SDL_SCANCODE_A and <= SDL_SCANCODE_Z => Key.A + (byte)(code - SDL_SCANCODE_A),
        >= SDL_SCANCODE_1 and <= SDL_SCANCODE_9 => Key.D1 + (byte)(code - SDL_SCANCODE_1),
        SDL_SCANCODE_0 => Key.D0,
        >= SDL_SCANCODE_F1 and <= SDL_SCANCODE_F12 => Key.F1 + (byte)(code - SDL_SCANCODE_F1),
        SDL_SCANCODE_LEFT or SDL_SCANCODE_KP_4 => Key.Left,
        SDL_SCANCODE_RIGHT or SDL_SCANCODE_KP_6 => Key.Right,
        SDL_SCANCODE_UP or SDL_SCANCODE_KP_8 => Key.Up,
        SDL_SCANCODE_DOWN or SDL_SCANCODE_KP_2 => Key.Down,
        SDL_SCANCODE_SPACE => Key.Space,
        SDL_SCANCODE_RETURN or SDL_SCANCODE_KP_ENTER => Key.Enter,
        SDL_SCANCODE_ESCAPE or SDL_SCANCODE_AC_BACK => Key.Escape,
        SDL_SCANCODE_TAB => Key.Tab,
        SDL_SCANCODE_BACKSPACE => Key.Backspace,
        SDL_SCANCODE_DELETE => Key.Delete,
        SDL_SCANCODE_HOME => Key.Home,
        SDL_SCANCODE_END => Key.End,
        SDL_SCANCODE_LSHIFT => Key.LeftShift,
        SDL_SCANCODE_RSHIFT => Key.RightShift,
        SDL_SCANCODE_LCTRL or SDL_SCANCODE_LGUI => Key.LeftControl,
        SDL_SCANCODE_RCTRL or SDL_SCANCODE_RGUI => Key.RightControl,
        SDL_SCANCODE_LALT => Key.LeftAlt,
        SDL_SCANCODE_RALT => Key.RightAlt,
        _ => Key.None,
    };

    /// <summary>The letter that a key writes in the player's keyboard layout. A French keyboard has Z where others have W.</summary>
    public static string LetterOn(Key key)
    {
        var letter = SDL_GetKeyFromScancode(SDL_SCANCODE_A + (key - Key.A), SDL_Keymod.SDL_KMOD_NONE, key_event: true);
        return SDL_GetKeyName(letter) is { Length: 1 } name ? name : $"{key}";
    }
}
