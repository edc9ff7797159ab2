namespace Game;

/// <summary>The soldier fires many shots in one go, along a line or over a part of a circle.</summary>
public sealed class SpecialShoot : SpecialActiveBase
{
    const float LineWidth = 0.7f;

    public float triggerInterval = 0.1f;

    public float animationSpeedMultiplier = 1;
    public int ammo = 5;

    /// <summary>Whether <see cref="angle"/> decides where the shots go. If false, the soldier aims them like its normal shots.</summary>
    public bool overrideAimPosition = true;

    /// <summary>The shots sweep over this angle. With 0 they all go to the target.</summary>
    public float angle;
    public float angleOffset;
    public float inaccuracyRadius;

    public Template<WeaponDamageEntity>? projectileOverride;

    Vector3 sweepMiddle;
    float shotTimer;
    int ammoLeft;

    public SpecialShoot() => (preparePose, actPose) = ("Aimed", "Armature|Attack");

    /// <summary>0 at the first shot, 1 at the last.</summary>
    float BurstProgress => ammoLeft == ammo || ammo < 2 ? 0 : Math.Clamp(1 - (ammoLeft - shotTimer / triggerInterval) / (ammo - 1), 0, 1);

    protected override void Created()
    {
        prepareSpecialSfx ??= Sounds.Find("Latch");
        base.Created();
    }

    protected override bool CanInterruptOwner() =>
        owner.state == SoldierState.CHASING || owner.state == SoldierState.SHOOTING && Module.state == AttackModule.State.Cooldown;

    protected override void OnPrepare()
    {
        base.OnPrepare();
        ammoLeft = ammo;
        animator.SetFloat(ActSpeed, animationSpeedMultiplier);
        if (angle == 0) signs.ShowLane(LineWidth + 2 * inaccuracyRadius, distanceLimits.Y, prepareDuration, angleOffset);
        else signs.ShowSector(MathF.Abs(angle), Module.weaponInfo!.weapon!.GetRange(), prepareDuration);
    }

    protected override void OnSetActive()
    {
        shotTimer = 0;
        if (owner.attackTarget.Exists()) sweepMiddle = Module.GetAimTarget(owner.attackTarget);
    }

    /// <summary>Does nothing when the attack begins, because each shot has a sound and a movement of its own.</summary>
    protected override void ShowAct() { }

    protected override bool IsActOver() => ammoLeft == 0 && shotTimer > triggerInterval;

    public override void Process()
    {
        base.Process();
        if (phase == SpecialPhase.Active && owner.attackTarget.Exists()) LookAt(CalculateAimPosition());
    }

    protected override void FixedStep()
    {
        if (!IsActing || !owner.attackTarget.Exists()) return;
        shotTimer += Time.Delta;
        if (ammoLeft < 1 || shotTimer <= triggerInterval) return;
        ShootOnce();
        shotTimer -= triggerInterval;
    }

    public Vector3 CalculateAimPosition()
    {
        if (!owner.attackTarget.Exists()) return Module.GetAimPosition();
        if (Module.GetTargetActor() == null) Module.SetTarget(owner.attackTarget);
        if (!overrideAimPosition)
        {
            Module.UpdateAim();
            return Module.GetAimPosition();
        }
        var aimed = Module.GetAimTarget(owner.attackTarget);
        if (angle == 0) return aimed;
        // The shots stay in the marked sector, even if the target leaves it.
        if (phase == SpecialPhase.Active) aimed = sweepMiddle;
        var turn = (BurstProgress - 0.5f) * angle + angleOffset;
        return Object.Position + Vector3.Transform(aimed - Object.Position, Rotations.Yaw(turn));
    }

    void ShootOnce()
    {
        var aim = CalculateAimPosition() + (RandomSource.InsideCircle * inaccuracyRadius).ToXZ();
        ammoLeft--;
        PlayAct();
        Module.FireAt(aim, projectileOverride);
    }
}
