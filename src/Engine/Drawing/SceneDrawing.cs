using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Collects everything in a scene that must be drawn for the current frame.</summary>
public sealed class SceneDrawing
{
    const int MostMeshesKept = 1000;

    readonly Dictionary<Mesh, MeshCopies> copies = [];
    readonly List<MeshCopies> used = [];
    readonly Batch<EffectMark>[] effects = [.. Enum.GetValues<EffectLayer>().Select(_ => new Batch<EffectMark>(256))];

    /// <summary>The camera's position.</summary>
    public Vector3 Eye { get; private set; }

    public ReadOnlySpan<MeshCopies> Meshes => CollectionsMarshal.AsSpan(used);

    /// <summary>One batch for each <see cref="EffectLayer"/>.</summary>
    public IReadOnlyList<Batch<EffectMark>> Effects => effects;
    public Batch<RibbonCorner> Ribbons { get; } = new(1024);
    public Batch<SmallLight> Lights { get; } = new(32);

    public void Begin(Vector3 eye)
    {
        Eye = eye;
        foreach (var mesh in used) mesh.Clear();
        used.Clear();
        // Otherwise the meshes of all earlier stages would stay in memory.
        if (copies.Count > MostMeshesKept) copies.Clear();
        foreach (var layer in effects) layer.Clear();
        Ribbons.Clear();
        Lights.Clear();
    }

    public void Add(Mesh mesh, in Matrix4x4 place, in MeshLook look)
    {
        if (!copies.TryGetValue(mesh, out var list)) copies[mesh] = list = new(mesh);
        if (list.Count == 0) used.Add(list);
        list.Add() = new() { Place = place, Look = look };
    }

    public void Add(in EffectMark mark) => effects[(int)mark.Kind.Layer()].Add() = mark;

    /// <summary>Adds a light. If there are too many, weak lights and lights far from the middle of the picture are left out.</summary>
    public void AddLight(Vector3 at, float reach, Color color) => Lights.Add() = new(at, reach, color);

    /// <summary>Adds a flat band through the points, which always faces the camera.</summary>
    public void AddRibbon(ReadOnlySpan<RibbonPoint> points, bool isClosed = false)
    {
        var count = points.Length;
        if (count < 2) return;
        var steps = isClosed ? count + 1 : count;
        var side = Vector3.Zero;
        for (var i = 0; i < steps; i++)
        {
            ref readonly var point = ref points[i % count];
            var before = points[isClosed ? (i + count - 1) % count : Math.Max(i - 1, 0)].Position;
            var after = points[isClosed ? (i + 1) % count : Math.Min(i + 1, count - 1)].Position;
            var across = Vector3.Cross(after - before, Eye - point.Position);
            // Turn the band to face the camera. Where the band runs straight at the camera, keep the direction of the previous point.
            if (across.LengthSquared() > 1e-8f) side = Vector3.Normalize(across);
            var reach = side * point.HalfWidth;
            // All bands are drawn as one triangle strip. Doubled corners at both ends of a band keep it apart from the others.
            if (i == 0) Ribbons.Add() = new(point.Position - reach, -1, point.Color);
            Ribbons.Add() = new(point.Position - reach, -1, point.Color);
            Ribbons.Add() = new(point.Position + reach, 1, point.Color);
            if (i == steps - 1) Ribbons.Add() = new(point.Position + reach, 1, point.Color);
        }
    }
}

/// <summary>A list that keeps its memory when it is cleared.</summary>
public class Batch<T>(int capacity) where T : struct
{
    T[] items = new T[capacity];

    public int Count { get; private set; }
    public ReadOnlySpan<T> Items => items.AsSpan(0, Count);

    public ref T Add()
    {
        if (Count == items.Length) Array.Resize(ref items, Count * 2);
        return ref items[Count++];
    }

    public Span<T> Add(int count)
    {
        if (Count + count > items.Length) Array.Resize(ref items, Math.Max(items.Length * 2, Count + count));
        Count += count;
        return items.AsSpan(Count - count, count);
    }

    public void Clear() => Count = 0;
}

public sealed class MeshCopies(Mesh mesh) : Batch<MeshCopy>(4)
{
    public Mesh Mesh => mesh;
}

public struct MeshCopy
{
    public Matrix4x4 Place;
    public MeshLook Look;
}

public readonly record struct SmallLight(Vector3 Position, float Reach, Color Color);

public readonly record struct RibbonPoint(Vector3 Position, float HalfWidth, Color Color);

/// <param name="Side">-1 at one edge of the ribbon, 1 at the other</param>
public readonly record struct RibbonCorner(Vector3 Position, float Side, Color Color);
