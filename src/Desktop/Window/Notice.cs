using System.Text;
using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Shows a message in a small window of the system, when the game's own window is not open, and in the console.</summary>
static unsafe class Notice
{
    public static void Show(string title, string text)
    {
        Console.Error.WriteLine($"{title}: {text}");
        fixed (byte* titleText = Encoding.UTF8.GetBytes(title + "\0"), whole = Encoding.UTF8.GetBytes(text + "\0"))
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION, titleText, whole, null);
    }
}
