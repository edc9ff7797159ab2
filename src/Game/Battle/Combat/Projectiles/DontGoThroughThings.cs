namespace Game;

/// <summary>
/// Keeps a body that falls and tumbles from passing through something thin between two physics steps: it is put back in front of the thing,
/// or learns what it has touched. Bullets don't need this: they are swept.
/// </summary>
[AddOn]
public sealed class DontGoThroughThings : Component
{
    /// <summary>How deep the body may sink into a thing, as a share of its size.</summary>
    public float skinWidth = 0.1f;

    readonly CastHit[] passed = new CastHit[8];
    Body body = null!;
    int layerMask;
    float minimumExtent;
    Vector3 previousPosition;

    /// <summary>Forgets the way so far, as after a jump to another place.</summary>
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

    /// <summary>A body with its collisions switched off is not put back: it may have flown over the things behind it.</summary>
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
