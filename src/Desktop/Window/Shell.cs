using System.Runtime;
using Game;
using Newtonsoft.Json;

namespace Desktop;

/// <summary>Opens a window and plays the game in it.</summary>
static class Shell
{
    const string PlaceFile = "window.json", CompiledFile = "compiled";

    /// <returns>the program's exit code</returns>
    public static int Run(ProcessSettings settings, Action loadFirstScene)
    {
        GameProcess game;
        try
        {
            game = new(settings with { Language = GameWindow.FindLanguage() });
        }
        catch (Exception hindrance) when (hindrance is DataUnavailableException or ContentException)
        {
            Notice.Show(hindrance.Message);
            return 1;
        }
        using (game) return PlayInWindow(settings, game, loadFirstScene);
    }

    static int PlayInWindow(ProcessSettings settings, GameProcess game, Action loadFirstScene)
    {
        game.Log.Written += static entry =>
        {
            if (entry.Level == LogLevel.Error)
                Console.Error.WriteLine(entry.Error is ContentException fault ? fault.Message : $"{entry.Text} {entry.Error}");
        };
#if DEBUG
        game.Log.Written += static entry =>
        {
            if (entry.Level != LogLevel.Error) Console.WriteLine(entry.Text);
        };
        ContentLibrary.Game.Watch();
#endif
        GlyphAtlas.Prepare();
        var folder = Directory.CreateDirectory(settings.DataFolder ?? Path.Combine(Path.GetTempPath(), Quellmark.Title)).FullName;
        // The runtime lists here what it compiles, and the next start of the game compiles it in the background, before it is needed.
        ProfileOptimization.SetProfileRoot(folder);
        ProfileOptimization.StartProfile(CompiledFile);
        var placeFile = Path.Combine(folder, PlaceFile);
        GameWindow window;
        try
        {
            window = new(ReadPlace(placeFile));
        }
        catch (WindowException missing)
        {
            Notice.Show(LocalizedUIText.GetString("notice_no_window", missing.Message.TrimEnd('.')));
            return 1;
        }
        using var live = new LiveWindow(window, game);
        Opener.Provider = new SystemOpener();
        if (AndroidNotificationScheduler.Service is DeskNotifications reminders) reminders.Due += new SystemNotices(window).Show;
        CrashLog.Offer(game, folder);
        CrashLog.KeepFor(game, folder);
        loadFirstScene();
        while (live.IsOpen) live.Frame();
        WritePlace(placeFile, window.Place);
        return 0;
    }

    static WindowPlace ReadPlace(string file)
    {
        try
        {
            return File.Exists(file) ? JsonConvert.DeserializeObject<WindowPlace>(File.ReadAllText(file)) ?? WindowPlace.First : WindowPlace.First;
        }
        catch (Exception unreadable) when (unreadable is IOException or UnauthorizedAccessException or JsonException)
        {
            return WindowPlace.First;
        }
    }

    static void WritePlace(string file, WindowPlace place)
    {
        try
        {
            File.WriteAllText(file, JsonConvert.SerializeObject(place));
        }
        catch (Exception unwritable) when (unwritable is IOException or UnauthorizedAccessException)
        {
            // Only the window's place is lost.
        }
    }
}
