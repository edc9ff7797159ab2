/*
 * Carries a rocket through two separate flights joined by a jump. Setup starts the rise without
 * collisions, and Frame counts flightTime until SwitchToFall moves the rocket above the target and
 * turns collisions on. The first touch after that leads to Explode, which deals the damage and
 * ends the flight through Despawn.
 */
namespace Game;

/// <summary>A rocket that rises out of sight, and falls on its owner's target.</summary>
[AddOn]
public sealed class VerticalRocket : WeaponDamageEntity, ITouchListener
{
    const float Shake = 0.1f;

    public float radius = 4;
    public float speed = 5;

    /// <summary>How many seconds the rocket rises.</summary>
    public float switchTime = 1;

    /// <summary>How many seconds the rocket falls.</summary>
    public float flyDownDuration = 1;

    public float weaponDamageMultiplier = 1;

    public SceneObject? visual;
    public Template? contactPointFX;
    public Template? explosionFx;
    public SoundGroup? explosionSound;

    Body body = null!;
    SphereCollider shell = null!;
    SceneObject? contactPoint;
    Vector3 offset;
    float flightTime;

    protected override void Created()
    {
        body = Get<Body>()!;
        shell = GetInChildren<SphereCollider>(inactiveToo: true)!;
        visual ??= Object.Find("Visual");
    }

    protected override void Enabled() => BeginFlight(body, visual);

    protected override void Disabled() => HideMark(ref contactPoint);

    /// <param name="offset">from the target to the landing place</param>
    public override void Setup(Actor owner, WeaponInfo weapon, Vector3 offset, int bulletIndex)
    {
        base.Setup(owner, weapon, offset, bulletIndex);
        this.offset = offset;
        flightTime = 0;
        Fly(Object.Position, Vector3.UnitY, collides: false);
    }

    /// <summary>Lets the rocket rise in this direction, not straight up. Call this after <see cref="Setup"/>.</summary>
    public void Launch(Vector3 towards) => Fly(Object.Position, towards, collides: false);

    public void Despawn(bool immediate)
    {
        if (immediate) Object.Active = false;
        else EndFlight(body, visual);
        TriggerAfterHit();
    }

    protected override void Frame()
    {
        var before = flightTime;
        flightTime += Time.Delta;
        // Comparing the times before and after this frame makes the switch happen once in a
        // flight. It needs a switchTime above 0, because flightTime starts there.
        if (before < switchTime && flightTime >= switchTime) SwitchToFall();
    }

    public void Touched(in Contact contact)
    {
        if (body.DetectsCollisions) Explode();
    }

    void SwitchToFall()
    {
        var below = owner.attackTarget.Exists() ? owner.attackTarget : owner;
        // The target's position is read now, not at launch, and later movement is not followed.
        // The offset's own Y is replaced by the fall height: target (2, 0, 3), offset (1, 0, 0),
        // speed 5 and 1 second give (3, 5, 3).
        var start = below.Object.Position + offset with { Y = speed * flyDownDuration };
        Fly(start, -Vector3.UnitY, collides: true);
        // The cast goes twice the fall height, to find ground lower than the target. If it finds
        // none, the rocket falls without a mark.
        if (Physics.CastSphere(start, shell.Radius, -Vector3.UnitY, speed * flyDownDuration * 2, out var ground, Physics.MaskOf(Object.Layer),
            triggers: false)) contactPoint = ShowMark(contactPointFX, ground.Point, radius, ground.Distance / speed);
    }

    void Fly(Vector3 from, Vector3 towards, bool collides)
    {
        (Object.Position, Object.Rotation) = (from, Rotations.Look(towards));
        body.Position = from;
        body.DetectsCollisions = collides;
        body.Velocity = towards * speed;
        // Cleared after the move, or the jump to the target would draw a streak across the stage.
        foreach (var trail in Object.AllInChildren<Trail>()) trail.Clear();
    }

    void Explode()
    {
        Blast(radius, DamageKind.Explosive, _ => weaponDamageMultiplier);
        ShowExplosion(explosionFx, radius);
        explosionSound?.PlayAt(Object.Position);
        SceneReferences.Audio?.GrenadeOrExplosiveMuffleDip();
        Despawn(immediate: false);
        // Despawn has not deactivated the object here, so the mark can't wait for Disabled.
        HideMark(ref contactPoint);
        ShakeByExplosion(Shake);
    }
}
