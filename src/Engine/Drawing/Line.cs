using System.Numerics;

namespace Engine;

/// <summary>A flat line through points. Its flat side always faces the camera.</summary>
public class Line : Visual
{
    readonly List<RibbonPoint> drawn = [];

    /// <summary>The points that the line connects: in the object's own space if <see cref="IsLocal"/>, otherwise in the world.</summary>
    public List<Vector3> Points { get; } = [];
    public bool IsLocal;
    public bool IsClosed;

    /// <summary>In metres.</summary>
    public float Width = 0.1f;

    public Color StartColor = Color.White;
    public Color EndColor = Color.White;

    public Color Color
    {
        set => (StartColor, EndColor) = (value, value);
    }

    public void SetPoints(params ReadOnlySpan<Vector3> points)
    {
        Points.Clear();
        Points.AddRange(points);
    }

    public override void Draw(SceneDrawing drawing)
    {
        drawn.Clear();
        var last = Math.Max(Points.Count - 1, 1);
        for (var i = 0; i < Points.Count; i++)
        {
            var point = IsLocal ? Object.TransformPoint(Points[i]) : Points[i];
            drawn.Add(new(point, Width / 2, Color.Lerp(StartColor, EndColor, (float)i / last)));
        }
        drawing.AddRibbon(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(drawn), IsClosed);
    }
}
