using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>Keeps the triangles of recently drawn meshes in two buffers of the graphics device.</summary>
sealed unsafe class MeshStore(GL gl)
{
    const int FramesKept = 600;

    readonly Dictionary<Mesh, Place> places = [];
    readonly uint vertices = gl.GenBuffer();
    readonly uint indices = gl.GenBuffer();
    int vertexCapacity, vertexCount;
    int indexCapacity, indexCount;
    int frame;

    [StructLayout(LayoutKind.Sequential)]
    public struct Vertex
    {
        public Vector3 Position;
        public uint Normal;
        public uint OutlineNormal;
        public uint Paint;
    }

    sealed class Place
    {
        public required Vertex[] Vertices;
        public required int[] Indices;
        public int FirstVertex, FirstIndex;
        public int LastSeen;
    }

    /// <summary>The part of the buffers that holds one mesh. The index offset is in bytes.</summary>
    public readonly record struct Slice(nint IndexOffset, uint IndexCount, int FirstVertex);

    public void BeginFrame() => frame++;

    /// <summary>Connects the bound vertex array to the two buffers of this store.</summary>
    public void Describe()
    {
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        Describe(gl, sizeof(Vertex));
    }

    /// <summary>Tells the bound vertex array where the fields of <see cref="Vertex"/> are in the bound vertex buffer.</summary>
    public static void Describe(GL gl, int stride)
    {
        var size = (uint)stride;
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, size, (void*)0);
        gl.VertexAttribPointer(1, 4, VertexAttribPointerType.Int2101010Rev, true, size, (void*)12);
        gl.VertexAttribPointer(2, 4, VertexAttribPointerType.Int2101010Rev, true, size, (void*)16);
        gl.VertexAttribPointer(3, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)20);
        for (uint input = 0; input < 4; input++) gl.EnableVertexAttribArray(input);
    }

    /// <summary>
    /// Copies a new mesh into the buffers. This can change the places of the meshes that are already there.
    /// So first call this method for all meshes of a picture, and then call <see cref="Find"/>.
    /// </summary>
    public void Keep(Mesh mesh)
    {
        if (places.TryGetValue(mesh, out var place))
        {
            place.LastSeen = frame;
            return;
        }
        places[mesh] = place = new() { Vertices = Pack(mesh), Indices = TopFirst(mesh), LastSeen = frame };
        if (vertexCount + place.Vertices.Length > vertexCapacity || indexCount + place.Indices.Length > indexCapacity) Rebuild();
        else Append(place);
    }

    public Vertex[] VerticesOf(Mesh mesh) => places[mesh].Vertices;

    public Slice Find(Mesh mesh)
    {
        var place = places[mesh];
        return new(place.FirstIndex * sizeof(uint), (uint)mesh.Indices.Length, place.FirstVertex);
    }

    void Rebuild()
    {
        foreach (var (mesh, place) in places)
            if (frame - place.LastSeen > FramesKept) places.Remove(mesh);
        vertexCapacity = Math.Max(1 << 16, places.Values.Sum(place => place.Vertices.Length) * 2);
        indexCapacity = Math.Max(1 << 18, places.Values.Sum(place => place.Indices.Length) * 2);
        vertexCount = indexCount = 0;
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices);
        gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(vertexCapacity * sizeof(Vertex)), null, BufferUsageARB.StaticDraw);
        gl.BindBuffer(BufferTargetARB.CopyWriteBuffer, indices);
        gl.BufferData(BufferTargetARB.CopyWriteBuffer, (nuint)(indexCapacity * sizeof(uint)), null, BufferUsageARB.StaticDraw);
        foreach (var place in places.Values) Append(place);
    }

    void Append(Place place)
    {
        (place.FirstVertex, place.FirstIndex) = (vertexCount, indexCount);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices);
        gl.BufferSubData<Vertex>(BufferTargetARB.ArrayBuffer, vertexCount * sizeof(Vertex), place.Vertices);
        // Binding the indices to ElementArrayBuffer would change the bound vertex array.
        gl.BindBuffer(BufferTargetARB.CopyWriteBuffer, indices);
        gl.BufferSubData<int>(BufferTargetARB.CopyWriteBuffer, indexCount * sizeof(uint), place.Indices);
        vertexCount += place.Vertices.Length;
        indexCount += place.Indices.Length;
    }

    /// <summary>Puts the highest triangles first, so that the graphics card can skip the pixels they hide.</summary>
    static int[] TopFirst(Mesh mesh) =>
        [.. mesh.Indices.Chunk(3).OrderByDescending(corners => MathF.Round(corners.Max(corner => mesh.Positions[corner].Y), 2))
            .SelectMany(corners => corners)];

    static Vertex[] Pack(Mesh mesh)
    {
        var packed = new Vertex[mesh.Positions.Length];
        for (var i = 0; i < packed.Length; i++)
            packed[i] = new()
            {
                Position = mesh.Positions[i], Normal = mesh.Normals[i].Pack(), OutlineNormal = mesh.OutlineNormals[i].Pack(),
                Paint = mesh.Colors[i].Pack(),
            };
        return packed;
    }
}
