/*
 * Flies a reusable bullet and decides at each contact whether it goes on or ends. Enabled clears
 * what the last flight left; Setup must follow, because it gives the range, direction and speed.
 * Entered handles actors and Touched handles solid surfaces: both either send the bullet on,
 * through SetDirection or Ignore, or finish it through Destroy. body.DetectsCollisions is their
 * common switch, and once it is off neither handler does anything.
 */
namespace Game;

/// <summary>The bullet of a weapon. It may pierce an enemy, ricochet to the next one, or bounce off a wall.</summary>
public partial class Projectile : WeaponDamageEntity, ITouchListener
{
    const float Lifetime = 6;
    const float PlayerRangeMultiplier = 1.5f;
    const float VerticalSpreadShare = 1 / 3f;
    const float RicochetReach = 14;
    const float HoleOffset = 0.01f;
    const float UltimateStretch = 3;

    public SceneObject? visual;

    /// <summary>The effect where the bullet hits a wall or another obstacle. If null, each kind of surface shows its own effect.</summary>
    public Template? hitEnvironmentFX;

    public Template? hitTargetFX;
    public Template? bulletHoleFX;
    public SoundGroup? richochetSfx;

    public bool hasRicocheted;
    public bool hasPierced;

    /// <summary>How many rounds of its clip the weapon has used, including this shot.</summary>
    public int ammoIndex;

    public event Action? OnSetup;
    public event Action<Collider>? OnActorContactPreDestroy;
    public event Action? OnWallContactPreDestroy;

    protected Body body = null!;
    protected Vector3 direction;
    Collider myCollider = null!;
    /// <summary>
    /// Colliders that Ignore lets this bullet pass through. Enabled needs the list to undo this
    /// before the next flight.
    /// </summary>
    readonly List<Collider> ignoredColliders = [];
    readonly HashSet<Actor> ricochetedOff = [];
    float lifetimeEnd;
    float maxTravelSqr = 30;

    public Vector3 SpawnPosition { get; private set; }

    public Vector3 TargetPosition { get; private set; }

    ItemWeapon Item => weapon.weapon!;

    bool IsUltimateShot => owner is Player && UltimatePierce.IsActiveAndAutomatic(Item.GetWeaponData()!);

    protected override void Created()
    {
        body = Get<Body>()!;
        myCollider = GetInChildren<Collider>(inactiveToo: true)!;
        visual ??= Object.Find("Visual");
    }

    protected override void Enabled()
    {
        BeginFlight(body, visual);
        // Ignored pairs outlast a flight, so a reused bullet would still pass through them.
        // Colliders destroyed in the meantime are skipped.
        foreach (var ignored in ignoredColliders)
            if (ignored.Exists()) Physics.Ignore(myCollider, ignored, ignore: false);
        ignoredColliders.Clear();
        ricochetedOff.Clear();
        hasRicocheted = hasPierced = false;
        lifetimeEnd = Time.Now + Lifetime;
    }

    public override void Setup(Actor owner, WeaponInfo weapon, Vector3 aimPosition, int bulletIndex)
    {
        base.Setup(owner, weapon, aimPosition, bulletIndex);
        TargetPosition = aimPosition;
        // A player's bullet gets half as much range again: 10 becomes 15, kept as 225 to compare
        // with squared distances.
        var range = Item.GetRange() * PlayerRangeMultiplier;
        maxTravelSqr = range * range;
        SetDirection(Spread(Object.Position.To(aimPosition)));
        if (visual?.Get<BulletLook>() is { } look) (look.stretch, look.start) = (IsUltimateShot ? UltimateStretch : 1, Object.Position);
        ammoIndex = Item.GetClipSize() - weapon.ammo;
        // Raised last, because listeners such as the arc calculation read the velocity and
        // positions set above.
        OnSetup?.Invoke();
    }

    /// <summary>Makes the bullet fly in this direction. Its range is measured anew from its present position.</summary>
    public void SetDirection(Vector3 towards)
    {
        // Speed and push force are multiplied by this vector, so its length must be 1 for the
        // weapon's values to hold.
        direction = towards;
        Object.Rotation = Rotations.Look(towards);
        body.Velocity = towards * (attackModule?.GetVariedBulletSpeed(Item) ?? Item.GetProjectileSpeed());
        body.AngularVelocity = Vector3.Zero;
        SpawnPosition = Object.Position;
    }

    protected override void Frame()
    {
        // Out of time, the bullet vanishes at once. A player's bullet beyond its range flies on
        // until then, but can no longer hit.
        if (Time.Now > lifetimeEnd) Destroy(immediate: true);
        else if (body.DetectsCollisions && owner is Player
            && Vector3.DistanceSquared(SpawnPosition, Object.Position) > maxTravelSqr) body.DetectsCollisions = false;
    }

    public virtual void Entered(Collider other)
    {
        if (!body.DetectsCollisions || FindVictim(other) is not { } actor) return;
        // Made before a ricochet changes the direction, so the push follows the path that led
        // here, and hasPierced and hasRicocheted still describe earlier contacts.
        var hit = GenerateHit();
        // A hit that is already lethal stays so. The headshot is rolled only for living enemies
        // that are not minibosses.
        hit.isLethal |= actor is Enemy { alive: true } enemy && !enemy.IsMiniboss() && Item.RollHeadshot();
        other.GetInParents<IHittable>()?.Hit(hit);
        if (hitTargetFX != null) ObjectPool.Show(hitTargetFX, Object.Position, Object.Rotation);
        // A lucky roll is not enough: if no enemy can be reached, the bullet may still pierce or
        // end here.
        if (RollRicochet() && Ricochet(actor))
        {
            ricochetedOff.Add(actor);
            hasRicocheted = true;
            Ignore(other);
        }
        else if (IsUltimateShot && ((Player)owner).GetActiveAgent().GetData()?.ability == AgentAbility.PiercingShots
            || Item.RollPierce())
        {
            hasPierced = true;
            Ignore(other);
        }
        else
        {
            OnActorContactPreDestroy?.Invoke(other);
            Destroy(immediate: false);
        }
    }

