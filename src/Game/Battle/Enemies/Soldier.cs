/*
 * Runs an enemy soldier as a state machine. In each frame, ChooseState picks the state from the
 * target, the distance and the weapon, and RunState then sets the speed, resets timers and calls
 * the method for that state. Sight, noise and hits arrive between these steps through the event
 * methods, which set attackTarget and targetConfirmed for the next choice. A target that is only
 * noticed leads to LOOKING, a confirmed one to chasing or shooting. A special attack takes over
 * until it calls FinishSpecial.
 */
namespace Game;

public enum SoldierState
{
    PATROLLING = 0,
    CHASING = 1,
    SHOOTING = 2,

    /// <summary>The soldier has noticed the agent, but is not sure yet.</summary>
    LOOKING = 3,

    STRAFING = 4,

    /// <summary>The soldier has lost the agent, and forgets it soon. At present no soldier enters this state.</summary>
    LOST = 5,

    SPECIAL = 6,
    NONE = 7,
}

/// <summary>
/// An enemy soldier. It patrols until it notices the agent. It attacks when it has seen the agent for a moment, heard a noise or been hit.
/// </summary>
public partial class Soldier : AgentEnemy
{
    const float ChaseShare = 0.8f;
    const float ReactionTurnTime = 0.15f, AimTurnTime = 0.075f, LookTurnTime = 0.25f;
    const float LostDuration = 1.5f;

    public SoundEffect? alertedSound;
    public float detectionRange = 10;

    /// <summary>Seconds until the soldier is sure of what it sees.</summary>
    public float detectionInterval = 1;

    /// <summary>Before its first shot, the soldier turns towards its target for this many seconds.</summary>
    public float reactionInterval = 0.33f;

    /// <summary>When the soldier is hit, other enemies within this many metres hear it.</summary>
    public float announceHit = 3;

    /// <summary>When the soldier dies, other enemies within this many metres hear it.</summary>
    public float announceDeath = 5;

    public float listenShotDistMultiplier = 1;
    /// <summary>
    /// If set, the cooldown counts as busy, so the soldier stays in SHOOTING until the weapon has
    /// reloaded.
    /// </summary>
    public bool mustFinishReloading;

    /// <summary>
    /// The special attack's component fills this in itself. It stays null for a soldier without
    /// one.
    /// </summary>
    public ISpecial? special;

    public SoldierState state = SoldierState.LOOKING;

    protected EnemyPatrol? patrol;
    /// <summary>
    /// False while the target is only noticed. TargetLock sets it, and LoseAttackTarget clears it.
    /// </summary>
    bool targetConfirmed;
    float detectionTimer, lostTimer, reactionTimer;
    Vector3 lastKnownTargetPosition;

    protected override void Created()
    {
        base.Created();
        patrol = GetInChildren<EnemyPatrol>();
        var balance = Corvane.gameConfig;
        // A configured value replaces the soldier's own only if it is above zero, so zero keeps
        // the field as it is.
        if (balance.enemy_sight_range > 0) detectionRange = balance.enemy_sight_range;
        if (balance.enemy_alert_hit_range > 0) announceHit = balance.enemy_alert_hit_range;
        if (balance.enemy_alert_death_range > 0) announceDeath = balance.enemy_alert_death_range;
        if (balance.enemy_alert_player_fire_range_multiplier > 0) listenShotDistMultiplier = balance.enemy_alert_player_fire_range_multiplier;
    }

    protected override void Started()
    {
        base.Started();
        if (mustFinishReloading && attackModule != null) attackModule.CanShootAfterReload += CanShootAfterReload;
    }

    protected override void Frame()
    {
        base.Frame();
        if (!alive)
        {
            // A special attack that is running when the soldier dies still needs this call,
            // because SpecialUpdate is where it notices the death and finishes.
            special?.SpecialUpdate();
            return;
        }
        if (!canAct) return;
        if (SceneReferences.LevelController?.currentStage is not { state: StageState.STARTED or StageState.FAILED or StageState.COMPLETED } stage)
            return;
        ChooseState(stage);
        RunState();
    }

    public virtual float GetAttackRange() => attackModule?.weaponInfo?.weapon?.GetRange() ?? 0;

    /// <summary>
    /// The share applies to the squared range, so the distance itself shrinks less: a range of 10
    /// gives 80, which is about 8.9 and not 8.
    /// </summary>
    public virtual float GetSqrShootDistance() => ChaseShare * GetAttackRange() * GetAttackRange();

    public bool IsSure => targetConfirmed && attackTarget != null;

    public bool IsSpecial() => state == SoldierState.SPECIAL;

