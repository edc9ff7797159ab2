using System.Buffers;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Moves the edge of a letter, or measures each pixel's distance to the edge. The given pixels are 1 inside the letter and 0 outside.
/// Hundreds of letters are made while the program starts, so this code reuses its arrays.
/// </summary>
static class DistanceField
{
    const float Far = 1e20f;

    /// <param name="by">pixels outwards; a negative number moves the edge inwards</param>
    public static void MoveEdge(float[] cover, int width, int height, float by)
    {
        Measure(cover, width, height, MathF.Abs(by) + 1);
        for (var i = 0; i < width * height; i++) cover[i] = Math.Clamp(0.5f - cover[i] + by, 0, 1);
    }

    /// <summary>Replaces each pixel by its distance to the edge. Inside the letter the distance is negative.</summary>
    /// <param name="reach">distances up to this many pixels are exact</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void Measure(float[] cover, int width, int height, float reach)
    {
        // With a margin on all sides, no code has to check where the picture ends.
        var margin = (int)reach + 1;
        var stride = margin + width + Vector<float>.Count + margin;
        var size = (margin + height + margin) * stride;
        float[] outside = BorrowFar(size), inside = BorrowFar(size), between = BorrowFar(size);
        for (var y = 0; y < height; y++)
            for (int x = 0, from = y * width, to = (margin + y) * stride + margin; x < width; x++)
            {
                var toEdge = 0.5f - cover[from + x];
                if (cover[from + x] > 0) outside[to + x] = toEdge > 0 ? toEdge * toEdge : 0;
                if (cover[from + x] < 1) inside[to + x] = toEdge < 0 ? toEdge * toEdge : 0;
            }
        FindNearest(outside, between, size, margin, stride, stride);
        FindNearest(between, outside, size, margin, stride, 1);
        FindNearest(inside, between, size, margin, stride, stride);
        FindNearest(between, inside, size, margin, stride, 1);
        for (var y = 0; y < height; y++)
            for (int x = 0, to = y * width, from = (margin + y) * stride + margin; x < width; x++)
                cover[to + x] = outside[from + x] > 0 ? MathF.Sqrt(outside[from + x]) : -MathF.Sqrt(inside[from + x]);
        ArrayPool<float>.Shared.Return(outside);
        ArrayPool<float>.Shared.Return(inside);
        ArrayPool<float>.Shared.Return(between);
    }

    static float[] BorrowFar(int size)
    {
        var squares = ArrayPool<float>.Shared.Rent(size);
        squares.AsSpan(0, size).Fill(Far);
        return squares;
    }

    /// <summary>
    /// Finds the squared distance from each pixel to the edge. A call searches in only one direction, so two calls are needed: one along the
    /// columns, then one along the rows.
    /// </summary>
    /// <param name="step">from a pixel to its neighbour: the length of a row, or 1</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void FindNearest(float[] squares, float[] found, int size, int margin, int stride, int step)
    {
        ref var from = ref MemoryMarshal.GetArrayDataReference(squares);
        ref var to = ref MemoryMarshal.GetArrayDataReference(found);
        for (var row = margin * stride; row < size - margin * stride; row += stride)
            for (var i = row + margin; i < row + stride - margin - Vector<float>.Count; i += Vector<float>.Count)
            {
                ref var here = ref Unsafe.Add(ref from, i);
                var nearest = Vector.LoadUnsafe(ref here);
                for (var away = 1; away <= margin; away++)
                {
                    var way = new Vector<float>((float)away * away);
                    if (!Vector.GreaterThanAny(nearest, way)) break;
                    var neighbours = Vector.Min(Vector.LoadUnsafe(ref Unsafe.Add(ref here, -away * step)),
                        Vector.LoadUnsafe(ref Unsafe.Add(ref here, away * step)));
                    nearest = Vector.Min(nearest, neighbours + way);
                }
                nearest.StoreUnsafe(ref to, (nuint)i);
            }
    }
}
