namespace Game;

// The game does not use this at present.

/// <summary>Marks that are not drawn. To see lines in the world, use <see cref="DebugLines"/>.</summary>
public static class DebugDraw
{
    public static void DrawArrow(Vector3 point, Vector3 vector, float size) { }

    public static void DrawMarker(Vector3 point, Vector3 direction, float size, Color color, float duration, bool depthTest = false) { }

    public static void DrawLabel(string text, Vector3 point, Color? color = null) { }
}
