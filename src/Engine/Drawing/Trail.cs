using System.Numerics;

namespace Engine;

/// <summary>
/// The streak that a moving object leaves in the air. To let the streak fade, set <see cref="IsEmitting"/> to false.
/// If you switch the object off instead, the streak disappears immediately.
/// </summary>
public class Trail : Visual
{
    const float LeastStep = 0.05f;

    readonly Queue<(Vector3 Position, float Time)> points = new();
    readonly List<RibbonPoint> drawn = [];
    Vector3 newest;

    /// <summary>How long the trail stays visible at each place, in seconds.</summary>
    public float Seconds = 0.25f;

    /// <summary>The width of the trail at the moving object, in metres. Further back the trail becomes narrower.</summary>
    public float Width = 0.15f;
    public Color Color = Color.White;
    public bool IsEmitting = true;

    public void Clear() => points.Clear();

    protected override void Enabled()
    {
        base.Enabled();
        Clear();
    }

    protected override void LateFrame()
    {
        while (points.TryPeek(out var oldest) && Time.Now - oldest.Time > Seconds) points.Dequeue();
        var position = Object.Position;
        if (IsEmitting && (points.Count == 0 || Vector3.Distance(newest, position) > LeastStep))
        {
            points.Enqueue((position, Time.Now));
            newest = position;
        }
    }

    public override void Draw(SceneDrawing drawing)
    {
        drawn.Clear();
        foreach (var (position, time) in points) Add(position, 1 - (Time.Now - time) / Seconds);
        if (IsEmitting) Add(Object.Position, 1);
        drawing.AddRibbon(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(drawn));
    }

    void Add(Vector3 position, float youth) =>
        drawn.Add(new(position, Width / 2 * youth, Color.WithAlpha(Color.A * Math.Clamp(youth, 0, 1))));
}
