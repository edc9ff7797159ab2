using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>
/// Draws the scene. Without a graphics card, other threads paint while this thread prepares the next triangles. The order of the steps keeps all
/// threads busy.
/// </summary>
sealed class SceneRenderer
{
    /// <summary>In metres above the floor.</summary>
    const float HighestShadowCaster = 3;

    readonly GL gl;
    readonly MeshRenderer meshes;
    readonly EffectRenderer effects;
    readonly Finish finish;
    readonly ShaderProgram backdrop;
    readonly uint backdropArray;
    readonly Vector4[] lights = SceneLight.Room();
    readonly Vector4[] lightColors = SceneLight.Room();
    RenderTarget target, shadows;

    public SceneRenderer(GL gl, MeshRenderer meshes, EffectRenderer effects)
    {
        this.gl = gl;
        this.meshes = meshes;
        this.effects = effects;
        finish = new(gl);
        backdrop = new(gl, Finish.WholePicture, Backdrop);
        backdropArray = gl.GenVertexArray();
        (target, shadows) = (RenderTarget.ForScene(gl, 1, 1), RenderTarget.ForShadows(gl, 1));
    }

    public void Draw(SceneDrawing drawing, Camera camera, Atmosphere air, in PictureQuality quality, int width, int height, Action? showLastPicture)
    {
        target = target.Sized(Math.Max((int)(width * quality.Scale), 1), Math.Max((int)(height * quality.Scale), 1));
        shadows = shadows.Sized(quality.ShadowSize, quality.ShadowSize);
        var cameraView = camera.View;
        var view = cameraView * camera.Projection;
        var eye = camera.Object.Position;
        var sunView = SunView(camera, air, shadows.Width);
        // Clear the picture first: other threads can do this while this thread prepares the shadows.
        gl.DepthMask(true);
        target.Use();
        gl.ClearColor(air.BackdropMiddle.R, air.BackdropMiddle.G, air.BackdropMiddle.B, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        meshes.Upload(drawing, new(view), Vector3.Normalize(air.SunDirection));
        meshes.Begin();

        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.Disable(EnableCap.Blend);
        gl.Enable(EnableCap.CullFace);
        shadows.Use();
        gl.Clear(ClearBufferMask.DepthBufferBit);
        gl.Enable(EnableCap.PolygonOffsetFill);
        gl.PolygonOffset(1.5f, 2);
        meshes.DrawShadows(sunView);
        gl.Disable(EnableCap.PolygonOffsetFill);
        showLastPicture?.Invoke();

        target.Use();
        meshes.Begin();
        SceneLight.Choose(drawing.Lights.Items, camera.RayThrough(Screen.Size / 2).AtHeight(0) ?? eye, lights, lightColors);
        var light = new SceneLight { Air = air, Shadows = shadows, SunView = sunView, Lights = lights, LightColors = lightColors };
        meshes.DrawSurfaces(light, view, eye);
        DrawBackdrop(air);
        effects.Draw(drawing, view, cameraView, eye, last: EffectLayer.FloorMarks);
        if (quality.HasOutlines)
        {
            gl.Enable(EnableCap.CullFace);
            meshes.Begin();
            meshes.DrawOutlines(view, eye, air.Outline);
        }
        effects.Draw(drawing, view, cameraView, eye, first: EffectLayer.Air);
        meshes.DrawSeenThrough(light, view, eye);
        meshes.StartPainting();
    }

    /// <summary>Turns the drawn scene into the final picture. Call this late, because it waits for the other threads.</summary>
    public void Complete(Atmosphere air, in PictureQuality quality, int width, Action useTarget) =>
        finish.Draw(target, quality.HasBloom ? air : air with { Bloom = 0 }, width, useTarget);

    /// <summary>Paints the backdrop wherever there is no surface. The surfaces must be drawn first.</summary>
    void DrawBackdrop(Atmosphere air)
    {
        // If the backdrop has only one colour, clearing the picture has already painted it.
        if (air.BackdropLow == air.BackdropMiddle && air.BackdropHigh == air.BackdropMiddle) return;
        gl.DepthMask(false);
        gl.Disable(EnableCap.CullFace);
        backdrop.Use();
        backdrop.Set("low", air.BackdropLow);
        backdrop.Set("middle", air.BackdropMiddle);
        backdrop.Set("high", air.BackdropHigh);
        gl.BindVertexArray(backdropArray);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        gl.DepthMask(true);
    }

    /// <summary>
    /// Returns the view from the sun, for drawing the shadow map.
    /// The view moves only by whole pixels of the shadow map, so that shadows do not flicker.
    /// </summary>
    static Matrix4x4 SunView(Camera camera, Atmosphere air, int pixels)
    {
        var towardsSun = Vector3.Normalize(air.SunDirection);
        var turned = Matrix4x4.CreateLookAtLeftHanded(towardsSun, Vector3.Zero, MathF.Abs(towardsSun.Y) > 0.99f ? Vector3.UnitZ : Vector3.UnitY);
        Vector3 lowest = new(float.MaxValue), highest = new(float.MinValue);
        for (var corner = 0; corner < 8; corner++)
        {
            var ray = camera.RayThroughViewport(new(corner & 1, corner >> 1 & 1));
            var height = corner < 4 ? 0 : HighestShadowCaster;
            var distance = (height - ray.Origin.Y) / ray.Direction.Y;
            // A ray above the horizon ends in the fog.
            if (!(distance > 0 && distance < air.FogReach.Y)) distance = air.FogReach.Y;
            var point = Vector3.Transform(ray.Origin + ray.Direction * distance, turned);
            lowest = Vector3.Min(lowest, point);
            highest = Vector3.Max(highest, point);
        }
        // The size is in whole metres, so that it rarely changes. Each change makes the shadows flicker.
        var size = MathF.Ceiling(MathF.Max(highest.X - lowest.X, highest.Y - lowest.Y)) + 1;
        var pixel = size / pixels;
        var left = MathF.Floor(((lowest.X + highest.X) / 2 - size / 2) / pixel) * pixel;
        var foot = MathF.Floor(((lowest.Y + highest.Y) / 2 - size / 2) / pixel) * pixel;
        return turned * Matrix4x4.CreateOrthographicOffCenterLeftHanded(left, left + size, foot, foot + size, lowest.Z - 12, highest.Z + 6);
    }

    const string Backdrop = """
        uniform vec3 low, middle, high;
        noperspective in vec2 at;
        out vec4 color;
        void main() {
            color = vec4(at.y < .5 ? mix(low, middle, smoothstep(0., .5, at.y)) : mix(middle, high, smoothstep(.5, 1., at.y)), 1);
        }
        """;
}
