namespace Game;

/// <summary>Throws somebody, or something, that gets up where it lands and fights. Once in his life, unless he carries more.</summary>
public sealed class SpecialThrow : SpecialActiveBase
{
    /// <summary>Metres around the foreseen place, and how near one must be able to stand.</summary>
    const float Scatter = 2, OnGround = 0.5f;

    /// <summary>Metres, of the circle where it lands.</summary>
    const float MarkRadius = 0.8f;

    /// <summary>How often he can.</summary>
    public int count = 1;

    public float launchAngleDeg = 45;

    /// <summary>How far ahead he thinks, in seconds.</summary>
    public float lookAheadTime = 1;

    /// <summary>The kind that he throws: a machine that is made for it.</summary>
    public EnemyType thrown = EnemyType.EngineerCaseTurret;

    /// <summary>Where he carries it.</summary>
    public BodyBone carriedIn = BodyBone.LeftHand;

    ThrowableEnemy? heldObject;
    Vector3 throwTarget;

    protected override bool GoesOverWalls => true;

    /// <summary>Where the ground says that it will land.</summary>
    public Vector3 Mark => throwTarget;

    public SpecialThrow()
    {
        (lookAtTarget, animationSet, glowsAt) = (false, AnimationController.SpecialKind.B, BodyBone.LeftHand);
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
        base.OnPrepare();
        count--;
        throwTarget = FindPlace();
        LookAt(throwTarget);
        signs.ShowCircle(throwTarget, MarkRadius, prepareDuration + 1);
    }

    /// <summary>His hand has come to the front.</summary>
    void Throw()
    {
        if (phase != SpecialPhase.Active || !heldObject.Exists()) return;
        var (start, angle) = (heldObject.Object.Position, float.DegreesToRadians(launchAngleDeg));
        var speed = GameUtils.SolveBallistic(start, throwTarget, angle, heldObject.extraGravity);
        if (!float.IsFinite(speed)) speed = 0;
        var ahead = (start with { Y = 0 }).To(throwTarget with { Y = 0 });
        heldObject.Throw((ahead * MathF.Cos(angle) + Vector3.UnitY * MathF.Sin(angle)) * speed, owner);
        heldObject = null;
    }

    public override void Finish()
    {
        base.Finish();
        if (count >= 1 && !heldObject.Exists()) TakeAnother();
    }

    /// <summary>A fresh one for each throw.</summary>
    void TakeAnother()
    {
        var hand = GetInChildren<Figure>()?.Bone(carriedIn) ?? owner.targetPoint;
        var carried = EnemyTemplates.Get(thrown).Build();
        (carried.Parent, carried.LocalPosition) = (hand, Vector3.Zero);
        heldObject = carried.Get<ThrowableEnemy>()!;
        heldObject.Setup();
        carried.Wake();
    }

    /// <summary>Where the target is going, or where it is, if one can stand there.</summary>
    Vector3 FindPlace()
    {
        var target = owner.attackTarget!;
        var now = target.Object.Position;
        var then = now + (RandomSource.InsideCircle * Scatter).ToXZ() + target.GetVelocity() * lookAheadTime;
        return Navigation.Nearest(then, OnGround, out var place) || Navigation.Nearest(now, OnGround, out place) ? place : now;
    }
}
