using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>
/// Draws all meshes in these passes: shadows, surfaces, dark outlines, the bright rims of elites, and last the transparent meshes.
/// Most small meshes are drawn together, to save draw calls.
/// </summary>
sealed unsafe class MeshRenderer
{
    readonly GL gl;
    readonly bool inSoftware;
    readonly MeshStore store;
    readonly uint array;
    readonly uint copies;
    readonly MergedMeshes merged;
    /// <summary>Two programs for each pass: the first for merged meshes, the second for all other meshes.</summary>
    readonly ShaderProgram[] surface, shadow, outline, rim, seenThrough;
    readonly RenderTarget noShadows;
    readonly List<Run> runs = [];
    Copy[] packed = new Copy[2048];
    Group[] groups = new Group[64];

    /// <summary>One copy of a mesh, in the form that the shaders read: three rows of its matrix, then its look.</summary>
    [StructLayout(LayoutKind.Sequential)]
    struct Copy
    {
        public Vector4 X, Y, Z;
        public uint Tint, Flash, Rim;
        public float Outline;
    }

    /// <summary>The copies of one mesh, sorted by <see cref="Group"/>, so that each pass draws one range of them.</summary>
    readonly record struct Run(Mesh Mesh, int First, int FirstRim, int FirstCaster, int RimEnd, int SeenEnd, int FirstSeenThrough, int End,
        bool HasOutline)
    {
        public bool IsMerged => HasOutline && MergedMeshes.Takes(Mesh, End - First);
    }

    enum Group
    {
        SeenWithoutShadow,
        RimmedWithoutShadow,
        Rimmed,
        Seen,
        /// <summary>The copy is out of view, but its shadow may be seen.</summary>
        Shadow,
        SeenThrough,
        Hidden,
    }

    /// <param name="inSoftware">whether the processor draws, because there is no graphics card</param>
    public MeshRenderer(GL gl, bool inSoftware)
    {
        (this.gl, this.inSoftware) = (gl, inSoftware);
        store = new(gl);
        array = gl.GenVertexArray();
        copies = gl.GenBuffer();
        merged = new(gl, copies, (int)Group.Hidden);
        surface = Programs(SceneLight.Declare(MeshShaders.SurfaceVertex), MeshShaders.SurfaceFragment(inSoftware));
        shadow = Programs(MeshShaders.ShadowVertex, MeshShaders.ShadowFragment);
        outline = Programs(MeshShaders.OutlineVertex, MeshShaders.OutlineFragment);
        rim = Programs(MeshShaders.RimVertex, MeshShaders.RimFragment);
        const string define = "#define SEEN_THROUGH\n";
        seenThrough = Programs(define + SceneLight.Declare(MeshShaders.SurfaceVertex), define + MeshShaders.SurfaceFragment(inSoftware));
        // Seen from outside, the corners of each triangle run clockwise.
        gl.FrontFace(FrontFaceDirection.CW);
        noShadows = RenderTarget.ForShadows(gl, 1);
        noShadows.Use();
        gl.Clear(ClearBufferMask.DepthBufferBit);
        gl.BindVertexArray(array);
        for (uint input = 4; input < 11; input++)
        {
            gl.EnableVertexAttribArray(input);
            gl.VertexAttribDivisor(input, 1);
        }
    }

    ShaderProgram[] Programs(string vertex, string fragment) =>
        [new(gl, MeshShaders.Inputs(isMerged: true) + vertex, fragment), new(gl, MeshShaders.Inputs(isMerged: false) + vertex, fragment)];

    public WorkTimer Packing { get; } = new();

    public int DrawCalls { get; private set; }
    public int Triangles { get; private set; }

    public void BeginPicture()
    {
        store.BeginFrame();
        Packing.Reset();
        DrawCalls = Triangles = 0;
    }

