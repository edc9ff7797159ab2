namespace Game;

/// <summary>Keeps the labels of drops and gates inside the picture, and tells when they would cover a fighter.</summary>
static class InPicture
{
    const float Margin = 0.01f;

    /// <summary>A fighter's middle, and half the size in the picture. The bar over the head is a part of the fighter.</summary>
    const float FighterMiddle = 1.3f;
    static readonly Vector2 fighterHalf = new(0.35f, 1.05f);

    /// <summary>The opacity of a label that covers a fighter.</summary>
    public const float OverFighter = 0.25f;

    /// <summary>
    /// Returns a place's distance from the camera, and its position in the picture: metres to the right and up for each metre of distance.
    /// </summary>
    public static (Vector2 Position, float Distance) Find(Vector3 place)
    {
        var (eye, way) = (CameraController.Eye, place - CameraController.Eye.Position);
        var distance = Vector3.Dot(way, eye.Forward);
        return (new Vector2(Vector3.Dot(way, eye.Right), Vector3.Dot(way, eye.Up)) / distance, distance);
    }

    /// <param name="size">the label's size in metres</param>
    public static bool Covers(Actor? fighter, Vector3 label, Vector2 size)
    {
        if (!fighter.Exists()) return false;
        var tall = fighter.Object.Scale.Y;
        var (there, (here, distance)) = (Find(fighter.Object.Position + Vector3.UnitY * FighterMiddle * tall), Find(label));
        var room = size / 2 / distance + fighterHalf * tall / there.Distance;
        return Vector2.LessThanAll(Vector2.Abs(there.Position - here), room);
    }

    /// <summary>Whether a thing is between the left and the right edge of the screen. Otherwise its label is hidden.</summary>
    public static bool Shows(Vector3 thing) => Camera.Main is { } eye && eye.WorldToViewport(thing).X is > 0 and < 1;

    /// <summary>Moves a label sideways, so that the edge of the screen does not cut it off.</summary>
    public static Vector3 Hold(Vector3 label, float width)
    {
        if (Camera.Main is not { } eye) return label;
        var right = eye.Object.Right;
        var across = eye.WorldToViewport(label).X;
        var metre = eye.WorldToViewport(label + right).X - across;
        var half = MathF.Min(width / 2 * metre + Margin, 0.5f);
        return label + right * ((Math.Clamp(across, half, 1 - half) - across) / metre);
    }
}
