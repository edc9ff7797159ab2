namespace Game;

/// <summary>A grenade that explodes several times, and jumps in between.</summary>
[AddOn]
public sealed class BounceGrenade : Grenade
{
    public int maxBounces = 3;
    public float bounceSpeed = 15;
    public float bounceAngle = 5;

    /// <summary>The direction of each jump: 0 is straight at the owner's target, 1 is straight up.</summary>
    public float bounceVerticality = 1;

    int bounces;

    protected override void Enabled()
    {
        base.Enabled();
        bounces = 0;
    }

    protected override void Explode()
    {
        DealExplosionDamage();
        SpawnExplosionFx();
        PlayExplosionSound();
        HideContactPoint();
        if (bounces < maxBounces) Bounce();
        else Destroy(immediate: false);
        ShakeByExplosion();
    }

    void Bounce()
    {
        bounces++;
        var target = attackModule?.GetTargetActor();
        var towards = target.Exists() ? Object.Position.To(attackModule!.GetAimTarget(target)) : Vector3.UnitY;
        var steepness = towards.AngleTo(Vector3.UnitY) * bounceVerticality;
        direction = towards.SwingTowards(Vector3.UnitY, steepness, mostLength: 0).RandomDirectionInCone(0, bounceAngle);
        ThrowAgain(direction * bounceSpeed);
    }
}
