namespace Game;

/// <summary>Moves the sign of a drop or a gate sideways if the edge of the picture would cut it off.</summary>
static class InPicture
{
    /// <summary>The gap between a sign and the side of the picture, as a share of the picture's width.</summary>
    const float Margin = 0.01f;

    /// <param name="width">of the sign, in metres</param>
    public static Vector3 Hold(Vector3 sign, Vector3 thing, float width)
    {
        if (Camera.Main is not { } eye || eye.WorldToViewport(thing).X is not (> 0 and < 1)) return sign;
        var right = eye.Object.Right;
        var across = eye.WorldToViewport(sign).X;
        var metre = eye.WorldToViewport(sign + right).X - across;
        var half = MathF.Min(width / 2 * metre + Margin, 0.5f);
        return sign + right * ((Math.Clamp(across, half, 1 - half) - across) / metre);
    }
}
