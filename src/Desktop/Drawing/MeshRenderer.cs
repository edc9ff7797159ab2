using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>
/// Draws meshes in passes, such as shadows, surfaces and outlines. <see cref="Upload"/> sorts the copies of each mesh into groups, so that each
/// pass draws only the copies that need it. Small meshes are merged, to save draw calls.
/// </summary>
sealed unsafe class MeshRenderer
{
    readonly GL gl;
    readonly bool inSoftware;
    readonly MeshStore store;
    readonly uint array;
    readonly uint copies;
    readonly MergedMeshes merged;
    /// <summary>
    /// Each pass has two programs. The first draws the merged meshes, the second draws all others. Surfaces have a third, for distant meshes.
    /// </summary>
    readonly ShaderProgram[] surface, shadow, outline, rim, seenThrough;
    readonly RenderTarget noShadows;
    readonly List<CopyRange> ranges = [];
    Copy[] packed = new Copy[2048];
    Group[] groups = new Group[64];

    /// <summary>The place and the look of one copy of a mesh, as the shaders read them.</summary>
    [StructLayout(LayoutKind.Sequential)]
    struct Copy
    {
        public Vector4 RowX, RowY, RowZ;
        public uint Tint, Flash, Rim;
        public float Outline;
    }

    /// <summary>The copies of one mesh, sorted by <see cref="Group"/>.</summary>
    readonly record struct CopyRange(Mesh Mesh, int First, int FirstRim, int FirstCaster, int RimEnd, int SeenEnd, int FirstSeenThrough, int End,
        bool HasOutline)
    {
        public bool IsMerged => HasOutline && MergedMeshes.Takes(Mesh, End - First);
    }

    /// <summary>
    /// Each copy of a mesh belongs to one group, and each pass draws some of the groups.
    /// Keep the order: the groups of a pass must be next to each other.
    /// </summary>
    enum Group
    {
        SeenWithoutShadow,
        RimmedWithoutShadow,
        Rimmed,
        Seen,
        OnlyShadow,
        SeenThrough,
        Hidden,
    }

    /// <param name="inSoftware">true if the processor draws the picture, not a graphics card</param>
    public MeshRenderer(GL gl, bool inSoftware)
    {
        (this.gl, this.inSoftware) = (gl, inSoftware);
        store = new(gl);
        array = gl.GenVertexArray();
        copies = gl.GenBuffer();
        merged = new(gl, copies, (int)Group.Hidden);
        var (surfaceVertex, surfaceFragment) = (SceneLight.Declare(MeshShaders.SurfaceVertex), MeshShaders.SurfaceFragment(inSoftware ? 1 : 4));
        surface = [.. Programs(surfaceVertex, surfaceFragment),
            new(gl, MeshShaders.Inputs(isMerged: false) + surfaceVertex, MeshShaders.SurfaceFragment(shadowLooks: 0))];
        shadow = Programs(MeshShaders.ShadowVertex, MeshShaders.ShadowFragment);
        outline = Programs(MeshShaders.OutlineVertex, MeshShaders.OutlineFragment);
        rim = Programs(MeshShaders.RimVertex, MeshShaders.RimFragment);
        const string define = "#define SEEN_THROUGH\n";
        seenThrough = Programs(define + surfaceVertex, define + surfaceFragment);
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

    /// <param name="towardsSun">null if the picture has no shadows</param>
    public void Upload(SceneDrawing drawing, in Frustum seen, Vector3? towardsSun)
    {
        foreach (var mesh in drawing.Meshes) store.Keep(mesh.Mesh);
        Packing.Start();
        ranges.Clear();
        var count = 0;
        foreach (var mesh in drawing.Meshes)
        {
            if (packed.Length < count + mesh.Count) Array.Resize(ref packed, Math.Max(packed.Length * 2, count + mesh.Count));
            var range = Pack(mesh, count, seen, towardsSun);
            if (range.End > range.First) ranges.Add(range);
            count = range.End;
        }
        // The largest mesh comes first: it is a floor with many pixels and few triangles. See DrawSurfaces.
        ranges.Sort(static (one, other) => other.Mesh.Radius.CompareTo(one.Mesh.Radius));
        merged.Clear();
        foreach (var range in ranges)
            if (range.IsMerged) Merge(range);
        ranges.RemoveAll(static range => range.IsMerged);
        Packing.Stop();

        gl.BindBuffer(BufferTargetARB.ArrayBuffer, copies);
        gl.BufferData<Copy>(BufferTargetARB.ArrayBuffer, packed, BufferUsageARB.StreamDraw);
        merged.Upload();
    }

    public void DrawShadows(in Matrix4x4 sunView)
    {
        foreach (var program in shadow)
        {
            if (!UseIfNeeded(program, shadow, Group.Rimmed, Group.SeenThrough)) continue;
            program.Set("view", sunView);
            if (TryDrawMerged(program, shadow, Group.Rimmed, Group.SeenThrough)) StartPainting();
            else
                foreach (var range in ranges) Draw(range, range.FirstCaster, range.End);
        }
    }

    public void DrawSurfaces(in SceneLight light, in Matrix4x4 view, Vector3 eye)
    {
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, (light.Shadows ?? noShadows).Texture);
        // The merged meshes come last: other threads paint the floor while this thread prepares their many triangles.
        for (var pass = surface.Length - 1; pass >= 0; pass--)
        {
            var program = surface[pass];
            if (!UseIfNeeded(program, surface, Group.SeenWithoutShadow, Group.Seen)) continue;
            program.Set("view", view);
            program.Set("eye", eye);
            light.Give(program);
            if (!TryDrawMerged(program, surface, Group.SeenWithoutShadow, Group.Seen))
                foreach (var range in ranges)
                {
                    if (range.Mesh.IsDistant != (pass == 2)) continue;
                    Draw(range, range.First, range.SeenEnd);
                    if (range == ranges[0]) StartPainting();
                }
            StartPainting();
        }
    }