    /// <summary>Sends the graphics device all copies that may be seen or whose shadows may be seen. The later passes draw these copies.</summary>
    /// <param name="towardsSun">the direction to the sun; null draws no shadows</param>
    public void Upload(SceneDrawing drawing, in Frustum seen, Vector3? towardsSun)
    {
        foreach (var mesh in drawing.Meshes) store.Keep(mesh.Mesh);
        Packing.Start();
        runs.Clear();
        var count = 0;
        foreach (var mesh in drawing.Meshes)
        {
            if (packed.Length < count + mesh.Count) Array.Resize(ref packed, Math.Max(packed.Length * 2, count + mesh.Count));
            var run = Pack(mesh, count, seen, towardsSun);
            if (run.End > run.First) runs.Add(run);
            count = run.End;
        }
        // Small meshes come first. The parts of floors and walls behind them are then never painted.
        runs.Sort(static (one, other) => one.Mesh.Radius.CompareTo(other.Mesh.Radius));
        merged.Clear();
        foreach (var run in runs)
            if (run.IsMerged) Merge(run);
        runs.RemoveAll(static run => run.IsMerged);
        Packing.Stop();

        gl.BindBuffer(BufferTargetARB.ArrayBuffer, copies);
        // A new buffer for each picture, because the device may still be drawing from the last buffer.
        gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(packed.Length * sizeof(Copy)), null, BufferUsageARB.StreamDraw);
        gl.BufferSubData<Copy>(BufferTargetARB.ArrayBuffer, 0, packed.AsSpan(0, count));
        merged.Upload();
    }

    public void DrawShadows(in Matrix4x4 sunView)
    {
        foreach (var program in shadow)
        {
            if (!Use(program, shadow, Group.Rimmed, Group.SeenThrough)) continue;
            program.Set("view", sunView);
            if (DrawMerged(program, shadow, Group.Rimmed, Group.SeenThrough)) StartPainting();
            else
                foreach (var run in runs) Draw(run, run.FirstCaster, run.End);
        }
    }

    public void DrawSurfaces(in SceneLight light, in Matrix4x4 view, Vector3 eye)
    {
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, (light.Shadows ?? noShadows).Texture);
        foreach (var program in surface)
        {
            if (!Use(program, surface, Group.SeenWithoutShadow, Group.Seen)) continue;
            program.Set("view", view);
            program.Set("eye", eye);
            light.Give(program);
            if (!DrawMerged(program, surface, Group.SeenWithoutShadow, Group.Seen))
                foreach (var run in runs) Draw(run, run.First, run.SeenEnd);
            StartPainting();
        }
    }

    /// <summary>Draws the back faces, moved outwards a little. The part that sticks out is the outline.</summary>
    public void DrawOutlines(in Matrix4x4 view, Vector3 eye, float width)
    {
        gl.CullFace(TriangleFace.Front);
        foreach (var program in outline)
        {
            if (!Use(program, outline, Group.SeenWithoutShadow, Group.Seen)) continue;
            program.Set("view", view);
            program.Set("width", width);
            if (DrawMerged(program, outline, Group.SeenWithoutShadow, Group.Seen)) StartPainting();
            else
                foreach (var run in runs)
                    if (run.HasOutline) Draw(run, run.First, run.SeenEnd);
        }
        foreach (var program in rim)
        {
            if (!Use(program, rim, Group.RimmedWithoutShadow, Group.Rimmed)) continue;
            program.Set("view", view);
            program.Set("eye", eye);
            if (!DrawMerged(program, rim, Group.RimmedWithoutShadow, Group.Rimmed))
                foreach (var run in runs) Draw(run, run.FirstRim, run.RimEnd);
        }
        gl.CullFace(TriangleFace.Back);
    }

    /// <summary>Draws transparent meshes. They come last, so that even effects show through them. Only their nearest surface is drawn.</summary>
    public void DrawSeenThrough(in SceneLight light, in Matrix4x4 view, Vector3 eye)
    {
        if (merged.Count((int)Group.SeenThrough, (int)Group.Hidden) == 0 && !runs.Exists(static run => run.End > run.FirstSeenThrough)) return;
        Begin();
        gl.DepthMask(true);
        gl.Enable(EnableCap.DepthTest);
        gl.Enable(EnableCap.CullFace);
        gl.Disable(EnableCap.Blend);
        gl.ColorMask(false, false, false, false);
        foreach (var program in shadow)
        {
            if (!Use(program, shadow, Group.SeenThrough, Group.SeenThrough)) continue;
            program.Set("view", view);
            DrawAllSeenThrough(program, shadow);
        }
        gl.ColorMask(true, true, true, true);
        gl.Enable(EnableCap.Blend);
        gl.BlendFuncSeparate(BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha, BlendingFactor.Zero, BlendingFactor.One);
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, (light.Shadows ?? noShadows).Texture);
        foreach (var program in seenThrough)
        {
            if (!Use(program, seenThrough, Group.SeenThrough, Group.SeenThrough)) continue;
            program.Set("view", view);
            program.Set("eye", eye);
            light.Give(program);
            DrawAllSeenThrough(program, seenThrough);
        }
        gl.Disable(EnableCap.Blend);
    }

    void DrawAllSeenThrough(ShaderProgram program, ShaderProgram[] of)
    {
        if (DrawMerged(program, of, Group.SeenThrough, Group.SeenThrough)) return;
        foreach (var run in runs) Draw(run, run.FirstSeenThrough, run.End);
    }

    /// <summary>
    /// Without a graphics card, other threads paint the triangles that this thread prepares. Without this call they would start only at the end of
    /// the picture.
    /// </summary>
    public void StartPainting()
    {
        if (inSoftware) gl.Flush();
    }

    /// <summary>Returns false if the program has nothing to draw.</summary>
    bool Use(ShaderProgram program, ShaderProgram[] of, Group first, Group last)
    {
        if (program == of[0] ? merged.Count((int)first, (int)last + 1) == 0 : runs.Count == 0) return false;
        program.Use();
        return true;
    }

    /// <summary>Returns false if the program is not the one for merged meshes.</summary>
    bool DrawMerged(ShaderProgram program, ShaderProgram[] of, Group first, Group last)
    {
        if (program != of[0]) return false;
        merged.Draw(program, (int)first, (int)last + 1, pieces: inSoftware && (program == surface[0] || program == outline[0]) ? 2 : 1);
        DrawCalls++;
        Triangles += merged.Count((int)first, (int)last + 1) / 3;
        gl.BindVertexArray(array);
        return true;
    }

    void Merge(in Run run)
    {
        var vertices = store.VerticesOf(run.Mesh);
        for (var copy = run.First; copy < run.End; copy++)
        {
            var group = copy < run.FirstRim ? Group.SeenWithoutShadow : copy < run.FirstCaster ? Group.RimmedWithoutShadow
                : copy < run.RimEnd ? Group.Rimmed : copy < run.SeenEnd ? Group.Seen
                : copy < run.FirstSeenThrough ? Group.Shadow : Group.SeenThrough;
            merged.Add(vertices, run.Mesh.Indices, copy, (int)group);
        }
    }

    Run Pack(MeshCopies mesh, int first, in Frustum seen, Vector3? towardsSun)
    {
        var copies = mesh.Items;
        if (groups.Length < copies.Length) groups = new Group[copies.Length * 2];
        Span<int> next = stackalloc int[(int)Group.Hidden + 2];
        next.Clear();
        var hasOutline = false;
        for (var i = 0; i < copies.Length; i++)
        {
            next[(int)(groups[i] = GroupOf(copies[i], mesh.Mesh, seen, towardsSun)) + 1]++;
            hasOutline |= copies[i].Look.Outline > 0 && groups[i] < Group.Shadow;
        }
        next[0] = first;
        for (var group = 1; group < next.Length; group++) next[group] += next[group - 1];
        var run = new Run(mesh.Mesh, first, next[(int)Group.RimmedWithoutShadow], next[(int)Group.Rimmed], next[(int)Group.Seen],
            next[(int)Group.Shadow], next[(int)Group.SeenThrough], next[(int)Group.Hidden], hasOutline);
        for (var i = 0; i < copies.Length; i++)
            if (groups[i] != Group.Hidden) Write(copies[i], ref packed[next[(int)groups[i]]++]);
        return run;
    }

    static Group GroupOf(in MeshCopy copy, Mesh mesh, in Frustum seen, Vector3? towardsSun)
    {
        var casts = copy.Look.CastsShadow && towardsSun != null;
        if (!seen.Sees(mesh, copy.Place))
            return casts && seen.Sees(mesh, copy.Place, ShadowOf(mesh, copy.Place, towardsSun!.Value)) ? Group.Shadow : Group.Hidden;
        if (copy.Look.SeenThrough > 0) return Group.SeenThrough;
        return copy.Look.Rim.A > 0 ? casts ? Group.Rimmed : Group.RimmedWithoutShadow : casts ? Group.Seen : Group.SeenWithoutShadow;
    }

    /// <summary>The vector from the top of a mesh to the end of the mesh's shadow.</summary>
    static Vector3 ShadowOf(Mesh mesh, in Matrix4x4 place, Vector3 towardsSun)
    {
        var reach = Vector3.Max(Vector3.Abs(mesh.Lowest), Vector3.Abs(mesh.Highest));
        var height = place.M42 + MathF.Abs(place.M12) * reach.X + MathF.Abs(place.M22) * reach.Y + MathF.Abs(place.M32) * reach.Z;
        return towardsSun * (-MathF.Max(height, 0) / MathF.Max(towardsSun.Y, 0.1f));
    }

    static void Write(in MeshCopy copy, ref Copy to)
    {
        ref readonly var m = ref copy.Place;
        to.X = new(m.M11, m.M21, m.M31, m.M41);
        to.Y = new(m.M12, m.M22, m.M32, m.M42);
        to.Z = new(m.M13, m.M23, m.M33, m.M43);
        to.Tint = copy.Look.Tint.WithAlpha(copy.Look.Glow).Pack();
        to.Flash = copy.Look.Flash.Pack();
        to.Rim = (copy.Look.SeenThrough > 0 ? Color.White.WithAlpha(1 - copy.Look.SeenThrough) : copy.Look.Rim).Pack();
        to.Outline = copy.Look.Outline;
    }

    void Draw(in Run run, int from, int to)
    {
        if (to <= from) return;
        var slice = store.Find(run.Mesh);
        Describe(from);
        gl.DrawElementsInstancedBaseVertex(PrimitiveType.Triangles, slice.IndexCount, DrawElementsType.UnsignedInt,
            (void*)slice.IndexOffset, (uint)(to - from), slice.FirstVertex);
        DrawCalls++;
        Triangles += (int)slice.IndexCount / 3 * (to - from);
    }

    /// <summary>Makes the next draw call begin with this copy. In OpenGL 3.3 the call itself has no parameter for it.</summary>
    void Describe(int first)
    {
        var size = (uint)sizeof(Copy);
        var at = (byte*)((nint)first * sizeof(Copy));
        for (uint row = 0; row < 3; row++) gl.VertexAttribPointer(4 + row, 4, VertexAttribPointerType.Float, false, size, at + row * 16);
        for (uint paint = 0; paint < 3; paint++)
            gl.VertexAttribPointer(7 + paint, 4, VertexAttribPointerType.UnsignedByte, true, size, at + 48 + paint * 4);
        gl.VertexAttribPointer(10, 1, VertexAttribPointerType.Float, false, size, at + 60);
    }

    /// <summary>
    /// Binds the buffers of the meshes. Call this method after each upload, and after other renderers, which bind their
    /// own buffers.
    /// </summary>
    public void Begin()
    {
        gl.BindVertexArray(array);
        store.Describe();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, copies);
    }
}