    public override bool IsAttacking() => base.IsAttacking() || IsSpecial();

    /// <summary>Ends the soldier's special attack. The soldier then chases its target.</summary>
    public void FinishSpecial()
    {
        // A special attack also finishes when its soldier dies, and a dead soldier must not start
        // walking again.
        if (!alive) return;
        walker.IsStopped = false;
        DoChase();
        state = SoldierState.CHASING;
    }

    void ChooseState(Stage stage)
    {
        // Nothing here ends a special attack. FinishSpecial has to set another state, or the
        // soldier stays in this one.
        if (state == SoldierState.SPECIAL) return;
        if (special?.ShouldActivate() ?? false) state = SoldierState.SPECIAL;
        else if (attackTarget == null) state = SoldierState.PATROLLING;
        else if (stage.state != StageState.STARTED || state == SoldierState.SHOOTING && IsBusy) return;
        else if (!targetConfirmed) state = SoldierState.LOOKING;
        else
        {
            var range = GetAttackRange();
            // Shooting goes on for longer than it takes to begin, so a target near the limit
            // doesn't make the soldier switch in each frame. With a range of 10, it begins at a
            // squared distance of up to 80 and goes on up to 100.
            var limit = state == SoldierState.SHOOTING ? range * range : GetSqrShootDistance();
            var distance = Vector3.DistanceSquared(targetPoint.Position, attackTarget.targetPoint.Position);
            if (distance > limit || !CanShootTarget(attackTarget, float.MaxValue)) state = SoldierState.CHASING;
            else ShootOrStrafe();
        }
    }

    protected virtual bool IsBusy => attackModule!.state switch
    {
        AttackModule.State.None => false,
        AttackModule.State.Cooldown => mustFinishReloading,
        _ => true,
    };

    void RunState()
    {
        var factor = mods.GetMoveSpeedFactor();
        walker.Acceleration = state == SoldierState.STRAFING ? StrafeAcceleration : acceleration;
        walker.Speed = factor * state switch
        {
            SoldierState.STRAFING => StrafeSpeed,
            SoldierState.PATROLLING => walkSpeed,
            _ => runSpeed,
        };
        // Each return to SHOOTING, also after a step aside, starts with a new reaction time.
        if (state != SoldierState.SHOOTING) reactionTimer = 0;
        if (state != SoldierState.STRAFING) strafing = false;
        // The timer must survive both states, because ShootOrStrafe would otherwise fall back to
        // SHOOTING in the middle of a step.
        if (state is not (SoldierState.STRAFING or SoldierState.SHOOTING)) strafeTimer = 0;

        switch (state)
        {
            case SoldierState.PATROLLING: DoPatrol(); break;
            case SoldierState.CHASING: DoChase(); break;
            case SoldierState.SHOOTING: DoShoot(); break;
            case SoldierState.LOOKING: DoLook(); break;
            case SoldierState.STRAFING: DoStrafe(); break;
            case SoldierState.LOST: DoLost(); break;
            case SoldierState.SPECIAL: special?.Process(); break;
        }
        special?.SpecialUpdate();
    }

    protected virtual void DoPatrol() => patrol?.Act();

    public virtual void DoChase()
    {
        // The position is refreshed before it is used. If the target no longer exists, the soldier
        // heads for the last position it knew.
        RefreshTargetPosition();
        GoWithinReach(lastKnownTargetPosition);
        FaceTheWay();
        BreakOffAttack();
    }

    protected virtual void DoShoot()
    {
        StopMoving();
        RefreshTargetPosition();
        if (reactionTimer < reactionInterval)
        {
            TurnTo(attackTarget!.targetPoint.Position, ReactionTurnTime);
            reactionTimer += Time.Delta;
        }
        // The timer is tested again because it has just grown: the frame that completes the
        // reaction time can already attack.
        if (reactionTimer < reactionInterval || !attackTarget!.alive) return;
        attackModule!.TryAttacking(attackTarget);
        TurnTo(attackModule.GetAimPosition(), AimTurnTime);
    }

    protected virtual void DoLook()
    {
        var sees = CanSeeTarget(attackTarget!, detectionRange);
        TurnTo(attackTarget!.Object.Position, LookTurnTime);
        if (!sees)
        {
            LoseAttackTarget();
            return;
        }
        detectionTimer += Time.Delta;
        // Only unbroken sight adds up to detectionInterval, because losing the target sets the
        // timer back to zero. Once the target is locked, the next ChooseState can pick chasing or
        // shooting.
        if (detectionTimer < detectionInterval) return;
        TargetLock(attackTarget!);
        RefreshTargetPosition();
    }

