/*
 * Adds an area explosion to a projectile: touching a victim or a solid surface leads to Explode,
 * which deals the damage, shows the effects and then ends the shot. Enabling the object re-arms
 * it, and Setup sizes the blast for the weapon.
 */
namespace Game;

/// <summary>A shell or rocket, which explodes at the first touch.</summary>
public class ExplosiveProjectile : Projectile
{
    const float DamageShareAtEdge = 0.2f;

    public float radius = 4;
    public float acceleration;

    public SoundGroup? explosionSound;
    public Template? explosionFx;

    float baseRadius;
    bool exploded;

    /// <summary>
    /// With a radius of 6, damage is full up to 2 from the centre, 0.6 at 4, and 0.2 from 6
    /// outwards.
    /// </summary>
    public float GetDamageMultiplier(float distance) => distance.RemapClamped(radius / 3, radius, 1, DamageShareAtEdge);

    protected override void Created()
    {
        base.Created();
        baseRadius = radius;
    }

    public override void Setup(Actor owner, WeaponInfo weapon, Vector3 aimPosition, int bulletIndex)
    {
        base.Setup(owner, weapon, aimPosition, bulletIndex);
        // Starts from baseRadius, so that repeated setups of one object don't multiply the radius
        // again and again.
        radius = baseRadius * weapon.weapon!.GetExplosionAreaMultiplier();
    }

    public override void Entered(Collider other)
    {
        if (body.DetectsCollisions && FindVictim(other) != null) Explode();
    }

    public override void Touched(in Contact contact)
    {
        if (body.DetectsCollisions && owner.Exists()) Explode();
    }

    protected override void Enabled()
    {
        base.Enabled();
        exploded = false;
    }

    protected override void FixedStep() => body.AddAcceleration(direction * acceleration);

    protected virtual void Explode()
    {
        if (exploded) return;
        exploded = true;
        Blast(radius, DamageKind.Explosive, GetDamageMultiplier);
        ShowExplosion(explosionFx, radius);
        explosionSound?.PlayAt(Object.Position);
        SceneReferences.Audio?.GrenadeOrExplosiveMuffleDip();
        Destroy(immediate: false);
        ShakeByExplosion();
    }
}
