namespace Game;

/// <summary>A circle on the ground that shows a range.</summary>
public partial class RangeIndicator : Component
{
    const float Spin = 15;

    public float range = 1;
    public float width = 0.1f;

    /// <summary>If true, the whole line is drawn inside the range. Otherwise half of the line's width lies outside.</summary>
    public bool compensateWidth;

    public int resolution = 60;

    public Line? lineRenderer;

    public static RangeIndicator Build(string name, SceneObject parent, float width, Color color) =>
        Build<RangeIndicator>(name, parent, width, color);

    public static T Build<T>(string name, SceneObject parent, float width, Color color) where T : RangeIndicator, new()
    {
        // Lays the circle on the ground.
        var circle = new SceneObject(name) { Parent = parent, LocalEulerAngles = new(90, 0, 0) };
        var line = circle.Add<Line>();
        line.IsLocal = true;
        line.IsClosed = typeof(T) == typeof(RangeIndicator);
        line.Color = color;
        var indicator = circle.Add<T>();
        indicator.lineRenderer = line;
        indicator.width = width;
        indicator.compensateWidth = true;
        return indicator;
    }

    protected float Radius => range - (compensateWidth ? width / 2 : 0);

    public Line? GetLineRenderer() => lineRenderer;

    public void SetRange(float radius)
    {
        range = radius;
        UpdateRenderer();
    }

    public virtual void UpdateRenderer() => Draw(resolution, MathF.Tau / resolution);

    protected override void Created() => lineRenderer ??= Get<Line>();

    protected override void Started() => UpdateRenderer();

    protected override void Frame() => Object.LocalRotation *= Rotations.About(Vector3.UnitZ, Spin * Time.Delta);

    protected void Draw(int count, float angleStep)
    {
        if (lineRenderer == null) return;
        lineRenderer.Width = width;
        lineRenderer.Points.Clear();
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * angleStep);
            lineRenderer.Points.Add(new Vector3(cos, sin, 0) * Radius);
        }
    }
}

/// <summary>An arc on the ground that shows a fraction, such as the time left. At 1, the arc is a full circle.</summary>
public sealed class FillRangeIndicator : RangeIndicator
{
    public float fillAmount = 0.5f;

    public void SetFill(float fraction)
    {
        fillAmount = fraction;
        UpdateRenderer();
    }

    public override void UpdateRenderer()
    {
        var count = (int)MathF.Round(fillAmount * resolution);
        // In a full circle, the last point lies on the first, so that there is no gap.
        Draw(count, MathF.Tau / (count / fillAmount - 1));
    }

    protected override void Frame() { }
}
