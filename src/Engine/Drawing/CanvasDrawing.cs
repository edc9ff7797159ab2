using System.Numerics;

namespace Engine;

/// <summary>What the interface shows in one frame, in drawing order: quads, and 3D visuals between them.</summary>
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

    /// <returns>a reference to the added quad, valid until the next quad is added</returns>
    public ref Quad Add(in Quad quad)
    {
        if (QuadCount == quads.Length) Array.Resize(ref quads, QuadCount * 2);
        quads[QuadCount] = quad;
        return ref quads[QuadCount++];
    }

    /// <summary>Adds a 3D visual. Visuals with the same mask and alpha are drawn as one scene, if nothing else was added between them.</summary>
    public void Add(Visual visual, int mask = 0, float alpha = 1) => visuals.Add(new(visual, QuadCount, mask, alpha));

    /// <returns>the mask's number. Give it to each quad or visual that the mask shall limit.</returns>
    public int AddMask(in CanvasMask mask)
    {
        masks.Add(mask);
        return masks.Count - 1;
    }
}

/// <summary>A rectangle, which may have round corners. Quads and visuals with this mask are visible only inside it.</summary>
public readonly record struct CanvasMask(Vector2 Lowest, Vector2 Highest, float Corner = 0)
{
    public static readonly CanvasMask None = new(new(-1e6f), new(1e6f));

    public CanvasMask And(in CanvasMask other) =>
        new(Vector2.Max(Lowest, other.Lowest), Vector2.Min(Highest, other.Highest), MathF.Max(Corner, other.Corner));
}

public readonly record struct CanvasVisual(Visual Visual, int QuadsBefore, int Mask, float Alpha);
