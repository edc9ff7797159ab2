namespace Game;

/// <summary>
/// Keeps a tumbling body from passing through thin things between two physics steps. Bullets don't need this component: they are swept.
/// </summary>
[AddOn]
public sealed class DontGoThroughThings : Component
{
    /// <summary>How deep the body may sink into a thing, as a share of <see cref="minimumExtent"/>.</summary>
    public float skinWidth = 0.1f;

    readonly CastHit[] passed = new CastHit[8];
    Body body = null!;
    int layerMask;
    float minimumExtent;
    Vector3 previousPosition;

    /// <summary>Call this method after the body has jumped to another place.</summary>
    public void Reset() => previousPosition = body.Position;

    protected override void Created()
    {
        body = Get<Body>()!;
        layerMask = Physics.MaskOf(Object.Layer);
        var half = GetInChildren<Collider>(inactiveToo: true)!.Bounds.Size / 2;
        minimumExtent = MathF.Min(half.X, MathF.Min(half.Y, half.Z));
        if (Get<Projectile>() is not { } projectile) return;
        projectile.OnSetup += Reset;
        projectile.OnWallContactPreDestroy += CheckCollisions;
    }

    protected override void Enabled() => previousPosition = Object.Position;

    protected override void FixedStep() => CheckCollisions();

    /// <summary>A body without collisions may pass through things, as a grenade does early in its flight.</summary>
    void CheckCollisions()
    {
        if (body.DetectsCollisions) PutBack();
        previousPosition = body.Position;
    }

    void PutBack()
    {
        var way = body.Position - previousPosition;
        var length = way.Length();
        var count = length > minimumExtent ? Physics.CastRay(previousPosition, way, length, passed, layerMask) : 0;
        for (var i = 0; i < count && body.DetectsCollisions; i++)
        {
            if (passed[i].Collider.IsTrigger)
            {
                TellOfMissed(passed[i].Collider);
                continue;
            }
            body.Position = passed[i].Point - way / length * (minimumExtent * (1 - skinWidth));
            return;
        }
    }

    void TellOfMissed(Collider trigger)
    {
        foreach (var component in Object.Components)
            if (component is ITouchListener listener) listener.Entered(trigger);
    }
}
