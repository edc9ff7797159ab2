using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>
/// Draws the 3D models in the interface. The models are first drawn into a separate picture, which is then laid over the window.
/// Without this picture, a half-transparent model would show its own hidden parts.
/// </summary>
sealed class CanvasModels
{
    readonly GL gl;
    readonly MeshRenderer meshes;
    readonly EffectRenderer effects;
    readonly ShaderProgram lay;
    readonly uint array;
    RenderTarget picture;

    public CanvasModels(GL gl, MeshRenderer meshes, EffectRenderer effects)
    {
        this.gl = gl;
        this.meshes = meshes;
        this.effects = effects;
        lay = new(gl, Finish.WholePicture, Lay);
        array = gl.GenVertexArray();
        picture = RenderTarget.ForScene(gl, 1, 1);
    }

    /// <summary>The models for the next <see cref="Draw"/>.</summary>
    public SceneDrawing Drawing { get; } = new();

    /// <param name="clip">lower left corner and size in the window's pixels; y points up</param>
    /// <param name="fineness">1 draws the models with as many pixels as the window has, 2 with twice as many in each direction</param>
    /// <param name="useTarget">makes OpenGL draw into the final picture</param>
    public void Draw(Camera camera, Vector4 clip, float alpha, int width, int height, float fineness, Action useTarget)
    {
        var cameraView = camera.View;
        var view = cameraView * camera.Projection * FromCanvasToWindow();
        var area = AreaOfModels(view, clip, width, height);
        if (area.Z <= 0 || area.W <= 0) return;

        var eye = camera.Object.Position;
        picture = picture.Sized((int)(width * fineness), (int)(height * fineness));
        picture.Use();
        gl.Enable(EnableCap.ScissorTest);
        Clip(area * fineness);
        gl.DepthMask(true);
        gl.ClearColor(0, 0, 0, 0);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.Enable(EnableCap.CullFace);
        meshes.Upload(Drawing, new(view), null);
        meshes.Begin();
        meshes.DrawSurfaces(new SceneLight { Air = IconAtlas.Light }, view, eye);
        meshes.DrawOutlines(view, eye, IconAtlas.Light.Outline);
        effects.Draw(Drawing, view, cameraView, eye);

        useTarget();
        Clip(area);
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        lay.Use();
        lay.Set("alpha", alpha);
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, picture.Texture);
        gl.BindVertexArray(array);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        gl.Disable(EnableCap.Blend);
        gl.Disable(EnableCap.ScissorTest);
    }

    void Clip(Vector4 area) => gl.Scissor((int)area.X, (int)area.Y, (uint)area.Z + 1, (uint)area.W + 1);

    Vector4 AreaOfModels(in Matrix4x4 view, Vector4 clip, int width, int height)
    {
        Vector2 lowest = new(float.MaxValue), highest = new(float.MinValue);
        var pixelsPerMetre = height * view.M22 / 2;
        foreach (var mesh in Drawing.Meshes)
            foreach (ref readonly var copy in mesh.Items)
                Add(copy.Place.Translation, mesh.Mesh.Radius * Frustum.Stretch(copy.Place), view);
        foreach (var layer in Drawing.Effects)
            foreach (ref readonly var mark in layer.Items)
            {
                Add(mark.Position, mark.Size, view);
                if (mark.Kind.IsLong()) Add(mark.End, mark.Size, view);
            }
        foreach (ref readonly var corner in Drawing.Ribbons.Items) Add(corner.Position, 0, view);
        lowest = Vector2.Max(lowest, new(MathF.Max(clip.X, 0), MathF.Max(clip.Y, 0)));
        highest = Vector2.Min(highest, new(MathF.Min(clip.X + clip.Z, width), MathF.Min(clip.Y + clip.W, height)));
        return new(lowest, highest.X - lowest.X, highest.Y - lowest.Y);

        void Add(Vector3 place, float radius, in Matrix4x4 view)
        {
            const float outline = 4;
            var seen = Vector3.Transform(place, view);
            var middle = new Vector2((seen.X + 1) * width, (seen.Y + 1) * height) / 2;
            var reach = new Vector2(radius * pixelsPerMetre + outline);
            lowest = Vector2.Min(lowest, middle - reach);
            highest = Vector2.Max(highest, middle + reach);
        }
    }

    /// <summary>Converts canvas coordinates to window coordinates, both from -1 to 1. The canvas may cover only a part of the window.</summary>
    static Matrix4x4 FromCanvasToWindow()
    {
        var (window, lowest) = (Screen.WindowSize, Screen.WindowLowest);
        var scale = Screen.Size / window;
        var shift = (Screen.Size - lowest * 2) / window - Vector2.One;
        return Matrix4x4.CreateScale(scale.X, scale.Y, 1) * Matrix4x4.CreateTranslation(shift.X, shift.Y, 0);
    }

    const string Lay = """
        uniform sampler2D picture;
        uniform float alpha;
        noperspective in vec2 at;
        out vec4 color;
        void main() { color = texture(picture, at) * alpha; }
        """;
}
