namespace Game;

/// <summary>Keeps a fast body from passing through thin things between two physics steps.</summary>
[AddOn]
public sealed class DontGoThroughThings : Component
{
    /// <summary>How deep the body sinks into a wall: from 0 (not at all) to 1 (up to the body's middle).</summary>
    public float skinWidth = 0.1f;

    readonly CastHit[] passed = new CastHit[8];
    Body body = null!;
    int layerMask;
    float halfThickness;
    Vector3 previousPosition;

    /// <summary>
    /// Call this after you have put the body in another place. Otherwise a wall between the old place and the new one would stop the body.
    /// </summary>
    public void Reset() => previousPosition = body.Position;

    protected override void Created()
    {
        body = Get<Body>()!;
        layerMask = Physics.MaskOf(Object.Layer);
        var half = GetInChildren<Collider>(inactiveToo: true)!.Bounds.Size / 2;
        halfThickness = MathF.Min(half.X, MathF.Min(half.Y, half.Z));
        if (Get<Projectile>() is not { } projectile) return;
        projectile.OnSetup += Reset;
        projectile.OnWallContactPreDestroy += CheckCollisions;
    }

    protected override void Enabled() => previousPosition = Object.Position;

    protected override void FixedStep() => CheckCollisions();

    void CheckCollisions()
    {
        if (body.DetectsCollisions) PutBack();
        previousPosition = body.Position;
    }

    void PutBack()
    {
        var way = body.Position - previousPosition;
        var length = way.Length();
        var count = length > halfThickness ? Physics.CastRay(previousPosition, way, length, passed, layerMask) : 0;
        for (var i = 0; i < count && body.DetectsCollisions; i++)
        {
            if (passed[i].Collider.IsTrigger)
            {
                TellOfMissed(passed[i].Collider);
                continue;
            }
            body.Position = passed[i].Point - way / length * (halfThickness * (1 - skinWidth));
            return;
        }
    }

    void TellOfMissed(Collider trigger)
    {
        foreach (var component in Object.Components)
            if (component is ITouchListener listener) listener.Entered(trigger);
    }
}
