/*
 * Draws the marks and ribbons collected in a SceneDrawing, with one shader program per EffectLayer
 * and one for ribbons. The constructor records the layout of both vertex buffers, so the OpenGL
 * context must be current by then. Draw sets the blending, sends each filled layer in the asked
 * range through DrawLayer, and adds the ribbons if the range ends with the lights. Both buffers
 * are filled anew for each draw call, so nothing is kept from one picture to the next.
 */
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Draws effects and ribbons over the surfaces of a scene.</summary>
sealed unsafe class EffectRenderer
{
    readonly GL gl;
    /// <summary>
    /// Indexed by the number of the EffectLayer, as is SceneDrawing.Effects. The enum must
    /// therefore count up from 0 without gaps.
    /// </summary>
    readonly ShaderProgram[] layers;
    readonly ShaderProgram ribbons;
    readonly uint markArray, markBuffer, ribbonArray, ribbonBuffer;

    public EffectRenderer(GL gl)
    {
        this.gl = gl;
        layers = [.. Enum.GetValues<EffectLayer>().Select(layer => new ShaderProgram(gl, EffectShaders.Vertex, EffectShaders.Fragment(layer)))];
        ribbons = new(gl, EffectShaders.RibbonVertex, EffectShaders.RibbonFragment);

        (markArray, markBuffer) = (gl.GenVertexArray(), gl.GenBuffer());
        gl.BindVertexArray(markArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, markBuffer);
        // The byte isn't normalized, so kind 5 reaches the shader as 5.0, which it rounds back to
        // an int.
        Input(0, 1, nameof(EffectMark.Kind), VertexAttribPointerType.UnsignedByte);
        Input(1, 3, nameof(EffectMark.Position));
        Input(2, 3, nameof(EffectMark.End));
        // Reads two numbers from Size on: the size and the turn in degrees. Likewise, the three
        // from Cover on are cover, value and seed, so their order in memory matters.
        Input(3, 2, nameof(EffectMark.Size));
        Input(4, 4, nameof(EffectMark.Color));
        Input(5, 3, nameof(EffectMark.Cover));
        // Moves on one mark per instance, so the four corners of a rectangle share the same data.
        for (uint input = 0; input < 6; input++) gl.VertexAttribDivisor(input, 1);

        (ribbonArray, ribbonBuffer) = (gl.GenVertexArray(), gl.GenBuffer());
        gl.BindVertexArray(ribbonArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, ribbonBuffer);
        var size = (uint)sizeof(RibbonCorner);
        // The offsets are fixed: three floats of position fill bytes 0 to 11, the side 12 to 15,
        // the colour 16 to 31. RibbonCorner must keep this order.
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, size, (void*)0);
        gl.VertexAttribPointer(1, 1, VertexAttribPointerType.Float, false, size, (void*)12);
        gl.VertexAttribPointer(2, 4, VertexAttribPointerType.Float, false, size, (void*)16);
        for (uint input = 0; input < 3; input++) gl.EnableVertexAttribArray(input);
    }

    /// <summary>
    /// Draws the layers from <paramref name="first"/> to <paramref name="last"/>. Ribbons are drawn after the layer <see cref="EffectLayer.Lights"/>.
    /// </summary>
    public void Draw(SceneDrawing drawing, in Matrix4x4 view, in Matrix4x4 cameraView, Vector3 eye,
        EffectLayer first = EffectLayer.Floor, EffectLayer last = EffectLayer.Lights)
    {
        gl.Enable(EnableCap.Blend);
        // The shaders' colours are already multiplied by their cover. An alpha of 0 thus only adds
        // light, and an alpha of 1 replaces what is behind.
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        // Effects are see-through, so they must not write depth, or they would hide later effects
        // behind them.
        gl.DepthMask(false);
        gl.Disable(EnableCap.CullFace);
        for (var layer = (int)first; layer <= (int)last; layer++)
            if (drawing.Effects[layer].Count > 0) DrawLayer(layers[layer], drawing.Effects[layer].Items, view, cameraView, eye);
        if (last == EffectLayer.Lights && drawing.Ribbons.Count > 0)
        {
            ribbons.Use();
            ribbons.Set("view", view);
            gl.BindVertexArray(ribbonArray);
            gl.BindBuffer(BufferTargetARB.ArrayBuffer, ribbonBuffer);
            gl.BufferData(BufferTargetARB.ArrayBuffer, drawing.Ribbons.Items, BufferUsageARB.StreamDraw);
            // All ribbons form a single strip, so separate ribbons must be joined by triangles
            // without area.
            gl.DrawArrays(PrimitiveType.TriangleStrip, 0, (uint)drawing.Ribbons.Count);
        }
        gl.Disable(EnableCap.Blend);
        // With depth writes off, clearing the depth buffer would do nothing either. Culling stays
        // off for the caller.
        gl.DepthMask(true);
    }

    /// <summary>
    /// view takes world positions straight to the screen, so it must include the projection.
    /// cameraView is the camera's matrix alone: its first two columns are the camera's right and up
    /// in the world, which turn marks to face the viewer.
    /// </summary>
    void DrawLayer(ShaderProgram program, ReadOnlySpan<EffectMark> marks, in Matrix4x4 view, in Matrix4x4 cameraView, Vector3 eye)
    {
        program.Use();
        program.Set("view", view);
        program.Set("eye", eye);
        program.Set("right", new Vector3(cameraView.M11, cameraView.M21, cameraView.M31));
        program.Set("up", new Vector3(cameraView.M12, cameraView.M22, cameraView.M32));
        gl.BindVertexArray(markArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, markBuffer);
        gl.BufferData(BufferTargetARB.ArrayBuffer, marks, BufferUsageARB.StreamDraw);
        gl.DrawArraysInstanced(PrimitiveType.TriangleStrip, 0, 4, (uint)marks.Length);
    }

    /// <summary>
    /// Acts on the vertex array and buffer bound at the time, so both must be bound first.
    /// Marshal.OffsetOf gives the marshalled offset, while sizeof gives the size in memory;
    /// EffectMark may only have fields for which both layouts agree.
    /// </summary>
    void Input(uint input, int numbers, string field, VertexAttribPointerType type = VertexAttribPointerType.Float)
    {
        gl.VertexAttribPointer(input, numbers, type, false, (uint)sizeof(EffectMark), (void*)Marshal.OffsetOf<EffectMark>(field));
        gl.EnableVertexAttribArray(input);
    }
}
