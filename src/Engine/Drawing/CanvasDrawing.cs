using System.Numerics;

namespace Engine;

/// <summary>All that the interface shows in one frame, in drawing order: quads, and 3D things between them.</summary>
public sealed class CanvasDrawing
{
    Quad[] quads = new Quad[1024];
    readonly List<CanvasMask> masks = [];
    readonly List<CanvasVisual> visuals = [];

    public CanvasDrawing() => Clear();

    public int QuadCount { get; private set; }
    public ReadOnlySpan<Quad> Quads => quads.AsSpan(0, QuadCount);
    public IReadOnlyList<CanvasMask> Masks => masks;
    public IReadOnlyList<CanvasVisual> Visuals => visuals;

    public void Clear()
    {
        Array.Clear(quads, 0, QuadCount);
        QuadCount = 0;
        visuals.Clear();
        masks.Clear();
        masks.Add(CanvasMask.None);
    }

    /// <summary>The returned reference can change the quad until the next quad is added.</summary>
    public ref Quad Add(in Quad quad)
    {
        if (QuadCount == quads.Length) Array.Resize(ref quads, QuadCount * 2);
        quads[QuadCount] = quad;
        return ref quads[QuadCount++];
    }

    /// <summary>
    /// The visual covers the quads added before it, and the quads added after it cover the visual. Visuals with the same mask and alpha
    /// and no quads between them are drawn as one scene: the nearest one is in front.
    /// </summary>
    public void Add(Visual visual, int mask = 0, float alpha = 1) => visuals.Add(new(visual, QuadCount, mask, alpha));

    /// <summary>A quad or visual has only one mask. To use two masks, combine them with <see cref="CanvasMask.And"/> first.</summary>
    /// <returns>the number of the mask, for quads and visuals</returns>
    public int AddMask(in CanvasMask mask)
    {
        masks.Add(mask);
        return masks.Count - 1;
    }
}

/// <summary>The part of the canvas where quads and visuals with this mask are visible.</summary>
public readonly record struct CanvasMask(Vector2 Lowest, Vector2 Highest, float Corner = 0)
{
    public static readonly CanvasMask None = new(new(-1e6f), new(1e6f));

    public CanvasMask And(in CanvasMask other) =>
        new(Vector2.Max(Lowest, other.Lowest), Vector2.Min(Highest, other.Highest), MathF.Max(Corner, other.Corner));
}

/// <param name="QuadsBefore">how many quads lie under the visual</param>
public readonly record struct CanvasVisual(Visual Visual, int QuadsBefore, int Mask, float Alpha);
