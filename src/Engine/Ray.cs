using System.Numerics;

namespace Engine;

/// <summary>The direction has length 1.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>Where the ray meets the horizontal plane at this height. Null if it never does.</summary>
    public Vector3? AtHeight(float y)
    {
        var distance = (y - Origin.Y) / Direction.Y;
        return distance >= 0 && float.IsFinite(distance) ? At(distance) : null;
    }
}
