namespace Game;

/// <summary>The soldier leaps to the place where its target is going. A circle marks the landing.</summary>
public sealed class SpecialJump : SpecialActiveBase, ITouchListener
{
    const float Margin = 0.3f;
    const float HighestWall = 1.2f;
    const float FallSpeed = 8;

    /// <summary>
    /// In m/s. Before a high wall, the soldier leaps nearly on the spot. It is still in the air long enough for the agent to get away.
    /// </summary>
    const float LeastRise = 4;

    /// <summary>
    /// Until this time before the landing, the soldier touches nothing. Otherwise it would not get over low cover and other fighters.
    /// </summary>
    const float TouchesBeforeLanding = 0.1f;

    /// <summary>The leap's animation stops here until the soldier lands. 0 is the start of the animation, and 1 is the end.</summary>
    const float HeldAt = 0.9f;

    /// <summary>How much stronger gravity is during the jump. 0 is the usual gravity, and 1 doubles it.</summary>
    public float extraGravity;

    public float launchAngleDeg = 45;
    public float lookAheadTime = 1;

    public Template? landFX;
    public float damageRadius = 3;
    public float damageMultiplier = 1;
    public float pushForce = 10;
    public SoundEffect? jumpSfx, landSfx;

    Walker walker = null!;
    Body body = null!;
    Vector3 takeOff, heldVelocity;
    float flown, ignoreCollisionsTime;
    bool isFlying;

    protected override bool GoesOverWalls => true;

    public SpecialJump() => (distanceLimits, duration, glowsAt, preparePose, actPose) = (new(3, 8), 3, BodyBone.Hips, "SpecialSquat", "SpecialLeap");

    protected override void Created()
    {
        prepareSpecialSfx ??= Sounds.Find("Breath");
        jumpSfx ??= Sounds.Find("Whistle");
        landSfx ??= Sounds.Find("CompanySlam");
        landFX ??= ContentLibrary.Game.Template("Dust");
        base.Created();
        (walker, body) = (Get<Walker>()!, Get<Body>()!);
    }

    protected override void OnSetActive()
    {
        takeOff = Object.Position;
        var to = FindLanding();
        var angle = float.DegreesToRadians(launchAngleDeg);
        var speed = GameUtils.SolveBallistic(takeOff, to, angle, extraGravity);
        var rise = MathF.Max(LeastRise, float.IsFinite(speed) ? speed * MathF.Sin(angle) : 0);
        var flight = 2 * rise / -(Physics.Gravity.Y * (1 + extraGravity));
        (isFlying, flown) = (true, 0);
        walker.MovesObject = false;
        body.IsKinematic = false;
        body.DetectsCollisions = false;
        body.KeepsUpright = true;
        body.Velocity = ((to - takeOff) / flight) with { Y = rise };
        jumpSfx?.PlayAt(takeOff, 1);
        LookAt(to);
        ignoreCollisionsTime = flight - TouchesBeforeLanding;
        signs.ShowCircle(to, damageRadius, flight);
    }

    protected override void FixedStep()
    {
        if (!isFlying) return;
        if (owner.canAct == body.IsKinematic) Hang(!owner.canAct);
        if (body.IsKinematic) return;
        flown += Time.Delta;
        if (!body.DetectsCollisions && flown >= ignoreCollisionsTime) body.DetectsCollisions = true;
        if (body.UsesGravity) body.AddAcceleration(Physics.Gravity * extraGravity);
    }

    public override void SpecialUpdate()
    {
        base.SpecialUpdate();
        if (phase == SpecialPhase.Active && animator.NormalizedTime() >= HeldAt) animator.Speed = 0;
    }

    public void Touched(in Contact contact)
    {
        if (isFlying && IsActing && body.DetectsCollisions) Recover();
    }

    protected override void OnRecover()
    {
        base.OnRecover();
        StandUp();
        Land();
    }

    public override void Finish()
    {
        StandUp();
        base.Finish();
    }

    /// <summary>Returns the place where the soldier will land. The soldier does not jump over high walls, but lands in front of them.</summary>
    Vector3 FindLanding()
    {
        if (!owner.attackTarget.Exists()) return Object.Position;
        var now = owner.attackTarget.Object.Position;
        var then = now + owner.attackTarget.GetVelocity() * lookAheadTime;
        var place = Navigation.Nearest(then, Margin, out _) ? then : now;
        var radius = walker.WorldRadius;
        var (way, length) = (takeOff.To(place), Vector3.Distance(takeOff, place));
        if (Physics.CastSphere(takeOff + Vector3.UnitY * (HighestWall + radius), radius, way, length, out var wall, Layers.EnvironmentMask,
            triggers: false))
            place = takeOff + way * MathF.Max(0, wall.Distance - Margin);
        return FindRoom(place);
    }

    /// <summary>Returns the nearest place from which the soldier can walk on, so that it is never caught in a gap.</summary>
    Vector3 FindRoom(Vector3 place) => Navigation.SurfaceAt(takeOff)?.NearestReachable(takeOff, place, walker.WorldRadius) ?? place;

    /// <summary>Stops the soldier in the air, or lets the soldier fly on.</summary>
    void Hang(bool hangs)
    {
        if (hangs) heldVelocity = body.Velocity;
        body.IsKinematic = hangs;
        if (!hangs) body.Velocity = heldVelocity;
    }

    void StandUp()
    {
        if (!isFlying) return;
        isFlying = false;
        body.Stop();
        body.IsKinematic = true;
        body.DetectsCollisions = true;
        body.KeepsUpright = false;
        walker.MovesObject = true;
        // A dead soldier falls from where it was.
        if (!owner.alive) return;
        var (place, visual) = (Object.Position, Object.Find("Visual")!);
        owner.Teleport(FindRoom(GameUtils.GetGroundPoint(place + Vector3.UnitY)), continuous: true);
        // After a stun, or on top of the agent or a box, the figure still has to come down.
        visual.Position = place;
        visual.MoveLocalTo(Vector3.Zero, Vector3.Distance(place, Object.Position) / FallSpeed);
    }

    void Land()
    {
        foreach (var actor in FindVictims(owner.targetPoint.Position, damageRadius).Distinct())
        {
            var hit = GenerateHit(actor, damageMultiplier);
            hit.damageKind = DamageKind.Explosive;
            if (pushForce > 0) hit.pushForce = (hit.direction with { Y = 0 }) * pushForce;
            actor.Hit(hit);
        }
        landSfx?.PlayAt(Object.Position, 1);
        if (landFX != null) ObjectPool.Show(landFX, Object.Position, scale: 2 * damageRadius);
        ShakeGround();
    }
}
