using System.Text;
using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Shows a message in the console and in a small window of the system, for times when the game's own window is not open.</summary>
static unsafe class Notice
{
    public static void Show(string title, string text)
    {
        Console.Error.WriteLine($"{title}: {text}");
        fixed (byte* titleText = Encoding.UTF8.GetBytes(title + "\0"), whole = Encoding.UTF8.GetBytes(text + "\0"))
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION, titleText, whole, null);
    }
}
