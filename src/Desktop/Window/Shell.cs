using System.Diagnostics;
using Game;
using Newtonsoft.Json;
using SDL;

namespace Desktop;

/// <summary>Plays the game in a window, from the first picture to the last.</summary>
static class Shell
{
    const string PlaceFile = "window.json";

    /// <summary>A frame that took longer, as when the window is dragged, counts as this long.</summary>
    const float LongestFrame = 0.1f;

    /// <summary>Pictures a second.</summary>
    const int FastestScreen = 240;

    /// <param name="title">of the window</param>
    /// <param name="settings">of the game</param>
    /// <param name="begin">loads the first scene</param>
    /// <returns>what the program answers to the system: 0 after a normal end</returns>
    public static int Run(string title, ProcessSettings settings, Action begin)
    {
        GameProcess game;
        try
        {
            game = new(settings);
        }
        catch (DataInUseException running)
        {
            Console.Error.WriteLine($"{title}: {running.Message}");
            return 1;
        }
        using (game) return PlayInWindow(title, settings, game, begin);
    }

    static int PlayInWindow(string title, ProcessSettings settings, GameProcess game, Action begin)
    {
#if DEBUG
        ContentLibrary.Game.Watch();
#endif
        GlyphAtlas.Prepare();
        var folder = Directory.CreateDirectory(settings.DataFolder ?? Path.Combine(Path.GetTempPath(), title)).FullName;
        var placeFile = Path.Combine(folder, PlaceFile);
        GameWindow window;
        try
        {
            window = new(title, ReadPlace(placeFile));
        }
        catch (WindowException missing)
        {
            Console.Error.WriteLine($"{title} cannot open its window: {missing.Message}");
            Console.Error.WriteLine("It needs a display and a graphics driver with OpenGL 3.3; on Debian or Ubuntu: apt-get install libgl1");
            return 1;
        }
        using (window)
        {
            CrashLog.Offer(title, folder);
            Play(game, window, folder, begin);
            WritePlace(placeFile, window.Place);
        }
        return 0;
    }

    static void Play(GameProcess game, GameWindow window, string folder, Action begin)
    {
        var renderer = new Renderer(window.Gl);
        var meter = new FrameMeter(renderer);
        using var sound = new SoundOut(Mixer.Current);
        CrashLog.KeepFor(game, folder);
        begin();
        window.SetIcon(renderer.Icons.Read(Icon.OfFace("VANGUARD"), out var size), size);
        var time = Stopwatch.StartNew();
        var last = time.Elapsed;
        while (!game.HasEnded && !window.HasClosed)
        {
            var now = time.Elapsed;
            window.TakeEvents();
            var seconds = (float)(now - last).TotalSeconds;
            game.Frame(MathF.Min(seconds, LongestFrame));
            meter.Count(seconds, time.Elapsed - now);
            last = now;
            var (width, height) = window.Pixels;
            renderer.Adapt(seconds);
            renderer.Draw(width, height);
            window.ShowPicture();
            Rest(window, time.Elapsed - now);
        }
    }

    /// <summary>Keeps the game from drawing more than anybody sees, also where showing a picture does not wait although it should.</summary>
    static void Rest(GameWindow window, TimeSpan worked)
    {
        var left = TimeSpan.FromSeconds(1.0 / (window.WaitsForScreen ? FastestScreen : Application.TargetFrameRate)) - worked;
        if (left > TimeSpan.FromMilliseconds(1)) SDL3.SDL_DelayNS((ulong)left.TotalNanoseconds);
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
            // The next window opens where the system likes.
        }
    }
}
