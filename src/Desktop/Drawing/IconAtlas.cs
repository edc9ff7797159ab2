using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>
/// Keeps pictures of icons, one in each layer of a texture. An icon is drawn when it is first needed.
/// If no layer is free, the new icon replaces the one that was seen longest ago.
/// </summary>
sealed unsafe class IconAtlas
{
    const int Size = 256;
    const int FirstLayers = 32;
    const int MostLayers = 256;
    const int Levels = 6;

    /// <summary>The light that falls on all models in the interface, including icons.</summary>
    public static readonly Atmosphere Light = new()
    {
        SunDirection = new(-0.5f, 0.75f, -0.8f), Sun = Color.Hex("#FFF0D8"), SunStrength = 0.8f, Sky = Color.Hex("#BFD0FF"),
        SkyStrength = 0.4f, Ground = Color.Hex("#9A70B0"), GroundStrength = 0.4f, FogReach = new(900, 1000),
    };

    /// <summary>The width of an icon's outline. The whole picture is 2 units wide.</summary>
    const float OutlineWidth = 0.03f;

    readonly GL gl;
    readonly MeshRenderer meshes;
    readonly SceneDrawing drawing = new();
    readonly RenderTarget large;
    readonly uint[] levels = new uint[Levels];
    readonly Dictionary<Icon, int> layers = [];
    Icon?[] shown = [];
    int[] lastSeen = [];
    int frame;

    public IconAtlas(GL gl, MeshRenderer meshes)
    {
        (this.gl, this.meshes) = (gl, meshes);
        large = RenderTarget.ForScene(gl, Size * 2, Size * 2);
        for (var level = 0; level < Levels; level++) levels[level] = gl.GenFramebuffer();
    }

    public uint Texture { get; private set; }

    /// <summary>Increases with each new texture. A new texture is empty, so call <see cref="Find"/> again for every icon.</summary>
    public int Changes { get; private set; }

    public void BeginFrame() => frame++;

    /// <summary>Returns the icon's layer. If the icon has none yet, this method draws it, which changes the settings of OpenGL.</summary>
    public int Find(Icon icon)
    {
        if (!layers.TryGetValue(icon, out var layer))
        {
            if (shown.Length == 0) MakeLayers(FirstLayers);
            layer = Array.IndexOf(lastSeen, lastSeen.Min());
            // If every layer holds an icon that this frame shows, make more layers.
            if (lastSeen[layer] == frame && shown.Length < MostLayers)
            {
                MakeLayers(shown.Length * 2);
                layer = 0;
            }
            if (shown[layer] is { } before) layers.Remove(before);
            shown[layer] = icon;
            layers[icon] = layer;
            Draw(icon, layer);
        }
        lastSeen[layer] = frame;
        return layer;
    }

    void MakeLayers(int count)
    {
        if (Texture != 0) gl.DeleteTexture(Texture);
        Texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2DArray, Texture);
        for (var level = 0; level < Levels; level++)
            gl.TexImage3D(TextureTarget.Texture2DArray, level, InternalFormat.Rgba8, (uint)(Size >> level), (uint)(Size >> level), (uint)count,
                0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureMaxLevel, Levels - 1);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureMinFilter, (int)GLEnum.LinearMipmapLinear);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureMagFilter, (int)GLEnum.Linear);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureWrapS, (int)GLEnum.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureWrapT, (int)GLEnum.ClampToEdge);
        layers.Clear();
        (shown, lastSeen) = (new Icon?[count], new int[count]);
        Changes++;
    }

    void Draw(Icon icon, int layer)
    {
        var eye = new Vector3(0, 0, -8);
        var view = Matrix4x4.CreateLookAtLeftHanded(eye, Vector3.Zero, Vector3.UnitY) * Matrix4x4.CreateOrthographicLeftHanded(2, 2, 1, 16);
        var placing = TurnAndFit(icon);
        drawing.Begin(eye);
        foreach (var part in icon.Parts)
            drawing.Add(part.Mesh, part.Place * placing, new() { Tint = part.Tint, Outline = 1, CastsShadow = false });
        meshes.Upload(drawing, new(view), null);

        large.Use();
        // Transparent, but in the outline's colour: another colour would tint the outline's soft edge.
        gl.ClearColor(0.07f, 0.05f, 0.13f, 0);
        gl.DepthMask(true);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        gl.Disable(EnableCap.Blend);
        gl.Enable(EnableCap.DepthTest);
        gl.Enable(EnableCap.CullFace);
        meshes.Begin();
        meshes.DrawSurfaces(new SceneLight { Air = Light }, view, eye);
        meshes.DrawOutlines(view, eye, OutlineWidth);

        large.UseForReading();
        for (var level = 0; level < Levels; level++)
        {
            gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, levels[level]);
            gl.FramebufferTextureLayer(FramebufferTarget.DrawFramebuffer, FramebufferAttachment.ColorAttachment0, Texture, level, layer);
            int from = Size * 2 >> level, to = Size >> level;
            gl.BlitFramebuffer(0, 0, from, from, 0, 0, to, to, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Linear);
            gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, levels[level]);
        }
    }

    static Matrix4x4 TurnAndFit(Icon icon)
    {
        var turn = Matrix4x4.CreateFromQuaternion(icon.Turned);
        Vector3 lowest = new(float.MaxValue), highest = new(float.MinValue);
        foreach (var part in icon.Parts)
        {
            var place = part.Place * turn;
            foreach (var position in part.Mesh.Positions)
            {
                var point = Vector3.Transform(position, place);
                lowest = Vector3.Min(lowest, point);
                highest = Vector3.Max(highest, point);
            }
        }
        var size = highest - lowest;
        return turn * Matrix4x4.CreateTranslation(-(lowest + highest) / 2)
            * Matrix4x4.CreateScale(2 * icon.Fill / MathF.Max(MathF.Max(size.X, size.Y), 1e-4f));
    }
}
