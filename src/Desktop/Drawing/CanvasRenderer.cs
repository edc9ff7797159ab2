using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Draws the interface, which consists of flat quads and 3D models.</summary>
sealed unsafe class CanvasRenderer
{
    readonly GL gl;
    readonly GlyphAtlas glyphs;
    readonly IconAtlas icons;
    readonly ShaderProgram[] programs;
    readonly uint array, buffer;
    readonly CanvasModels models;
    Packed[] packed = new Packed[1024];

    /// <summary>
    /// A quad as the shaders read it: in pixels from the window's upper left corner.
    /// The comments below use the names of <see cref="Quad"/>'s fields, such as Corner.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    struct Packed
    {
        public Vector4 Axes;            // right and down, each of length 1
        public Vector4 MiddleAndHalf;
        public Vector4 Numbers;         // x: Corner, or a letter's pixels per texel; y: EdgeWidth; z: Soft; w: Count
        public Vector4 More;            // x: Share, or the start of a letter's gradient; y: Greyed; z: Flat; w: icon's layer, or the gradient's end
        public Vector4 OnSheet;
        public Vector4 Mask;            // middle, half size
        public float MaskCorner;
        public uint Top, Foot, Edge;
    }

    public CanvasRenderer(GL gl, MeshRenderer meshes, EffectRenderer effects)
    {
        this.gl = gl;
        models = new(gl, meshes, effects);
        glyphs = new(gl);
        icons = new(gl, meshes);
        programs = [.. Enum.GetValues<QuadShape>()
            .Select(shape => new ShaderProgram(gl, CanvasShaders.Vertex(shape), CanvasShaders.Fragment(shape)))];
        (array, buffer) = (gl.GenVertexArray(), gl.GenBuffer());
        gl.BindVertexArray(array);
        for (uint input = 0; input < 10; input++)
        {
            gl.EnableVertexAttribArray(input);
            gl.VertexAttribDivisor(input, 1);
        }
    }

    public WorkTimer Packing { get; } = new();

    /// <summary>
    /// Sends the quads to the graphics card. Call this before <see cref="Draw"/>. New icons are drawn here, which changes the settings of OpenGL.
    /// </summary>
    public void Upload(CanvasDrawing drawing)
    {
        icons.BeginFrame();
        Packing.Reset();
        Packing.Start();
        var quads = drawing.Quads;
        if (packed.Length < quads.Length) Array.Resize(ref packed, quads.Length * 2);
        // A new icon can enlarge the atlas, which moves all icons. Then all quads are packed again.
        for (var before = -1; before != icons.Changes;)
        {
            before = icons.Changes;
            for (var i = 0; i < quads.Length; i++) Pack(quads[i], drawing.Masks[quads[i].Mask], ref packed[i]);
        }

        Packing.Stop();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        gl.BufferData<Packed>(BufferTargetARB.ArrayBuffer, packed.AsSpan(0, quads.Length), BufferUsageARB.StreamDraw);
    }

    public void Draw(CanvasDrawing drawing, Camera? camera, int width, int height, float fineness, Action useTarget)
    {
        useTarget();
        var drawn = 0;
        for (var i = 0; i < drawing.Visuals.Count;)
        {
            var (_, before, mask, alpha) = drawing.Visuals[i];
            DrawQuads(drawing.Quads, drawn, drawn = before, width, height);
            models.Drawing.Begin(camera?.Object.Position ?? default);
            for (; i < drawing.Visuals.Count && drawing.Visuals[i] is var next && next.QuadsBefore == before && next.Mask == mask
                && next.Alpha == alpha; i++)
                next.Visual.Draw(models.Drawing);
            if (camera == null) continue;
            Vector2 lowest = ToPixel(drawing.Masks[mask].Lowest), highest = ToPixel(drawing.Masks[mask].Highest);
            models.Draw(camera, new(lowest.X, height - lowest.Y, highest.X - lowest.X, lowest.Y - highest.Y), alpha, width, height, fineness,
                useTarget);
        }
        DrawQuads(drawing.Quads, drawn, drawing.Quads.Length, width, height);
    }

    void DrawQuads(ReadOnlySpan<Quad> quads, int from, int to, int width, int height)
    {
        if (to == from) return;
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        gl.Enable(EnableCap.Blend);
        gl.BlendFuncSeparate(BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha, BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        gl.ActiveTexture(TextureUnit.Texture1);
        gl.BindTexture(TextureTarget.Texture2DArray, icons.Texture);
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, glyphs.Texture);
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        // Successive quads of the same shape are drawn in one call. The order must stay, because later quads cover earlier ones.
        for (var start = from; start < to;)
        {
            var shape = quads[start].Shape;
            var end = start + 1;
            while (end < to && quads[end].Shape == shape) end++;
            var program = programs[(int)shape];
            program.Use();
            program.Set("window", new Vector2(width, height));
            program.Set("letters", 0);
            program.Set("icons", 1);
            DescribeInputs(start);
            gl.DrawArraysInstanced(PrimitiveType.TriangleStrip, 0, 4, (uint)(end - start));
            start = end;
        }
        gl.Disable(EnableCap.Blend);
    }

