/*
 * Gives turrets their targeting and turning, and a shooting kind its work in each frame. A turret
 * takes the player as its target on seeing him, on being hit by him, or on hearing an announcement
 * nearby, and keeps that target until ClearAttackTarget runs, for example at the player's death.
 * ShootingTurret.Frame turns the top part, then calls Work, then tries to attack.
 */
namespace Game;

public abstract class Turret : Enemy
{
    /// <summary>How fast the turret turns without a target, in degrees a second.</summary>
    public float idleRotationSpeed = 30;

    /// <summary>How fast the turret turns towards its target, in degrees a second.</summary>
    public float targetedRotationSpeed = 100;

    protected Machine machine = null!;
    protected SceneObject rotatingPart = null!;

    /// <summary>How far the turret sees, in metres.</summary>
    float visionRange = 10;

    Obstacle? obstacle;

    protected override void Created()
    {
        machine = Get<Machine>()!;
        rotatingPart = machine.Part(Machine.Top);
        base.Created();
    }

    protected override void Started()
    {
        base.Started();
        visionRange = Get<EnemyDetection>()!.reach;
        obstacle = Get<Obstacle>();
        // Destroyed removes this handler again; otherwise the player's event would keep calling a
        // destroyed turret.
        if (SceneReferences.Player is { } player) player.OnDied += ClearAttackTarget;
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        if (SceneReferences.Player is { } player) player.OnDied -= ClearAttackTarget;
    }

    public virtual void ClearAttackTarget() => attackTarget = null;

    public override void OnPlayerEnterVision(Player player)
    {
        // Sight never replaces a target that the turret already has.
        if (attackTarget == null && player.alive && player.IsTargetingActive() && CanSeeTarget(player, visionRange)) attackTarget = player;
    }

    public override bool Hit(HitInfo hit)
    {
        if (hit.owner is Player player)
        {
            // A hit sets the target without a test of sight or distance, so a shot from beyond
            // visionRange also wakes the turret.
            attackTarget ??= player;
            Announce(Corvane.gameConfig.enemy_alert_hit_range);
        }
        return base.Hit(hit);
    }

    public override void OnReceiveAnnouncement(Vector3 place, float loudness)
    {
        // Loudness is a radius: with 15, turrets up to 15 away react. Both sides are squared,
        // which spares a square root.
        if (alive && attackTarget == null && Vector3.DistanceSquared(place, Object.Position) <= loudness * loudness)
            attackTarget = SceneReferences.Player;
    }

    public override void LostAllHealth()
    {
        // Tested before the base call, so that a second call on a dead turret makes no new
        // announcement.
        if (alive)
        {
            Announce(Corvane.gameConfig.enemy_alert_death_range);
            obstacle?.IsEnabled = false;
        }
        base.LostAllHealth();
    }

    protected void TurnIdly()
    {
        if (canAct) rotatingPart.LocalRotation *= Rotations.Yaw(idleRotationSpeed * Time.Delta);
    }

    protected void TurnTowards(Quaternion look)
    {
        // The step is limited by time: at 100 degrees a second, a frame of 0.02 seconds turns the
        // part by at most 2 degrees.
        if (canAct) rotatingPart.Rotation = Rotations.Towards(rotatingPart.Rotation, look, targetedRotationSpeed * Time.Delta);
    }

    protected static void Recoil(SceneObject barrel, float back, float forward)
    {
        const float way = 0.3f;
        // Both moves are relative. Finishing an earlier recoil first brings the barrel back to
        // rest; otherwise quick shots would shift it for good.
        Tween.Complete(barrel);
        Tween.Sequence(barrel).Append(barrel.MoveLocalBy(new(0, 0, -way), back).With(Ease.OutQuad))
            .Append(barrel.MoveLocalBy(new(0, 0, way), forward).With(Ease.InQuad));
    }
}

/// <summary>A turret that turns towards its target and fires its weapon.</summary>
public abstract class ShootingTurret : Turret
{
    protected override void Frame()
    {
        base.Frame();
        if (!alive || attackModule is not { weaponInfo: not null } module) return;
        // Height is removed, so the turret only turns sideways. A point straight above or below
        // leaves a zero vector, which has no direction, and the turret turns idly.
        var aim = (module.GetAimPosition() - targetPoint.Position).WithY(0);
        if (attackTarget == null || aim == Vector3.Zero) TurnIdly();
        else TurnTowards(Rotations.Look(aim));
        Work(module);
        if (attackTarget != null && canAct) module.TryAttacking(attackTarget);
    }

    /// <summary>
    /// Runs in each frame while the turret lives and has a weapon, even without a target or when it
    /// can't act.
    /// </summary>
    protected virtual void Work(AttackModule module) { }
}
