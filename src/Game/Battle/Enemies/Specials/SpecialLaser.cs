/*
 * Sweeps a damaging ray over a sector around one stored aim point. OnPrepare picks the side on
 * which the sweep begins, and OnSetActive takes a ray from the object pool and stores the target's
 * position. While the phase is Active, SpecialUpdate turns the body after the ray, LateFrame
 * recalculates where the ray ends, and FixedStep deals damage up to that stored end. DamageTick
 * relies on an end from UpdateBeam, so OnSetActive calls that once right away. SwitchOff gives up
 * the ray on recovery, finish and destruction.
 */
namespace Game;

/// <summary>A special attack: the soldier sweeps a ray across the target's position. The ray does not follow a target that moves away.</summary>
public sealed class SpecialLaser : SpecialActiveBase
{
    const float LineWidth = 0.25f;
    const float FollowSpeed = 400;

    /// <summary>The ray's damage per second at level 1. It grows with the soldier's level.</summary>
    public float damagePerSecond = 200;

    public float distance = 20;

    /// <summary>
    /// Seconds between damage ticks. Each tick deals damagePerSecond * triggerInterval, 20 with the
    /// defaults before the level's multiplier, so a change here leaves the damage per second alone.
    /// </summary>
    public float triggerInterval = 0.1f;
    public float sweepAngle = 90;

    /// <summary>The ray's radius.</summary>
    public float laserWidth = 0.2f;

    public Template? laserTemplate;
    public Template? environmentCollisionFX;
    public SoundEffect? laserSfx;

    /// <summary>The ray begins near this bone.</summary>
    public BodyBone aimBone = BodyBone.Head;

    /// <summary>The place where the ray begins, relative to the bone.</summary>
    public Vector3 spawnOffset = new(0, 0.2f, 0.25f);

    SceneObject spawnPos = null!;
    SceneObject? laser;
    Vector3 aimPoint, beamEnd;
    float damageTimer, sweepDirection = 1;

    public SpecialLaser() => (glowsAt, preparePose, actPose) = (BodyBone.Head, "SpecialOpen", "SpecialShine");

    protected override void Created()
    {
        prepareSpecialSfx ??= Sounds.Find("Hum");
        laserSfx ??= Sounds.Find("CompanyLaser");
        laserTemplate ??= ContentLibrary.Game.Template("CompanySweep");
        environmentCollisionFX ??= ContentLibrary.Game.Template("WallHit");
        base.Created();
        var bone = GetInChildren<Figure>()?.Bone(aimBone) ?? owner.targetPoint;
        spawnPos = new SceneObject("Laser") { Parent = bone, LocalPosition = spawnOffset }.Wake();
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        SwitchOff();
    }

    protected override void OnPrepare()
    {
        base.OnPrepare();
        sweepDirection = RandomSource.Value > 0.5f ? 1 : -1;
        signs.ShowSector(sweepAngle, distance, prepareDuration, isEarlyWarning: true);
        // The lane marks the edge where the sweep begins, the angle that GetBeamTarget gives at
        // progress 0.
        signs.ShowLane(LineWidth, distance, prepareDuration, turn: -sweepAngle / 2 * sweepDirection);
    }

    protected override void OnSetActive()
    {
        laser = ObjectPool.Show(laserTemplate!, spawnPos.Position);
        damageTimer = 0;
        if (owner.attackTarget.Exists()) aimPoint = owner.attackTarget.targetPoint.Position;
        laserSfx?.PlayAt(Object.Position, 1);
        UpdateBeam();
    }

    public override void SpecialUpdate()
    {
        base.SpecialUpdate();
        if (phase == SpecialPhase.Active) LookAt(GetBeamTarget(), FollowSpeed * Time.Delta);
    }

    /// <summary>The ray begins at a bone. The animation moves this bone first, and then the ray is updated.</summary>
    protected override void LateFrame()
    {
        if (phase == SpecialPhase.Active) UpdateBeam();
    }

