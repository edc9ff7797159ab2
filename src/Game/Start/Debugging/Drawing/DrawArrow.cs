namespace Game;

/// <summary>Arrows made of <see cref="DebugLines"/>.</summary>
public static class DrawArrow
{
    /// <param name="direction">the arrow's direction and length</param>
    /// <param name="color">white if null</param>
    /// <param name="headLength">metres</param>
    /// <param name="headAngle">between the shaft and each of the head's four lines, in degrees</param>
    /// <param name="arrowPosition">the place of the head along the shaft: 1 is the shaft's end</param>
    public static void ForDebug(Vector3 position, Vector3 direction, Color? color = null, float headLength = 0.25f, float headAngle = 20,
        float arrowPosition = 0.5f)
    {
        var paint = color ?? Color.White;
        DebugLines.Add(position, position + direction, paint);
        if (direction == Vector3.Zero) return;
        var (head, look) = (position + direction * arrowPosition, Rotations.Look(direction));
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(headAngle, 0), (-headAngle, 0), (0, headAngle), (0, -headAngle)])
            DebugLines.Add(head, head + Vector3.Transform(new(0, 0, -headLength), look * Rotations.Euler(x, y, 0)), paint);
    }
}
