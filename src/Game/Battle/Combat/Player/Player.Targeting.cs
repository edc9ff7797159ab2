/*
 * Chooses the enemy to aim at, attacks it while the agent stands still, and turns the model. Frame
 * calls UpdateTarget, UpdateAttack and UpdateFacing in that order, so the attack uses the target
 * just chosen and the facing follows the attack module's latest state. When the target can't be
 * hit, UpdateAttack may take another weapon through TakeWeaponThatReaches before it shows a
 * notice.
 */
namespace Game;

// The agent aims at the nearest enemy, and prefers enemies that it can shoot at.
public sealed partial class Player
{
    const float SIGHT_SPHERECAST_RADIUS = 0.15f;
    /// <summary>
    /// Multiplies a squared distance, so a blocked enemy counts as about 3.2 times as far away.
    /// Blocked at distance 3 it scores 90, which loses to a clear enemy at 9 (81) but beats one at
    /// 10 (100).
    /// </summary>
    const float BlockedTargetPenalty = 10;

    int raycastBlockMask = Layers.SightMask;

    const float NoticeDelay = 1, NoticePause = 2;

    bool targetingActive;

    /// <summary>
    /// For how many seconds the target has been hidden or too far away. After <see cref="NoticeDelay"/> seconds the player sees a notice.
    /// The count then starts again at a negative number, so that the player waits longer for the next notice.
    /// </summary>
    float blockedFor;

    public bool IsTargetingActive() => targetingActive;

    public void SetTargetingActive(bool active)
    {
        targetingActive = active;
        if (active && SceneReferences.LevelController?.currentStage is { } stage && !stage.AreAllEnemiesDead())
        {
            attackRangeVisual?.Show();
            // A miniboss that has no target yet is set on the agent; one that has a target keeps
            // it.
            if (stage.GetMiniboss()?.GetInParents<Enemy>() is { } boss && !boss.attackTarget.Exists()) boss.SetAttackTarget(this);
        }
        else attackRangeVisual?.Hide(withAnimation: true);
    }

    public bool HasValidTarget() => IsValidTarget(attackTarget);

    public bool CanShootAtCurrentTarget() => attackTarget.Exists() && CanShootAtActor(attackTarget);

    public bool CanShootAtActor(Actor? actor)
    {
        if (!actor.Exists() || attackModule?.weaponData is not { } weapon || !attackModule.IsInAttackRange(actor)) return false;
        return weapon.ignoreLineOfSight || HasLineOfSight(actor);
    }

    static bool IsValidTarget([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] Actor? actor) => actor.Exists() && actor.alive;

    static bool IsOnScreen(Actor actor)
    {
        // Without a camera nothing can be ruled out, so every actor counts as visible.
        if (SceneReferences.CameraController?.cam is not { } camera) return true;
        var place = camera.WorldToViewport(actor.targetPoint.Position);
        return place is { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 };
    }

    bool HasLineOfSight(Actor actor)
    {
        var (from, to) = (targetPoint.Position, actor.targetPoint.Position);
        return !Physics.CastSphere(from, SIGHT_SPHERECAST_RADIUS, to - from, Vector3.Distance(from, to), out _, raycastBlockMask, triggers: false);
    }

    void UpdateTarget()
    {
        var stage = SceneReferences.LevelController?.currentStage;
        if (!targetingActive && (inputActive || (stage?.IsSomeEnemyTargetingPlayer() ?? false))) SetTargetingActive(true);
        if (!targetingActive) return;
        var previous = attackTarget;
        // While the agent stands still it keeps a target that it can shoot at, even if another
        // enemy comes nearer. Moving, or losing the shot, makes it choose again.
        if (inputActive || !IsValidTarget(attackTarget) || !CanShootAtActor(attackTarget)) attackTarget = ChooseTarget(stage);
        RefreshTargetMarkers(previous);
        // A change straight from one enemy to another raises neither event.
        if (!previous.Exists() && attackTarget.Exists()) RaiseAttackTargetFound();
        else if (previous.Exists() && !attackTarget.Exists()) RaiseAttackTargetLost();
    }

    Enemy? ChooseTarget(Stage? stage)
    {
        Enemy? nearest = null;
        var least = float.MaxValue;
        foreach (var enemy in stage?.enemies ?? [])
        {
            // An enemy outside the screen is still a candidate if it is targeting this agent.
            if (!IsValidTarget(enemy) || enemy.attackTarget != this && !IsOnScreen(enemy)) continue;
            var distance = attackModule!.GetSqrDistanceToActor(enemy);
            // The check is expensive, so it is done only for enemies that may be the nearest.
            if (distance < least && !CanShootAtActor(enemy)) distance *= BlockedTargetPenalty;
            if (distance < least) (nearest, least) = (enemy, distance);
        }
        return nearest;
    }

    void RefreshTargetMarkers(Actor? previous)
    {
        if (attackTarget is Enemy target) target.SetTargeted(true, CanShootAtActor(target));
        if (previous is Enemy before && before.Exists() && before != attackTarget) before.SetTargeted(false, false);
    }

    void UpdateAttack()
    {
        if (attackModule is not { weaponData: not null } module) return;
        var wasBlockedFor = blockedFor;
        // Cleared up front, so that each path below that doesn't count on from wasBlockedFor
        // starts the wait anew.
        blockedFor = 0;
        if (IsTryingToMove())
        {
            if (module.state != AttackModule.State.None) module.Stop();
        }
        else if (HasValidTarget() && CanShootAtCurrentTarget() && !IsWeaponSlotDisabled(weapons.IndexOf(module.weaponInfo!)))
        {
            if (wasBlockedFor != 0)
                foreach (var key in (ReadOnlySpan<string>)["no_clear_shot", "too_far"])
                    SceneReferences.FloatingTexts?.TakeBack(LocalizedUIText.GetString(key));
            module.TryAttacking(attackTarget!);
        }
        else
        {
            if (module.state != AttackModule.State.None) module.SoftUpdate();
            if (!HasValidTarget() || !module.HasReloaded() || CanShootAtCurrentTarget()) return;
            var isInRange = module.IsInAttackRange(attackTarget!);
            // Out of range, another weapon is tried at once. If none reaches, only an enemy that
            // targets the agent and is on screen lets the notice time run.
            if (!isInRange && (TakeWeaponThatReaches(attackTarget!) || attackTarget!.attackTarget != this || !IsOnScreen(attackTarget))) return;
            blockedFor = wasBlockedFor + Time.Delta;
            // For a target in range but hidden, the switch waits until NoticeDelay has passed, so
            // a brief loss of sight doesn't change the weapon.
            if (blockedFor < NoticeDelay || isInRange && TakeWeaponThatReaches(attackTarget!)) return;
            Say(isInRange ? "no_clear_shot" : "too_far");
            // From -2 the count needs 3 seconds to reach NoticeDelay again.
            blockedFor = -NoticePause;
        }
    }

    void UpdateFacing()
    {
        if (attackModule?.state is AttackModule.State.Aiming or AttackModule.State.Shooting or AttackModule.State.PreCooldown)
        {
            // Height is dropped so that the model turns only about the vertical axis. A zero
            // direction has no facing, so the rotation then stays as it is.
            var aim = (attackModule.GetAimPosition() - targetPoint.Position) with { Y = 0 };
            if (aim != Vector3.Zero)
                visual.Rotation = Rotations.Towards(visual.Rotation, Rotations.Look(aim), rotationSpeed * Time.Delta);
        }
        else if (movementController.GetNormalizedInputVector3() is var way && way != Vector3.Zero)
            visual.Rotation = Rotations.Look(way);
    }
}