    void DescribeInputs(int first)
    {
        var size = (uint)sizeof(Packed);
        var field = (byte*)((nint)first * sizeof(Packed));
        for (uint row = 0; row < 6; row++, field += sizeof(Vector4))
            gl.VertexAttribPointer(row, 4, VertexAttribPointerType.Float, false, size, field);
        gl.VertexAttribPointer(6, 1, VertexAttribPointerType.Float, false, size, field);
        field += sizeof(float);
        for (uint paint = 0; paint < 3; paint++, field += sizeof(uint))
            gl.VertexAttribPointer(7 + paint, 4, VertexAttribPointerType.UnsignedByte, true, size, field);
    }

    void Pack(in Quad quad, in CanvasMask mask, ref Packed to)
    {
        var pixels = 1 / Screen.UnitsPerPixel;
        Vector2 right = new(quad.Place.M11, quad.Place.M12), up = new(quad.Place.M21, quad.Place.M22);
        // If width and height are scaled differently, the corners, edge and softness use the smaller scale.
        float wide = right.Length(), high = up.Length(), scale = MathF.Min(wide, high) * pixels;
        if (!IsSeen(quad, mask, wide, high))
        {
            to = default;
            return;
        }
        var middle = quad.Place.Translation;
        var half = quad.Size / 2;
        to.Numbers = new(MathF.Min(quad.Corner, MathF.Min(half.X, half.Y)) * scale, quad.EdgeWidth * scale, quad.Soft * scale, quad.Count);
        to.More = new(quad.Share, quad.Greyed, quad.Flat, 0);
        if (quad.Shape is QuadShape.Arc or QuadShape.Stripes) to.Numbers.W *= scale;
        if (quad.Shape == QuadShape.Letter && quad.Typeface != null)
        {
            var texel = quad.Size.Y / GlyphField.Em;
            // The letter's picture has room for the widest outline. Usually most of this room is empty, and need not be drawn.
            var used = quad.Typeface.Heavier * GlyphField.Em + (to.Numbers.Z + 1) / (texel * scale);
            var glyph = glyphs.Find(quad.Typeface, quad.Letter).Trimmed(MathF.Max(GlyphField.Reach - used, 0));
            middle = Vector2.Transform(glyph.Middle * texel, quad.Place);
            half = glyph.Size * texel / 2;
            to.OnSheet = glyph.OnSheet;
            to.Numbers.X = texel * scale;
            // The gradient always spans the height of a capital, so that the letters of a word match.
            var capital = quad.Typeface.CapHeight * GlyphField.Em;
            var top = glyph.Middle.Y + glyph.Size.Y / 2;
            if (glyph.Size.Y > 0) (to.More.X, to.More.W) = ((top - capital) / glyph.Size.Y, top / glyph.Size.Y);
        }
        else if (quad.Shape == QuadShape.Icon && quad.Icon != null) to.More.W = icons.Find(quad.Icon);

        to.Axes = new(right.X / wide, -right.Y / wide, -up.X / high, up.Y / high);
        to.MiddleAndHalf = new(ToPixel(middle), half.X * wide * pixels, half.Y * high * pixels);
        Vector2 lowest = ToPixel(mask.Lowest), highest = ToPixel(mask.Highest);
        to.Mask = new((lowest + highest) / 2, (highest.X - lowest.X) / 2, (lowest.Y - highest.Y) / 2);
        to.MaskCorner = mask.Corner * pixels;
        to.Top = quad.Top.Pack();
        to.Foot = quad.Foot.Pack();
        to.Edge = quad.Edge.Pack();
    }

    static bool IsSeen(in Quad quad, in CanvasMask mask, float wide, float high)
    {
        if (wide == 0 || high == 0) return false;
        // A letter lies to the right of its place, and the widest ones are wider than their font size.
        var share = quad.Shape == QuadShape.Letter ? 1.25f : 0.75f;
        var reach = new Vector2(MathF.Max(quad.Size.X * wide, quad.Size.Y * high) * share + quad.Soft * wide);
        var middle = quad.Place.Translation;
        var (lowest, highest) = (Vector2.Max(mask.Lowest, Screen.WindowLowest), Vector2.Min(mask.Highest, Screen.WindowHighest));
        var (below, above) = (middle + reach - lowest, highest - middle + reach);
        return below is { X: > 0, Y: > 0 } && above is { X: > 0, Y: > 0 };
    }

    static Vector2 ToPixel(Vector2 canvas) =>
        new((canvas.X - Screen.WindowLowest.X) / Screen.UnitsPerPixel, (Screen.WindowHighest.Y - canvas.Y) / Screen.UnitsPerPixel);
}
