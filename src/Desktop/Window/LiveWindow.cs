using System.Diagnostics;
using Game;
using SDL;

namespace Desktop;

/// <summary>A window in which a game is played at real speed, one frame after the other.</summary>
public sealed class LiveWindow : IDisposable
{
    /// <summary>The most pictures a second on any screen.</summary>
    const int FastestScreen = 240;

    /// <summary>The most pictures a second while the window is out of sight.</summary>
    const int WhileUnseen = 20;

    /// <summary>
    /// Limits for the average time of a picture, in seconds. Above <see cref="LongestPicture"/> the machine is too slow for its screen.
    /// Below <see cref="AmplePicture"/> it is fast enough again. <see cref="MostCounted"/> limits the effect of a single slow picture.
    /// </summary>
    const float LongestPicture = 0.018f, AmplePicture = 0.015f, MostCounted = 0.025f;

    readonly GameProcess game;
    readonly GameWindow window;
    readonly Renderer renderer;
    readonly FrameMeter meter;
    readonly SoundOut sound = new(Mixer.Current);
    readonly Stopwatch time = Stopwatch.StartNew();
    readonly IEnumerator<bool> rest;
    readonly Action showLast;
    TimeSpan last, due;
    float usualPicture;
    bool isBehind;

    /// <summary>The game must run on this thread.</summary>
    /// <exception cref="WindowException">The message says in plain words what this machine lacks.</exception>
    public LiveWindow(string title, int width, int height, GameProcess game)
        : this(Open(title, new(width, height)), game) { }

    internal LiveWindow(GameWindow window, GameProcess game)
    {
        (this.window, this.game) = (window, game);
        renderer = new(window.Gl);
        meter = new(renderer);
        rest = PrepareRest().GetEnumerator();
        showLast = window.ShowPicture;
    }

    /// <summary>True until the game has ended. When the player closes the window, it is hidden while the game finishes its work.</summary>
    public bool IsOpen => !game.HasEnded;

    public int DrawCalls => renderer.DrawCalls;

    /// <summary>
    /// Takes the player's input, advances the game, and shows a picture. On a slow machine the picture may appear one frame later.
    /// </summary>
    public void Frame()
    {
        var now = time.Elapsed;
        window.TakeEvents();
        if (window.HasClosed) Application.Quit();
        if (Application.IsLeaving) window.Hide();
        var seconds = (float)(now - last).TotalSeconds;
        game.Frame(seconds);
        meter.Count(seconds, time.Elapsed - now);
        last = now;
        sound.LookForLostCard(now);
        if (window.IsOutOfSight)
        {
            Rest(WhileUnseen);
            return;
        }
        var (width, height) = window.Pixels;
        renderer.Fineness.Fastest = window.ScreenRate is > 0 and var rate ? rate : Application.TargetFrameRate;
        renderer.Fineness.Count(seconds);
        renderer.Draw(width, height, showLast: isBehind ? showLast : null);
        usualPicture += (MathF.Min(seconds, MostCounted) - usualPicture) / 10;
        isBehind = renderer.DrawsInSoftware && usualPicture > (isBehind ? AmplePicture : LongestPicture);
        if (!isBehind) window.ShowPicture();
        SimpleScreenshot.TakeIfAsked(this);
        rest.MoveNext();
        if (!isBehind) Rest(window.WaitsForScreen ? FastestScreen : Application.TargetFrameRate);
    }

    /// <summary>The present picture, as large as <see cref="Screen.Pixels"/>. Each pixel has four bytes. The lowest row comes first.</summary>
    public byte[] TakePicture()
    {
        var (width, height) = window.Pixels;
        renderer.Draw(width, height);
        return renderer.Read();
    }

    public void Dispose()
    {
        rest.Dispose();
        sound.Dispose();
        window.Dispose();
    }

    /// <summary>Prepares what the first picture does not need, one piece after each picture.</summary>
    IEnumerable<bool> PrepareRest()
    {
        Music.MakeSoundsInBackground();
        while (ShaderProgram.PrepareNext(window.Gl)) yield return true;
    }

    static GameWindow Open(string title, WindowPlace place)
    {
        GlyphAtlas.Prepare();
        return new(title, place);
    }

    /// <summary>Waits, so that there are at most this many pictures a second. If one rest was too long, the next rest is shorter.</summary>
    void Rest(int pictures)
    {
        var picture = TimeSpan.FromSeconds(1.0 / pictures);
        var (now, next) = (time.Elapsed, due + picture);
        due = next > now - picture ? next : now;
        if (due - now > TimeSpan.FromMilliseconds(1)) SDL3.SDL_DelayNS((ulong)(due - now).TotalNanoseconds);
    }
}
