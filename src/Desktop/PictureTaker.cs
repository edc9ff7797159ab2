using SDL;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Draws the game into pictures instead of a window. Use it on the game's thread.</summary>
public sealed class PictureTaker : IDisposable
{
    readonly GameWindow window;
    readonly Renderer renderer;
    readonly Action waitForLast;
    RenderTarget target;
    nint last;

    public PictureTaker(int width = 1280, int height = 720)
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen");
        GlyphAtlas.Prepare();
        window = new(new(width, height), isHidden: true);
        renderer = new(window.Gl);
        target = RenderTarget.ForScene(window.Gl, width, height);
        waitForLast = WaitForLast;
        Screen.Resize(width, height);
    }

    /// <summary>Whether the pictures have the highest quality. If false, the game chooses a quality that fits the machine.</summary>
    public bool IsFine
    {
        set => renderer.Quality = value ? PictureQuality.Finest : null;
    }

    /// <summary>The background if there is no scene. It may be transparent.</summary>
    public Color Ground
    {
        set => renderer.Ground = value;
    }

    /// <summary>How long it took to prepare the last picture, in milliseconds. The graphics driver's work is not counted.</summary>
    public double OwnTime => renderer.OwnTime;
    public int DrawCalls => renderer.DrawCalls;
    public int Triangles => renderer.Triangles;

    /// <summary>Changes the size of the pictures. The next frame lays out the interface for the new size.</summary>
    public void Resize(int width, int height)
    {
        Screen.Resize(width, height);
        target = target.Sized(width, height);
    }

    public void Draw()
    {
        renderer.Draw(target.Width, target.Height, target);
        window.Gl.Finish();
    }

    /// <summary>Starts to draw a picture, and returns before it is finished.</summary>
    public void DrawWithoutWaiting()
    {
        renderer.Draw(target.Width, target.Height, target, waitForLast);
        last = window.Gl.FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None);
        window.Gl.Flush();
    }

    void WaitForLast()
    {
        if (last == 0) return;
        window.Gl.ClientWaitSync(last, SyncObjectMask.Bit, ulong.MaxValue);
        window.Gl.DeleteSync(last);
        last = 0;
    }

    /// <summary>Draws a picture and returns its pixels: four bytes for each, from the lowest row up.</summary>
    public byte[] Take()
    {
        Draw();
        return renderer.Read();
    }

    public void Save(string path)
    {
        Draw();
        Png.Save(path, target.Width, target.Height, renderer.Read());
    }

    public void Dispose() => window.Dispose();
}
