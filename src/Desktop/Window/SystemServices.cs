using System.ComponentModel;
using System.Diagnostics;
using Game;
using static SDL.SDL3;

namespace Desktop;

/// <summary>Opens web pages and e-mails in the player's own programs.</summary>
sealed class SystemOpener : IOpener
{
    public bool Open(Uri address) => SDL_OpenURL(address.AbsoluteUri);
}

/// <summary>Shows a reminder in the window's title and as a notification. If the system shows no notifications, the window flashes.</summary>
sealed class SystemNotices(GameWindow window)
{
    /// <param name="due">null restores the window's title</param>
    public void Show(Reminder? due)
    {
        window.Title = due?.Title ?? Quellmark.Title;
        if (due is { } reminder && !TryNotify(reminder)) window.AskForLook();
    }

    bool TryNotify(Reminder reminder)
    {
        ProcessStartInfo? notice = OperatingSystem.IsLinux()
            ? new("notify-send", ["--app-name", Quellmark.Title, "--icon", GameWindow.IconFile, "--", reminder.Title, reminder.Text])
            : OperatingSystem.IsMacOS()
                ? new("osascript", ["-e", "on run said", "-e", "display notification (item 2 of said) with title (item 1 of said)", "-e", "end run",
                    reminder.Title, reminder.Text])
                : null;
        if (notice == null) return false;
        try
        {
            using var shown = Process.Start(notice);
            return shown != null;
        }
        catch (Win32Exception)
        {
            // The machine has no such command.
            return false;
        }
    }
}
