namespace Game;

/// <summary>A strip that grows forwards and hurts the fighters in its way.</summary>
[AddOn]
public sealed class DamagingLine : CountedHazard
{
    /// <summary>How far the strip reaches to each side of its middle.</summary>
    public float width = 1;

    public float length = 5;

    /// <summary>How many seconds the strip takes to reach its full length.</summary>
    public float lengthDuration = 0.5f;

    /// <summary>How many seconds the strip takes to shrink at the end of its life.</summary>
    public float lengthOffDuration = 0.5f;

    public SceneObject? visualScaler;

    float lengthProgress = 1;

    public Vector3 GetEndPoint() => Object.TransformPoint(new(0, 0, GetCurrentLength()));

    public float GetCurrentLength() => length * lengthProgress;

    public override void Setup(Actor owner, float damage, Vector3 position)
    {
        base.Setup(owner, damage, position);
        Grow(lengthDuration > 0 ? 0 : 1);
    }

    public override void Destroy(bool immediate)
    {
        base.Destroy(immediate);
        tickTimer = 0;
    }

    protected override void Tick() => StrikeAlong(Object.Position, GetEndPoint(), width);

    protected override void Frame()
    {
        if (!active)
        {
            Grow(lengthOffDuration > 0 ? tickTimer.RemapClamped(0, lengthOffDuration, 1, 0) : 0);
            if (tickTimer >= lengthOffDuration && visual != null) visual.Active = false;
        }
        else if (lengthProgress < 1) Grow(Math.Min(lengthProgress + Time.Delta / lengthDuration, 1));
    }

    void Grow(float progress)
    {
        lengthProgress = progress;
        if (visualScaler != null) visualScaler.LocalScale = new(1, 1, progress);
    }
}