    public virtual void Touched(in Contact contact)
    {
        if (!body.DetectsCollisions || !owner.Exists()) return;
        var surface = WorldReplaceable.SurfaceOf(contact.Other);
        // Shown before any ricochet or bounce, since the effect is reflected from the incoming
        // direction, which those replace.
        ShowWallHit(contact, surface);
        if (surface != SurfaceType.Foliage) LeaveHole(contact);
        if (owner.improvements.RollWallRicochet(this) && Ricochet(null)) hasRicocheted = true;
        else if (RollBounceWall(contact)) Bounce(contact);
        else
        {
            OnWallContactPreDestroy?.Invoke();
            Destroy(immediate: false);
        }
    }

    void ShowWallHit(in Contact contact, SurfaceType surface)
    {
        richochetSfx?.PlayAt(Object.Position);
        var answer = SurfaceEffects.GetEffectForCategory(surface);
        if (hitEnvironmentFX == null) answer.sound?.PlayAt(contact.Point, 1);
        SurfaceEffects.Show(hitEnvironmentFX ?? answer.template, contact, direction, surface);
    }

    void LeaveHole(in Contact contact)
    {
        if (SceneReferences.BulletHoles?.GetBulletHoleInstance(bulletHoleFX) is not { } hole) return;
        hole.Position = contact.Point + contact.Normal * HoleOffset;
        hole.Rotation = Rotations.Look(contact.Normal);
    }

    /// <summary>
    /// Turns the bullet to the nearest living enemy in reach and in sight, leaving out the excluded
    /// one and those it has already ricocheted off. If there is none, it returns false and the
    /// flight is unchanged.
    /// </summary>
    public bool Ricochet(Actor? excluded)
    {
        Enemy? nearest = null;
        var least = RicochetReach * RicochetReach;
        foreach (var enemy in GameUtils.GetLivingEnemies())
        {
            if (enemy == excluded || ricochetedOff.Contains(enemy)) continue;
            var distance = Vector3.DistanceSquared(Object.Position, enemy.targetPoint.Position);
            if (distance > least || Physics.IsBlocked(Object.Position, enemy.targetPoint.Position, Layers.SightMask)) continue;
            (nearest, least) = (enemy, distance);
        }
        if (nearest == null) return false;
        SetDirection(Object.Position.To(nearest.targetPoint.Position));
        return true;
    }

    protected virtual bool RollRicochet() => Item.RollRicochet();

    protected virtual bool RollBounceWall(in Contact contact) => Item.RollBounceWall();

    /// <summary>
    /// Mirrors the stored direction, not body.Velocity, which the collision may have altered. On a
    /// level floor, (0.6, -0.8, 0) becomes (0.6, 0.8, 0).
    /// </summary>
    protected virtual void Bounce(in Contact contact) => SetDirection(Vector3.Reflect(direction, contact.Normal));

    /// <summary>
    /// Both ways of ending run the after-hit step and the announcement, even if the bullet ran out
    /// of time without hitting anything.
    /// </summary>
    public void Destroy(bool immediate)
    {
        if (immediate) Object.Active = false;
        else EndFlight(body, visual);
        TriggerAfterHit();
        AnnounceToEnemies();
    }

    public override Vector3 GetPushForce() => direction * (Item.GetPushForce() * (IsUltimateShot ? UltimatePierce.GetKnockbackMultiplier() : 1));

    public override Vector3 GetRagdollPushForce() => direction * (Item.GetWeaponData()?.ragdollPushForce ?? 0);

    public override HitInfo GenerateHit()
    {
        var hit = base.GenerateHit();
        hit.direction = direction;
        hit.pushForce = GetPushForce();
        hit.ragdollPushForce = GetRagdollPushForce();
        hit.damageKind = DamageKind.Projectile;
        owner.improvements.ModifyProjectileDamage(hit, this);
        return hit;
    }

    Vector3 Spread(Vector3 straight)
    {
        // The angle is split evenly about the aim. Without random spread, three bullets at 10
        // degrees turn by -5, 0 and 5, and a single bullet is not turned sideways.
        var half = Item.GetSpreadAngle() / 2;
        if (half <= 0) return straight;
        var bullets = Item.GetBulletCount();
        var yaw = Item.GetWeaponData()!.spreadType switch
        {
            SpreadType.Random => RandomSource.Range(-half, half),
            _ when bullets > 1 => float.Lerp(-half, half, bulletIndex / (bullets - 1f)),
            _ => 0,
        };
        var turned = Vector3.Transform(straight, Rotations.Yaw(yaw));
        // Each bullet also tilts at random by up to a third of the half angle, about 1.7 degrees
        // for a spread of 10.
        return Vector3.Transform(turned, Rotations.About(Vector3.UnitX, RandomSource.Range(-half, half) * VerticalSpreadShare));
    }

    void Ignore(Collider struck)
    {
        ignoredColliders.Add(struck);
        Physics.Ignore(myCollider, struck);
    }
}
