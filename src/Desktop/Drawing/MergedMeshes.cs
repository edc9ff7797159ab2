using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Draws many small meshes, such as hats and weapons, in one call. For this it copies their corners into one buffer.</summary>
sealed unsafe class MergedMeshes
{
    const int MostCopies = 60, MostTriangles = 600;

    readonly GL gl;
    readonly uint array, cornerBuffer, copies;
    readonly Batch<uint>[] groups;
    readonly int[] starts;
    Corner[] corners = new Corner[4096];
    int cornerCount;

    [StructLayout(LayoutKind.Sequential)]
    struct Corner
    {
        public MeshStore.Vertex Vertex;
        public uint Copy;
    }

    /// <param name="copyBuffer">the OpenGL buffer that says where each mesh is drawn, and in which colours</param>
    public MergedMeshes(GL gl, uint copyBuffer, int groupCount)
    {
        this.gl = gl;
        groups = [.. Enumerable.Range(0, groupCount).Select(_ => new Batch<uint>(4096))];
        starts = new int[groupCount + 1];
        array = gl.GenVertexArray();
        cornerBuffer = gl.GenBuffer();
        copies = gl.GenTexture();
        gl.BindBuffer(BufferTargetARB.TextureBuffer, copyBuffer);       // OpenGL creates a buffer when it is first bound
        gl.BindTexture(TextureTarget.TextureBuffer, copies);
        gl.TexBuffer(TextureTarget.TextureBuffer, SizedInternalFormat.Rgba32ui, copyBuffer);
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, gl.GenBuffer());
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, cornerBuffer);
        MeshStore.Describe(gl, sizeof(Corner));
        gl.VertexAttribIPointer(4, 1, VertexAttribIType.UnsignedInt, (uint)sizeof(Corner), (void*)sizeof(MeshStore.Vertex));
        gl.EnableVertexAttribArray(4);
    }

    public static bool Takes(Mesh mesh, int count) => count <= MostCopies && mesh.TriangleCount <= MostTriangles;

    public void Clear()
    {
        cornerCount = 0;
        foreach (var group in groups) group.Clear();
    }

    public void Add(MeshStore.Vertex[] vertices, int[] indices, int copy, int group)
    {
        if (corners.Length < cornerCount + vertices.Length) Array.Resize(ref corners, Math.Max(corners.Length * 2, cornerCount + vertices.Length));
        var to = corners.AsSpan(cornerCount, vertices.Length);
        for (var i = 0; i < to.Length; i++) to[i] = new() { Vertex = vertices[i], Copy = (uint)copy };
        var numbers = groups[group].Add(indices.Length);
        for (var i = 0; i < numbers.Length; i++) numbers[i] = (uint)(indices[i] + cornerCount);
        cornerCount += vertices.Length;
    }

    public void Upload()
    {
        for (var group = 0; group < groups.Length; group++) starts[group + 1] = starts[group] + groups[group].Count;
        if (cornerCount == 0) return;
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, cornerBuffer);
        gl.BufferData<Corner>(BufferTargetARB.ArrayBuffer, corners.AsSpan(0, cornerCount), BufferUsageARB.StreamDraw);
        gl.BufferData(BufferTargetARB.ElementArrayBuffer, (nuint)(starts[^1] * sizeof(uint)), null, BufferUsageARB.StreamDraw);
        for (var group = 0; group < groups.Length; group++)
            gl.BufferSubData(BufferTargetARB.ElementArrayBuffer, starts[group] * sizeof(uint), groups[group].Items);
    }

    /// <summary>The number of triangle corners in the groups from <paramref name="first"/> to just before <paramref name="end"/>.</summary>
    public int Count(int first, int end) => starts[end] - starts[first];

    /// <param name="pieces">how many draw calls share the work; without a graphics card, two can be faster than one</param>
    public void Draw(ShaderProgram program, int first, int end, int pieces)
    {
        program.Set("copies", 2);
        gl.ActiveTexture(TextureUnit.Texture2);
        gl.BindTexture(TextureTarget.TextureBuffer, copies);
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindVertexArray(array);
        var triangles = Count(first, end) / 3;
        for (var piece = 0; piece < pieces; piece++)
        {
            var (from, to) = (triangles * piece / pieces * 3, triangles * (piece + 1) / pieces * 3);
            if (piece > 0) gl.Flush();
            gl.DrawElements(PrimitiveType.Triangles, (uint)(to - from), DrawElementsType.UnsignedInt, (void*)((starts[first] + from) * sizeof(uint)));
        }
    }
}
