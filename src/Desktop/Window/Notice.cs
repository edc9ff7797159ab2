using Game;
using SDL;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Shows a message in the console and in a message box of the system. This works without the game's own window.</summary>
static unsafe class Notice
{
    public static void Show(string text)
    {
        Console.Error.WriteLine($"{Quellmark.Title}: {text}");
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION, Quellmark.Title, text, null);
    }
}