    protected override void FixedStep()
    {
        if (!IsActing) return;
        damageTimer += Time.Delta;
        if (damageTimer < triggerInterval) return;
        // Subtracting instead of setting to 0 carries the surplus over: 0.11 s leaves 0.01 s for
        // the next tick.
        damageTimer -= triggerInterval;
        DamageTick();
    }

    protected override void OnRecover()
    {
        base.OnRecover();
        SwitchOff();
    }

    public override void Finish()
    {
        base.Finish();
        SwitchOff();
    }

    void SwitchOff()
    {
        if (laser.Exists()) laser.Active = false;
        // The pool may show this object again for another user, so the reference is dropped.
        // Repeated calls then do nothing.
        laser = null;
    }

    Vector3 GetBeamTarget()
    {
        // With 90 degrees and direction 1, progress 0, 0.5 and 1 give turns of -45, 0 and 45, so
        // the ray crosses aimPoint halfway through.
        var turn = (GetPhaseProgress() - 0.5f) * sweepAngle * sweepDirection;
        return spawnPos.Position + Vector3.Transform(aimPoint - spawnPos.Position, Rotations.Yaw(turn));
    }

    void UpdateBeam()
    {
        if (!laser.Exists()) return;
        laser.Position = spawnPos.Position;
        beamEnd = CastBeam(spawnPos.Position, GetBeamTarget());
        laser.Get<LightningRenderer>()?.SetEndpoint(beamEnd);
    }

    /// <summary>Returns the point where the ray hits a wall or a victim. If the ray hits nothing, returns <paramref name="to"/>.</summary>
    Vector3 CastBeam(Vector3 from, Vector3 to)
    {
        // A wall counts up to the full distance, even beyond the aim point. After that, a victim
        // counts only if it is nearer than the current end, so the closest one wins in whatever
        // order the hits come.
        var end = Physics.CastRay(from, to - from, distance, out var wall, Layers.EnvironmentMask, triggers: false) ? wall.Point : to;
        var buffer = new Hits();
        Span<CastHit> hits = buffer;
        var count = Physics.CastRay(from, to - from, distance, hits, Layers.LAYER_HITBOX_MASK);
        foreach (ref readonly var hit in hits[..count])
            if (IsVictim(hit.Collider) && hit.Distance < Vector3.Distance(from, end)) end = hit.Point;
        return end;
    }

    void DamageTick()
    {
        var from = spawnPos.Position;
        var buffer = new Hits();
        Span<CastHit> hits = buffer;
        // The sphere gives the damage the ray's thickness, and the cast goes no further than the
        // visible ray.
        var count = Physics.CastSphere(from, laserWidth, beamEnd - from, Vector3.Distance(from, beamEnd), hits, Layers.LAYER_HITBOX_MASK);
        foreach (ref readonly var hit in hits[..count])
            if (IsVictim(hit.Collider))
                hit.Collider.GetInParents<IHittable>()!.Hit(new()
                {
                    damage = damagePerSecond * triggerInterval * EnemyStats.GetDamageMultiplier(owner.level), owner = owner,
                    direction = from.To(beamEnd),
                });
        if (environmentCollisionFX != null) ObjectPool.Show(environmentCollisionFX, beamEnd, Rotations.Look(from - beamEnd));
    }

    /// <summary>
    /// Colliders without an Actor above them, the soldier's own, and those of actors it cannot hit
    /// neither stop the ray nor take damage.
    /// </summary>
    bool IsVictim(Collider touched) => touched.GetInParents<Actor>() is { } actor && actor != owner && owner.CanHit(actor);

    /// <summary>
    /// Holds 20 hits inside the struct itself, so the frequent casts need no array on the heap.
    /// </summary>
    [System.Runtime.CompilerServices.InlineArray(20)]
    struct Hits
    {
        CastHit first;
    }
}
