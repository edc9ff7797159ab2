using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Draws a whole picture of the running game: the scene, and the interface over it.</summary>
sealed unsafe class Renderer
{
    const float MostScenePixels = 3840 * 2160;

    const float LowestScale = 0.5f;

    const float CoarseShadowsBelow = 0.7f;

    const int TotalMemoryOfCard = 0x9048;

    readonly GL gl;
    readonly MeshRenderer meshes;
    readonly SceneRenderer scenes;
    readonly CanvasRenderer canvas;
    readonly SceneDrawing scene = new();
    readonly CanvasDrawing quads = new();
    readonly CanvasPainter painter;
    readonly Action useTarget;
    readonly WorkTimer gathering = new();
    RenderTarget? target;
    int width, height;

    public Renderer(GL gl)
    {
        this.gl = gl;
        var name = gl.GetStringS(StringName.Renderer) ?? "";
        DrawsInSoftware = name.Contains("llvmpipe") || name.Contains("softpipe") || name.Contains("SwiftShader");
        GraphicsDevice.Introduce(name, FindMemory());
        meshes = new(gl, DrawsInSoftware);
        var effects = new EffectRenderer(gl);
        scenes = new(gl, meshes, effects);
        canvas = new(gl, meshes, effects);
        painter = new(quads);
        useTarget = UseTarget;
    }

    /// <summary>True if the processor draws the pictures, for example because the machine has no graphics card.</summary>
    public bool DrawsInSoftware { get; }

    public Fineness Fineness { get; } = new();

    /// <summary>The quality of the pictures. If it is null, the renderer chooses one that fits the machine and the settings.</summary>
    public PictureQuality? Quality { get; set; }

    /// <summary>The background if there is no scene.</summary>
    public Color Ground { get; set; } = new(0.08f, 0.09f, 0.23f);

    /// <summary>How long it took to prepare the last picture, in milliseconds. The graphics driver's work is not counted.</summary>
    public double OwnTime => gathering.Milliseconds + meshes.Packing.Milliseconds + canvas.Packing.Milliseconds;

    public int DrawCalls => meshes.DrawCalls;
    public int Triangles => meshes.Triangles;

    /// <param name="target">null for the window</param>
    /// <param name="showLast">called while the new picture is being drawn, to show the previous one</param>
    public void Draw(int width, int height, RenderTarget? target = null, Action? showLast = null)
    {
        this.width = width;
        this.height = height;
        this.target = target;
        meshes.BeginPicture();
        gathering.Reset();
        var camera = Camera.OfScene;
        var quality = Quality ?? ChooseQuality();
        if (camera != null)
        {
            Gather(camera);
            scenes.Draw(scene, camera, Atmosphere.Current, quality, width, height, showLast);
        }
        else showLast?.Invoke();

        // Other threads may still be painting the scene, and scenes.Complete waits for them. So prepare the interface first.
        gathering.Start();
        painter.Paint();
        gathering.Stop();
        canvas.Upload(quads);

        if (camera != null) scenes.Complete(Atmosphere.Current, quality, width, useTarget);
        else
        {
            UseTarget();
            gl.ClearColor(Ground.R, Ground.G, Ground.B, Ground.A);
            gl.Clear(ClearBufferMask.ColorBufferBit);
        }
        canvas.Draw(quads, Camera.Interface, width, height, MathF.Max(1, quality.Scale), useTarget);
    }

    void Gather(Camera camera)
    {
        gathering.Start();
        scene.Begin(camera.Object.Position);
        var visuals = Visual.All;
        for (var i = 0; i < visuals.Count; i++)
            if (camera.Shows(visuals[i].Object.Layer)) visuals[i].Draw(scene);
        gathering.Stop();
    }

    /// <summary>The last picture: four bytes for each pixel, the lowest row first.</summary>
    public byte[] Read()
    {
        var pixels = new byte[width * height * 4];
        UseTarget();
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        fixed (byte* first = pixels) gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, first);
        return pixels;
    }

    PictureQuality ChooseQuality()
    {
        var wanted = GraphicsDevice.QualityLevel == 0 ? PictureQuality.Low : DrawsInSoftware ? PictureQuality.Software : PictureQuality.Normal;
        var most = MathF.Max(1, MathF.Sqrt(MostScenePixels / (width * height)));
        var scale = MathF.Min(wanted.Scale, most);
        Fineness.Least = MathF.Min(LowestScale / scale, 1);
        scale *= Fineness.Scale;
        return wanted with { Scale = scale, ShadowSize = scale < CoarseShadowsBelow ? Math.Min(wanted.ShadowSize, 512) : wanted.ShadowSize };
    }

    /// <summary>Returns the graphics card's memory in megabytes. If that is unknown, returns half of the computer's memory.</summary>
    int FindMemory() => gl.IsExtensionPresent("GL_NVX_gpu_memory_info") && gl.GetInteger((GetPName)TotalMemoryOfCard) is > 0 and var kilobytes
        ? kilobytes / 1024
        : (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 21);

    void UseTarget()
    {
        if (target != null)
        {
            target.Use();
            return;
        }
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.Viewport(0, 0, (uint)width, (uint)height);
    }
}
