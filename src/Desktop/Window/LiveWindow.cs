using System.Diagnostics;
using Game;
using SDL;

namespace Desktop;

/// <summary>
/// A window in which a game runs at real speed.
/// Usually, the window shows each picture immediately. On a slow computer without a graphics card, each picture appears one frame later.
/// This saves time, because the computer can paint the picture while the game computes the next frame.
/// </summary>
public sealed class LiveWindow : IDisposable
{
    const int MostPicturesASecond = 240;

    /// <summary>The limit while the window is out of sight, or while the player is at another program, whose window may cover the game.</summary>
    const int MostPicturesWhileAway = 20;

    /// <summary>Without a graphics card, pictures appear one frame late when the average frame takes longer than this many seconds.</summary>
    const float TooSlow = 0.018f;

    /// <summary>Pictures appear without delay again when the average frame takes less than this many seconds.</summary>
    const float FastAgain = 0.015f;

    const float LongestCountedFrame = 0.025f;

    readonly GameProcess game;
    readonly GameWindow window;
    readonly Renderer renderer;
    readonly FrameMeter meter;
    readonly SoundOut sound = new(Mixer.Current);
    readonly Stopwatch time = Stopwatch.StartNew();
    readonly IEnumerator<bool> preparation;
    readonly Action showLast;
    TimeSpan last, due;
    float usualSeconds;
    bool showsLate;

    /// <summary>Opens a window for the game, which must run on the calling thread.</summary>
    public LiveWindow(int width, int height, GameProcess game)
        : this(Open(new(width, height)), game) { }

    internal LiveWindow(GameWindow window, GameProcess game)
    {
        (this.window, this.game) = (window, game);
        renderer = new(window.Gl);
        meter = new(renderer);
        preparation = PrepareAfterFirstPicture().GetEnumerator();
        showLast = window.ShowPicture;
    }

    public bool IsOpen => !game.HasEnded;

    public int DrawCalls => renderer.DrawCalls;

    public void Frame()
    {
        var now = time.Elapsed;
        window.TakeEvents();
        if (window.HasClosed) Application.Quit();
        // The window disappears at once, while the game finishes its last work, such as an upload.
        if (Application.IsLeaving) window.Hide();
        var seconds = (float)(now - last).TotalSeconds;
        game.Frame(seconds);
        meter.Count(seconds, time.Elapsed - now);
        last = now;
        sound.LookForLostCard(now);
        sound.IsMuted = window.IsOutOfSight;
        if (!window.IsOutOfSight) Draw(seconds);
        if (window.IsOutOfSight || !Application.HasFocus) LimitTo(MostPicturesWhileAway);
        else if (!showsLate) LimitTo(window.WaitsForScreen ? MostPicturesASecond : Application.TargetFrameRate);
    }

    void Draw(float seconds)
    {
        var (width, height) = window.Pixels;
        renderer.Draw(width, height, showLast: showsLate ? showLast : null);
        if (Application.HasFocus) AdaptToSpeed(seconds);
        if (!showsLate) window.ShowPicture();
        SimpleScreenshot.TakeIfAsked(this);
        preparation.MoveNext();
    }

    /// <summary>Chooses the resolution of the next pictures, and whether they appear one frame late.</summary>
    void AdaptToSpeed(float seconds)
    {
        renderer.Fineness.Fastest = window.ScreenRate is > 0 and var rate ? rate : Application.TargetFrameRate;
        renderer.Fineness.Count(seconds);
        usualSeconds += (MathF.Min(seconds, LongestCountedFrame) - usualSeconds) / 10;
        showsLate = renderer.DrawsInSoftware && usualSeconds > (showsLate ? FastAgain : TooSlow);
    }

    /// <summary>Draws the game and returns its picture: four bytes for each pixel, the lowest row first.</summary>
    public byte[] TakePicture()
    {
        var (width, height) = window.Pixels;
        renderer.Draw(width, height);
        return renderer.Read();
    }

    public void Dispose()
    {
        preparation.Dispose();
        sound.Dispose();
        window.Dispose();
    }

    IEnumerable<bool> PrepareAfterFirstPicture()
    {
        Music.MakeSoundsInBackground();
        while (ShaderProgram.PrepareNext(window.Gl)) yield return true;
    }

    static GameWindow Open(WindowPlace place)
    {
        GlyphAtlas.Prepare();
        return new(place);
    }

    /// <summary>Waits until it is time for the next frame. If one wait was too long, the next one is shorter.</summary>
    void LimitTo(int picturesASecond)
    {
        var picture = TimeSpan.FromSeconds(1.0 / picturesASecond);
        var (now, next) = (time.Elapsed, due + picture);
        due = next > now - picture ? next : now;
        if (due - now > TimeSpan.FromMilliseconds(1)) SDL3.SDL_DelayNS((ulong)(due - now).TotalNanoseconds);
    }
}
