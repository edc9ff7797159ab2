namespace Game;

/// <summary>A harmful strip on the ground, with a head and a tail. The caller moves the head, and the tail follows later.</summary>
[AddOn]
public sealed class DamagingMovingLine : Hazard
{
    /// <summary>How many seconds the tail waits before it follows the head.</summary>
    public float duration = 2;
    public float radius = 2;

    /// <summary>The tail's speed, in metres a second.</summary>
    public float moveSpeed = 10;

    public Line? lineRenderer;

    public float effectScaleMultiplier = 1;

    Vector3 tailPosition, headPosition;
    float spawnTime;

    protected override void Created()
    {
        base.Created();
        lineRenderer ??= Get<Line>();
        if (lineRenderer != null) lineRenderer.Width = radius * 2;
    }

    protected override float EffectScale => radius * effectScaleMultiplier;

    public override void Setup(Actor owner, float damage, Vector3 position)
    {
        base.Setup(owner, damage, position);
        tailPosition = headPosition = position;
        spawnTime = Time.Now;
        lineRenderer?.SetPoints(position, position);
        Object.LocalScale = new(EffectScale);
    }

    public void UpdateEndpoint(Vector3 point)
    {
        headPosition = Object.Position = point;
        Show();
    }

    public override void Destroy(bool immediate)
    {
        base.Destroy(immediate);
        if (visual != null) visual.Active = false;
    }

    protected override void FixedStep()
    {
        if (!active) return;
        tickTimer += Time.Delta;
        if (tickTimer >= tickInterval)
        {
            tickTimer -= tickInterval;
            StrikeAlong(tailPosition, headPosition, radius);
        }
        if (!active || Time.Now <= spawnTime + duration) return;
        tailPosition = tailPosition.Towards(headPosition, moveSpeed * Time.Delta);
        Show();
        if (tailPosition == headPosition) Destroy(immediate: false);
    }

    void Show() => lineRenderer?.SetPoints(tailPosition, headPosition);
}
