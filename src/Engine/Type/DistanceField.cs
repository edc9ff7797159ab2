using System.Buffers;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Measures how far each pixel of a letter is from the letter's edge. The given pixels are 1 inside the letter and 0 outside. Hundreds of letters are
/// made while the program starts, so this code must be fast.
/// </summary>
static class DistanceField
{
    const float Far = 1e20f;

    public static void MoveEdge(float[] cover, int width, int height, float pixelsOutwards)
    {
        Measure(cover, width, height, MathF.Abs(pixelsOutwards) + 1);
        for (var i = 0; i < width * height; i++) cover[i] = Math.Clamp(0.5f - cover[i] + pixelsOutwards, 0, 1);
    }

    /// <summary>Replaces each pixel by its distance to the edge, negative inside the letter.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void Measure(float[] cover, int width, int height, float exactUpTo)
    {
        // With this margin the search can't leave the array.
        var margin = (int)exactUpTo + 1;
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
    /// Finds the squared distance from each pixel to the edge. This takes two calls: the first searches each column, and the second searches each
    /// row of the first result.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void FindNearest(float[] squares, float[] found, int size, int margin, int stride, int toNeighbour)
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
                    var neighbours = Vector.Min(Vector.LoadUnsafe(ref Unsafe.Add(ref here, -away * toNeighbour)),
                        Vector.LoadUnsafe(ref Unsafe.Add(ref here, away * toNeighbour)));
                    nearest = Vector.Min(nearest, neighbours + way);
                }
                nearest.StoreUnsafe(ref to, (nuint)i);
            }
    }
}
