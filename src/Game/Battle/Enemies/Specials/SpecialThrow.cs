namespace Game;

/// <summary>The soldier throws another enemy, which begins to fight where it lands.</summary>
public sealed class SpecialThrow : SpecialActiveBase
{
    /// <summary>The soldier's aim is off by up to this many metres.</summary>
    const float Scatter = 2;

    /// <summary>The soldier looks for walkable ground within this many metres of the landing place.</summary>
    const float OnGround = 0.5f;

    /// <summary>The radius of the mark at the landing place, in metres.</summary>
    const float MarkRadius = 0.8f;

    /// <summary>If something is in the way of a throw, the next try is steeper by this many degrees.</summary>
    const float Steeper = 8;

    /// <summary>The steepest throw, in degrees.</summary>
    const float Steepest = 78;

    /// <summary>The radius that must be free around a thrown enemy, in metres.</summary>
    const float Room = 0.6f;

    /// <summary>Where the hand lets go, in metres: ahead of the thrower and above the ground.</summary>
    const float HandAhead = 0.5f, HandHeight = 0.8f;

    /// <summary>The attack ends after this many seconds, even if the thrown enemy has not landed.</summary>
    const float LongestFlight = 4;

    /// <summary>At most this many landing places are tried.</summary>
    const int Tries = 8;

    /// <summary>How many throws the soldier has left.</summary>
    public int count = 1;

    public float launchAngleDeg = 45;

    /// <summary>How far ahead the target's movement is predicted, in seconds.</summary>
    public float lookAheadTime = 1;

    /// <summary>The kind must have a <see cref="ThrowableEnemy"/>.</summary>
    public EnemyType thrown = EnemyType.EngineerCaseTurret;

    ThrowableEnemy? heldObject, thrownObject;
    Vector3 throwTarget;

    protected override bool GoesOverWalls => true;

    public Vector3 Mark => throwTarget;

    public SpecialThrow()
    {
        lookAtTarget = false;
        animationSet = AnimationController.SpecialKind.B;
        glowsAt = BodyBone.LeftHand;
        distanceLimits = new(5, 14);
    }

    protected override void Created()
    {
        prepareSpecialSfx ??= Sounds.Find("Heave");
        base.Created();
        GetInChildren<AnimationWeaponEvents>()!.OnSpecial += Throw;
        TakeAnother();
    }

    public override bool ShouldActivate() => count >= 1 && base.ShouldActivate();

    protected override bool CanInterruptOwner() => owner.state is SoldierState.CHASING or SoldierState.SHOOTING;

    protected override void OnPrepare()
    {
        if (!FindPlace(out var flight))
        {
            Finish();
            return;
        }
        base.OnPrepare();
        count--;
        LookAt(throwTarget);
        signs.ShowCircle(throwTarget, MarkRadius, prepareDuration + flight);
    }

    /// <summary>The attack lasts until the thrown enemy has landed.</summary>
    protected override bool IsActOver() =>
        base.IsActOver() && (phaseTimer > LongestFlight || !thrownObject.Exists() || !thrownObject.IsFlying);

    /// <summary>Called by the clip when the hand lets go.</summary>
    void Throw()
    {
        if (phase != SpecialPhase.Active || !heldObject.Exists()) return;
        FindWay(heldObject.Object.Position, throwTarget, out var velocity, out _);
        heldObject.Throw(velocity, owner);
        (thrownObject, heldObject) = (heldObject, null);
    }

    public override void Finish()
    {
        base.Finish();
        if (count >= 1 && !heldObject.Exists()) TakeAnother();
    }

    void TakeAnother()
    {
        var hand = GetInChildren<Figure>()?.Bone(BodyBone.LeftHand) ?? owner.targetPoint;
        var carried = EnemyTemplates.Get(thrown).Build();
        (carried.Parent, carried.LocalPosition) = (hand, Vector3.Zero);
        heldObject = carried.Get<ThrowableEnemy>()!;
        heldObject.Setup();
        carried.Wake();
    }

    /// <returns>false if something is in the way of every throw, for example a tree</returns>
    bool FindPlace(out float flight)
    {
        var target = owner.attackTarget!;
        var now = target.Object.Position;
        for (var turn = 1; ; turn++)
        {
            var then = now + (RandomSource.InsideCircle * Scatter).ToXZ() + target.GetVelocity() * lookAheadTime;
            if (!Navigation.Nearest(then, OnGround, out throwTarget) && !Navigation.Nearest(now, OnGround, out throwTarget)) throwTarget = now;
            var hand = owner.Object.Position + owner.Object.Position.To(throwTarget) * HandAhead + Vector3.UnitY * HandHeight;
            var isFree = FindWay(hand, throwTarget, out _, out flight);
            if (isFree || turn == Tries) return isFree;
        }
    }

    /// <summary>The flattest throw that nothing stops.</summary>
    /// <returns>false when something stops every throw; the velocity is then that of the steepest throw</returns>
    bool FindWay(Vector3 start, Vector3 to, out Vector3 velocity, out float flight)
    {
        var gravity = heldObject.Exists() ? heldObject.extraGravity : 0;
        var ahead = (start with { Y = 0 }).To(to with { Y = 0 });
        for (var degrees = launchAngleDeg; ; degrees += Steeper)
        {
            var angle = float.DegreesToRadians(degrees);
            var speed = GameUtils.SolveBallistic(start, to, angle, gravity);
            velocity = float.IsFinite(speed) ? (ahead * MathF.Cos(angle) + Vector3.UnitY * MathF.Sin(angle)) * speed : Vector3.Zero;
            if (IsFree(start, velocity, Physics.Gravity * (1 + gravity), to.Y, out flight)) return true;
            if (degrees + Steeper > Steepest) return false;
        }
    }

    static bool IsFree(Vector3 start, Vector3 velocity, Vector3 pull, float ground, out float flight)
    {
        const float step = 0.04f, leaves = 0.2f;
        for (flight = leaves; ; flight += step)
        {
            var place = start + velocity * flight + pull * (flight * flight / 2);
            if (place.Y < ground + Room && velocity.Y + pull.Y * flight < 0) return true;
            if (GameUtils.IsInWall(place + Vector3.UnitY * Room, Room)) return false;
        }
    }
}