    /// <summary>Draws the dark outlines and the coloured rims of meshes. Both are the back faces of a slightly larger mesh.</summary>
    public void DrawOutlines(in Matrix4x4 view, Vector3 eye, float width)
    {
        gl.CullFace(TriangleFace.Front);
        foreach (var program in outline)
        {
            if (!UseIfNeeded(program, outline, Group.SeenWithoutShadow, Group.Seen)) continue;
            program.Set("view", view);
            program.Set("width", width);
            if (TryDrawMerged(program, outline, Group.SeenWithoutShadow, Group.Seen)) StartPainting();
            else
                foreach (var range in ranges)
                    if (range.HasOutline) Draw(range, range.First, range.SeenEnd);
        }
        foreach (var program in rim)
        {
            if (!UseIfNeeded(program, rim, Group.RimmedWithoutShadow, Group.Rimmed)) continue;
            program.Set("view", view);
            program.Set("eye", eye);
            if (!TryDrawMerged(program, rim, Group.RimmedWithoutShadow, Group.Rimmed))
                foreach (var range in ranges) Draw(range, range.FirstRim, range.RimEnd);
        }
        gl.CullFace(TriangleFace.Back);
    }

    /// <summary>Draws the transparent meshes. Call this last, so that the effects behind them stay visible.</summary>
    public void DrawSeenThrough(in SceneLight light, in Matrix4x4 view, Vector3 eye)
    {
        if (merged.Count((int)Group.SeenThrough, (int)Group.Hidden) == 0 && !ranges.Exists(static mesh => mesh.End > mesh.FirstSeenThrough)) return;
        Begin();
        gl.DepthMask(true);
        gl.Enable(EnableCap.DepthTest);
        gl.Enable(EnableCap.CullFace);
        gl.Disable(EnableCap.Blend);
        // The first pass writes only the depth, so that the second pass paints only the nearest surface.
        gl.ColorMask(false, false, false, false);
        foreach (var program in shadow)
        {
            if (!UseIfNeeded(program, shadow, Group.SeenThrough, Group.SeenThrough)) continue;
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
            if (!UseIfNeeded(program, seenThrough, Group.SeenThrough, Group.SeenThrough)) continue;
            program.Set("view", view);
            program.Set("eye", eye);
            light.Give(program);
            DrawAllSeenThrough(program, seenThrough);
        }
        gl.Disable(EnableCap.Blend);
    }

    void DrawAllSeenThrough(ShaderProgram program, ShaderProgram[] pass)
    {
        if (TryDrawMerged(program, pass, Group.SeenThrough, Group.SeenThrough)) return;
        foreach (var range in ranges) Draw(range, range.FirstSeenThrough, range.End);
    }

    /// <summary>Without a graphics card, other threads do the painting. This method tells these threads to start at once.</summary>
    public void StartPainting()
    {
        if (inSoftware) gl.Flush();
    }

    bool UseIfNeeded(ShaderProgram program, ShaderProgram[] pass, Group first, Group last)
    {
        if (program == pass[0] ? merged.Count((int)first, (int)last + 1) == 0 : ranges.Count == 0) return false;
        program.Use();
        return true;
    }

    bool TryDrawMerged(ShaderProgram program, ShaderProgram[] pass, Group first, Group last)
    {
        if (program != pass[0]) return false;
        merged.Draw(program, (int)first, (int)last + 1, pieces: inSoftware ? 2 : 1);
        DrawCalls++;
        Triangles += merged.Count((int)first, (int)last + 1) / 3;
        gl.BindVertexArray(array);
        return true;
    }

    void Merge(in CopyRange range)
    {
        var vertices = store.VerticesOf(range.Mesh);
        for (var copy = range.First; copy < range.End; copy++)
        {
            var group = copy < range.FirstRim ? Group.SeenWithoutShadow : copy < range.FirstCaster ? Group.RimmedWithoutShadow
                : copy < range.RimEnd ? Group.Rimmed : copy < range.SeenEnd ? Group.Seen
                : copy < range.FirstSeenThrough ? Group.OnlyShadow : Group.SeenThrough;
            merged.Add(vertices, range.Mesh.Indices, copy, (int)group);
        }
    }

