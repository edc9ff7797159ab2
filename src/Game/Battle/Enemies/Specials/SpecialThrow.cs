namespace Game;

/// <summary>
/// A special attack: the soldier carries another enemy, and throws it at the target. The thrown enemy begins to fight where it lands.
/// </summary>
public sealed class SpecialThrow : SpecialActiveBase
{
    const float MostAimError = 2;
    const float SearchRadius = 0.5f;
    const float MarkRadius = 0.8f;
    const float DegreesSteeper = 8, SteepestDegrees = 78;
    const float FreeRadius = 0.6f;
    const float HandAhead = 0.5f, HandHeight = 0.8f;
    const float LongestWaitForLanding = 4;
    const int MostPlacesTried = 8;

    /// <summary>How many throws are left.</summary>
    public int count = 1;

    /// <summary>The angle of the flattest throw, in degrees. If something is in the way, the soldier throws more steeply.</summary>
    public float launchAngleDeg = 45;

    /// <summary>The soldier aims where the target will be after this many seconds.</summary>
    public float lookAheadTime = 1;

    /// <summary>The kind of enemy that the soldier throws. Its template must have a <see cref="ThrowableEnemy"/>.</summary>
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
        if (!TryFindLandingPlace(out var flight))
        {
            Finish();
            return;
        }
        base.OnPrepare();
        count--;
        LookAt(throwTarget);
        signs.ShowCircle(throwTarget, MarkRadius, prepareDuration + flight);
    }

    protected override bool IsActOver() =>
        base.IsActOver() && (phaseTimer > LongestWaitForLanding || !thrownObject.Exists() || !thrownObject.IsFlying);

    /// <summary>Called by the animation when the hand lets go.</summary>
    void Throw()
    {
        if (phase != SpecialPhase.Active || !heldObject.Exists()) return;
        FindFlattestThrow(heldObject.Object.Position, throwTarget, out var velocity, out _);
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

    bool TryFindLandingPlace(out float flight)
    {
        var target = owner.attackTarget!;
        var now = target.Object.Position;
        for (var tries = 1; ; tries++)
        {
            var aim = now + (RandomSource.InsideCircle * MostAimError).ToXZ() + target.GetVelocity() * lookAheadTime;
            if (!Navigation.Nearest(aim, SearchRadius, out throwTarget) && !Navigation.Nearest(now, SearchRadius, out throwTarget)) throwTarget = now;
            var hand = owner.Object.Position + owner.Object.Position.To(throwTarget) * HandAhead + Vector3.UnitY * HandHeight;
            var isFree = FindFlattestThrow(hand, throwTarget, out _, out flight);
            if (isFree || tries == MostPlacesTried) return isFree;
        }
    }

    /// <summary>Finds the flattest throw that nothing blocks. If every throw is blocked, returns false and the steepest one.</summary>
    bool FindFlattestThrow(Vector3 start, Vector3 to, out Vector3 velocity, out float flight)
    {
        var gravity = heldObject.Exists() ? heldObject.extraGravity : 0;
        var ahead = (start with { Y = 0 }).To(to with { Y = 0 });
        for (var degrees = launchAngleDeg; ; degrees += DegreesSteeper)
        {
            var angle = float.DegreesToRadians(degrees);
            var speed = GameUtils.SolveBallistic(start, to, angle, gravity);
            velocity = float.IsFinite(speed) ? (ahead * MathF.Cos(angle) + Vector3.UnitY * MathF.Sin(angle)) * speed : Vector3.Zero;
            if (IsThrowFree(start, velocity, Physics.Gravity * (1 + gravity), to.Y, out flight)) return true;
            if (degrees + DegreesSteeper > SteepestDegrees) return false;
        }
    }

    static bool IsThrowFree(Vector3 start, Vector3 velocity, Vector3 pull, float ground, out float flight)
    {
        const float step = 0.04f, firstChecked = 0.2f;
        for (flight = firstChecked; ; flight += step)
        {
            var place = start + velocity * flight + pull * (flight * flight / 2);
            if (place.Y < ground + FreeRadius && velocity.Y + pull.Y * flight < 0) return true;
            if (GameUtils.IsInWall(place + Vector3.UnitY * FreeRadius, FreeRadius)) return false;
        }
    }
}
