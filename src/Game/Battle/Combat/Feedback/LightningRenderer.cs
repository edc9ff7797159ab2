namespace Game;

/// <summary>A bolt of lightning from this component's object to <see cref="endPoint"/>.</summary>
public sealed partial class LightningRenderer : Component
{
    public enum ResolutionMode { Fixed = 0, Dynamic = 1 }

    const float FullLength = 10;

    /// <summary>Where the bolt ends: in the object's own space if <see cref="Line.IsLocal"/>, otherwise in the world.</summary>
    public Vector3 endPoint;

    public float width = 0.1f;
    public ResolutionMode resolutionMode;

    /// <summary>The number of points in the bolt. With <see cref="ResolutionMode.Dynamic"/>, a bolt has this many points per 10 metres.</summary>
    public int resolution = 60;

    public Line? lineRenderer;
    public bool jitter;
    public float jitterStrength;

    public void SetEndpoint(Vector3 point)
    {
        endPoint = point;
        UpdateRenderer();
    }

    public void UpdateRenderer()
    {
        if (lineRenderer == null) return;
        var start = lineRenderer.IsLocal ? Vector3.Zero : Object.Position;
        var count = resolutionMode == ResolutionMode.Fixed ? resolution
            : Math.Max(2, (int)MathF.Round(Vector3.Distance(start, endPoint) * resolution / FullLength));
        lineRenderer.Width = width;
        lineRenderer.Points.Clear();
        for (var i = 0; i < count; i++)
        {
            var aside = jitter ? RandomSource.OnSphere * jitterStrength : Vector3.Zero;
            lineRenderer.Points.Add(Vector3.Lerp(start, endPoint, (float)i / (count - 1)) + aside);
        }
    }

    protected override void Created() => lineRenderer ??= Get<Line>();

    protected override void Started() => UpdateRenderer();

    protected override void Frame()
    {
        if (jitter && Time.Delta > 0) UpdateRenderer();
    }
}