    CopyRange Pack(MeshCopies mesh, int first, in Frustum seen, Vector3? towardsSun)
    {
        var copies = mesh.Items;
        if (groups.Length < copies.Length) groups = new Group[copies.Length * 2];
        Span<int> next = stackalloc int[(int)Group.Hidden + 2];
        next.Clear();
        var hasOutline = false;
        for (var i = 0; i < copies.Length; i++)
        {
            next[(int)(groups[i] = GroupOf(copies[i], mesh.Mesh, seen, towardsSun)) + 1]++;
            hasOutline |= copies[i].Look.Outline > 0 && groups[i] < Group.OnlyShadow;
        }
        next[0] = first;
        for (var group = 1; group < next.Length; group++) next[group] += next[group - 1];
        var range = new CopyRange(mesh.Mesh, first, next[(int)Group.RimmedWithoutShadow], next[(int)Group.Rimmed], next[(int)Group.Seen],
            next[(int)Group.OnlyShadow], next[(int)Group.SeenThrough], next[(int)Group.Hidden], hasOutline);
        for (var i = 0; i < copies.Length; i++)
            if (groups[i] != Group.Hidden) Write(copies[i], ref packed[next[(int)groups[i]]++]);
        return range;
    }

    static Group GroupOf(in MeshCopy copy, Mesh mesh, in Frustum seen, Vector3? towardsSun)
    {
        var casts = copy.Look.CastsShadow && towardsSun != null;
        if (!seen.Sees(mesh, copy.Place))
            return casts && seen.Sees(mesh, copy.Place, ShadowOf(mesh, copy.Place, towardsSun!.Value)) ? Group.OnlyShadow : Group.Hidden;
        if (copy.Look.SeenThrough > 0) return Group.SeenThrough;
        return copy.Look.Rim.A > 0 ? casts ? Group.Rimmed : Group.RimmedWithoutShadow : casts ? Group.Seen : Group.SeenWithoutShadow;
    }

    /// <summary>Returns the vector from the top of the mesh to the end of its shadow on the floor.</summary>
    static Vector3 ShadowOf(Mesh mesh, in Matrix4x4 place, Vector3 towardsSun)
    {
        var reach = Vector3.Max(Vector3.Abs(mesh.Lowest), Vector3.Abs(mesh.Highest));
        var height = place.M42 + MathF.Abs(place.M12) * reach.X + MathF.Abs(place.M22) * reach.Y + MathF.Abs(place.M32) * reach.Z;
        return towardsSun * (-MathF.Max(height, 0) / MathF.Max(towardsSun.Y, 0.1f));
    }

    static void Write(in MeshCopy copy, ref Copy to)
    {
        ref readonly var m = ref copy.Place;
        to.RowX = new(m.M11, m.M21, m.M31, m.M41);
        to.RowY = new(m.M12, m.M22, m.M32, m.M42);
        to.RowZ = new(m.M13, m.M23, m.M33, m.M43);
        to.Tint = copy.Look.Tint.WithAlpha(copy.Look.Glow).Pack();
        to.Flash = copy.Look.Flash.Pack();
        to.Rim = (copy.Look.SeenThrough > 0 ? Color.White.WithAlpha(1 - copy.Look.SeenThrough) : copy.Look.Rim).Pack();
        to.Outline = copy.Look.Outline;
    }

    void Draw(in CopyRange range, int from, int to)
    {
        if (to <= from) return;
        var slice = store.Find(range.Mesh);
        BeginAtCopy(from);
        gl.DrawElementsInstancedBaseVertex(PrimitiveType.Triangles, slice.IndexCount, DrawElementsType.UnsignedInt,
            (void*)slice.IndexOffset, (uint)(to - from), slice.FirstVertex);
        DrawCalls++;
        Triangles += (int)slice.IndexCount / 3 * (to - from);
    }

    /// <summary>Chooses the first copy for the next draw call. In OpenGL 3.3, the draw call itself has no parameter for this.</summary>
    void BeginAtCopy(int first)
    {
        var size = (uint)sizeof(Copy);
        var at = (byte*)((nint)first * sizeof(Copy));
        for (uint row = 0; row < 3; row++) gl.VertexAttribPointer(4 + row, 4, VertexAttribPointerType.Float, false, size, at + row * 16);
        for (uint paint = 0; paint < 3; paint++)
            gl.VertexAttribPointer(7 + paint, 4, VertexAttribPointerType.UnsignedByte, true, size, at + 48 + paint * 4);
        gl.VertexAttribPointer(10, 1, VertexAttribPointerType.Float, false, size, at + 60);
    }

    /// <summary>Selects the buffers of the meshes for drawing. Call this after each upload, and after other renderers have drawn.</summary>
    public void Begin()
    {
        gl.BindVertexArray(array);
        store.Describe();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, copies);
    }
}
