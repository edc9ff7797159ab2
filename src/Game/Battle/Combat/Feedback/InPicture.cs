namespace Game;

/// <summary>Moves the labels of drops and gates sideways, so that the edge of the screen does not cut them off.</summary>
static class InPicture
{
    const float Margin = 0.01f;

    public static Vector3 Hold(Vector3 signPlace, Vector3 thingPlace, float signWidth)
    {
        if (Camera.Main is not { } eye || eye.WorldToViewport(thingPlace).X is not (> 0 and < 1)) return signPlace;
        var right = eye.Object.Right;
        var across = eye.WorldToViewport(signPlace).X;
        var metre = eye.WorldToViewport(signPlace + right).X - across;
        var half = MathF.Min(signWidth / 2 * metre + Margin, 0.5f);
        return signPlace + right * ((Math.Clamp(across, half, 1 - half) - across) / metre);
    }
}