    protected virtual void DoLost()
    {
        lostTimer += Time.Delta;
        if (lostTimer >= LostDuration) LoseAttackTarget();
    }

    public override void LoseAttackTarget()
    {
        base.LoseAttackTarget();
        detectionTimer = lostTimer = 0;
        targetConfirmed = false;
        attackModule?.Stop();
    }

    /// <summary>
    /// A target set from outside is confirmed at once, so the soldier skips LOOKING.
    /// </summary>
    public override void SetAttackTarget(Actor? target)
    {
        if (target == null) LoseAttackTarget();
        else TargetLock(target);
    }

    // ---- What the soldier notices

    public override void OnPlayerEnterVision(Player player)
    {
        if (!player.alive || !player.IsTargetingActive() || !CanSeeTarget(player, detectionRange)) return;
        if (attackTarget == null) StopMoving();
        // Alert leaves targetConfirmed as it is, so a newly noticed player must first stay in
        // sight through DoLook.
        Alert(player);
        detectionTimer = 0;
    }

    public override void OnPlayerExitVision(Player player)
    {
        // Only a target that isn't confirmed yet is dropped. A confirmed one is still chased out
        // of sight.
        if (!targetConfirmed && attackTarget != null) LoseAttackTarget();
    }

    public override void OnReceiveAnnouncement(Vector3 place, float loudness)
    {
        if (!alive) return;
        const float straightAt = 0.9f;
        var way = (place - Object.Position).WithY(0);
        // A dot product above 0.9 means that the noise lies within about 26 degrees of straight
        // ahead, ignoring height. The multiplier is at least 1, so facing the noise never makes it
        // quieter: loudness 3 with multiplier 2 carries 6 metres.
        if (Vector3.Dot(Vector3.Zero.To(way), Vector3.Zero.To(Object.Forward.WithY(0))) > straightAt)
            loudness *= Math.Clamp(Corvane.gameConfig.enemy_looking_alert_multiplier, 1, 1000);
        if ((place - Object.Position).LengthSquared() > loudness * loudness || IsSure) return;
        StopMoving();
        lastKnownTargetPosition = place;
        if (SceneReferences.Player is { } player) TargetLock(player);
        else SetDestination(place);
    }

    protected override void OnPlayerFire()
    {
        if (!alive || SceneReferences.Player is not { } player || IsSure) return;
        // A player without a weapon gives loudness 0. A loudness of 10 with a multiplier of 1.5 is
        // heard up to a distance of 15.
        var loudness = (player.attackModule?.weaponData?.loudnessRange ?? 0) * listenShotDistMultiplier;
        if (Vector3.DistanceSquared(player.Object.Position, Object.Position) > loudness * loudness) return;
        StopMoving();
        TargetLock(player);
        lastKnownTargetPosition = player.Object.Position;
        SetDestination(lastKnownTargetPosition);
    }

    public override bool Hit(HitInfo hit)
    {
        var landed = base.Hit(hit);
        if (hit.owner is not Player player) return landed;
        // A hit by the player confirms the target whatever base.Hit returns, even from beyond the
        // detection range.
        TargetLock(player);
        Announce(announceHit);
        return landed;
    }

    public override void LostAllHealth()
    {
        // This comes before the base call and tests alive, so a soldier that is already dead
        // announces nothing.
        if (alive) Announce(announceDeath);
        base.LostAllHealth();
    }

    public override void AddPush(HitInfo hit)
    {
        if (!IsSpecial()) base.AddPush(hit);
    }

    /// <summary>
    /// The attack module gets this check in Started. Unlike ChooseState, it passes the attack range
    /// to CanShootTarget instead of an unlimited distance.
    /// </summary>
    bool CanShootAfterReload() => attackTarget.Exists() && CanShootTarget(attackTarget, GetAttackRange());

    void Alert(Actor noticed)
    {
        attackTarget = noticed;
        if (alertedSound != null) alertedSound.PlayAt(Object.Position, 1);
        else SceneReferences.Sounds.enemyAlerted?.PlayAt(Object.Position);
        RaiseAttackTargetFound();
    }

    /// <summary>
    /// Confirms the target without a sound or a wait. Alert, in contrast, plays the sound and
    /// leaves the target unconfirmed.
    /// </summary>
    public void TargetLock(Actor target)
    {
        targetConfirmed = true;
        attackTarget = target;
        RaiseAttackTargetFound();
    }

    void RefreshTargetPosition()
    {
        if (!attackTarget.Exists()) return;
        lastKnownTargetPosition = attackTarget.Object.Position;
        lostTimer = 0;
    }
}
