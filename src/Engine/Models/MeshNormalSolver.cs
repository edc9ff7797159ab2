using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Gives corners at the same place the same direction.</summary>
public static class MeshNormalSolver
{
    const float StepsPerMetre = 2000;
    const float LeastSum = 1e-4f;

    /// <param name="angle">Corners whose surfaces meet at a larger angle, in degrees, keep their own directions.</param>
    public static Vector3[] SmoothNormals(Vector3[] positions, Vector3[] normals, float angle)
    {
        // Corners at the same place form a ring: each one knows the next.
        var next = new int[positions.Length];
        var known = new Dictionary<(int, int, int), int>(positions.Length);
        for (var i = 0; i < positions.Length; i++)
        {
            next[i] = i;
            ref var before = ref CollectionsMarshal.GetValueRefOrAddDefault(known, InSteps(positions[i]), out var isKnown);
            if (isKnown) (next[i], next[before]) = (next[before], i);
            before = i;
        }

        var smooth = new Vector3[positions.Length];
        var leastLikeness = angle < 180 ? MathF.Cos(float.DegreesToRadians(angle)) : float.NegativeInfinity;
        for (var i = 0; i < positions.Length; i++)
        {
            var sum = normals[i];
            for (var other = next[i]; other != i; other = next[other])
                if (Vector3.Dot(normals[i], normals[other]) >= leastLikeness) sum += normals[other];
            smooth[i] = sum.LengthSquared() > LeastSum ? Vector3.Normalize(sum) : normals[i];
        }
        return smooth;
    }

    static (int, int, int) InSteps(Vector3 position)
    {
        var steps = position * StepsPerMetre;
        return ((int)MathF.Round(steps.X), (int)MathF.Round(steps.Y), (int)MathF.Round(steps.Z));
    }
}
