namespace Game;

/// <summary>Keeps the labels of drops and gates inside the picture, and tells when they would cover a fighter.</summary>
static class InPicture
{
    const float Margin = 0.01f;

    const float FighterHalfWidth = 0.35f, FighterHalfHeight = 0.7f, FighterMiddle = 0.9f;

    /// <summary>The opacity of a label that covers a fighter.</summary>
    public const float OverFighter = 0.25f;

    /// <param name="size">the label's size in metres</param>
    public static bool Covers(Actor? fighter, Vector3 label, Vector2 size)
    {
        if (!fighter.Exists()) return false;
        var (eye, apart) = (CameraController.Eye, fighter.Object.Position + Vector3.UnitY * FighterMiddle - label);
        return MathF.Abs(Vector3.Dot(apart, eye.Right)) < size.X / 2 + FighterHalfWidth
            && MathF.Abs(Vector3.Dot(apart, eye.Up)) < size.Y / 2 + FighterHalfHeight;
    }

    /// <summary>Moves a label sideways, so that the edge of the screen does not cut it off.</summary>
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
