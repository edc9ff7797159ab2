/*
 * Draws an arrow from debug lines: the shaft first, then four head lines that meet at one point of
 * the shaft and are tilted from it by headDegrees.
 */
namespace Game;

public static class DrawArrow
{
    /// <param name="headPosition">the place of the arrowhead: 0 is the start of the shaft, 1 is the end</param>
    public static void ForDebug(Vector3 position, Vector3 shaft, Color? color = null, float headLength = 0.25f, float headDegrees = 20,
        float headPosition = 0.5f)
    {
        var paint = color ?? Color.White;
        DebugLines.Add(position, position + shaft, paint);
        // A zero shaft has no direction for Rotations.Look, so no head is drawn.
        if (shaft == Vector3.Zero) return;
        var (head, look) = (position + shaft * headPosition, Rotations.Look(shaft));
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(headDegrees, 0), (-headDegrees, 0), (0, headDegrees), (0, -headDegrees)])
            DebugLines.Add(head, head + Vector3.Transform(new(0, 0, -headLength), look * Rotations.Euler(x, y, 0)), paint);
    }
}
