using System.Text;
using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Tells something in a small window of the system's, for when the game's own does not stand; and in the console, for players who started it there.</summary>
static unsafe class Notice
{
    public static void Show(string title, string text)
    {
        Console.Error.WriteLine($"{title}: {text}");
        fixed (byte* titleText = Encoding.UTF8.GetBytes(title + "\0"), whole = Encoding.UTF8.GetBytes(text + "\0"))
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION, titleText, whole, null);
    }
}
