/*
 * Draws dashes clipped to the stretch between the object and the target's last known position,
 * which LateFrame stores so that the line outlives the target.
 */
namespace Game;

/// <summary>Dashes of light that run from an object to a target.</summary>
public sealed class LineIndicator : Visual
{
    /// <summary>Metres a second.</summary>
    const float Speed = 3;
    const float DashLength = 0.5f;

    public SceneObject? target;
    public Color color = Color.White;
    public float width = 0.08f;

    Vector3 end;

    protected override void LateFrame()
    {
        if (target.Exists()) end = target.Position;
    }

    public override void Draw(SceneDrawing drawing)
    {
        var start = Object.Position;
        var length = Vector3.Distance(start, end);
        var way = start.To(end);
        // Starts up to a dash early, so dashes grow out of the object. At 0.1 s, the first spans
        // -0.2 to 0.3 and is drawn from 0.
        for (var from = Time.Now * Speed % (2 * DashLength) - DashLength; from < length; from += 2 * DashLength)
        {
            var to = Math.Min(from + DashLength, length);
            drawing.AddRibbon([new(start + way * Math.Max(from, 0), width / 2, color), new(start + way * to, width / 2, color)]);
        }
    }
}
