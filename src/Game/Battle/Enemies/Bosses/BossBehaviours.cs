/*
 * Holds the actions, tests and trackers from which a boss's states are put together. The actions
 * do their work over several Ticks and apply the END activations when it is finished, which lets
 * the state machine move on. Their Exit methods don't call the base method, so leaving a state
 * early doesn't apply END. The tests and trackers write numbers into the state machine under a
 * configurable name. Timers advance in Tick, and so pause while the boss can't act.
 */
namespace Game;

/// <summary>
/// What a boss can do in a state of its state machine. Some of these classes only set a value, which helps the state machine to choose the
/// next state. Classes named "Test..." set the value once, when the state begins. Classes named "Track..." keep updating the value.
/// </summary>
public static class BossBehaviours
{
    const float TurnTime = 0.25f;

    /// <summary>Attacks the player with a shot, or with an object that stays until the end of the attack, such as dangerous ground.</summary>
    public sealed class Attack : BossBehaviour
    {
        /// <summary>
        /// Without a template nothing is spawned, but both intervals still pass and the attack ends
        /// normally.
        /// </summary>
        public Template? attackObject;
        /// <summary>
        /// Seconds before the attack object appears, and seconds from then until the END
        /// activations.
        /// </summary>
        public float preAttackInterval, postAttackInterval;

        /// <summary>
        /// Set only for an object that isn't a shot. A shot isn't remembered here, so the end of
        /// the attack doesn't remove it.
        /// </summary>
        SceneObject? spawnedAttack;
        float preAttackTimer, postAttackTimer;
        bool attacked;

        public override void Enter()
        {
            base.Enter();
            preAttackTimer = 0;
            postAttackTimer = 0;
            spawnedAttack = null;
            attacked = false;
        }

        /// <summary>
        /// With intervals of 0.5 and 1, the boss turns for half a second, spawns the attack, and
        /// ends it about a second later. The frame that spawns the attack already counts towards
        /// the second interval.
        /// </summary>
        public override void Tick()
        {
            boss.TurnTo(Player.Object.Position, TurnTime);
            if (!attacked)
            {
                preAttackTimer += Time.Delta;
                if (preAttackTimer < preAttackInterval) return;
                SpawnAttack();
                attacked = true;
            }
            // A lasting attack turns with the boss. Its position isn't updated here, so it doesn't
            // follow a boss that moves.
            if (spawnedAttack.Exists()) spawnedAttack.Rotation = boss.Object.Rotation;
            postAttackTimer += Time.Delta;
            if (postAttackTimer < postAttackInterval) return;
            RemoveAttack();
            ActivateParameters(ActivationTime.END);
        }

        public override void Exit()
        {
            preAttackTimer = 0;
            postAttackTimer = 0;
            attacked = false;
            // Also covers a state that is left in the middle of an attack, when Tick has not yet
            // removed the object.
            RemoveAttack();
        }

        void SpawnAttack()
        {
            if (attackObject == null) return;
            var made = attackObject.Create(SceneReferences.Effects, boss.Object.Position, boss.Object.Rotation);
            // A shot takes its values from the boss's weapon, so this branch needs an attack
            // module that already has its weapon info.
            if (made.Get<WeaponDamageEntity>() is { } shot) shot.Setup(boss, boss.attackModule!.weaponInfo!, Player.targetPoint.Position, 0);
            else
            {
                spawnedAttack = made;
                // Unsubscribing first keeps a single subscription, however many attacks the boss
                // makes. Without it, the handler would be added again for each lasting attack.
                boss.OnDied -= RemoveAttack;
                boss.OnDied += RemoveAttack;
            }
            // Applies to shots and lasting objects alike, if they have a hazard. The damage is the
            // boss's own, not the weapon's.
            made.Get<Hazard>()?.Setup(boss, boss.damage, boss.Object.Position);
        }

        /// <summary>
        /// Reached from Tick, from Exit and from the boss's death. Clearing the field makes a
        /// repeated call harmless.
        /// </summary>
        void RemoveAttack()
        {
            if (spawnedAttack.Exists()) spawnedAttack.Destroy();
            spawnedAttack = null;
        }
    }

    /// <summary>Fires until the weapon's cooldown begins.</summary>
    public sealed class AttackWeapon : BossBehaviour
    {
        public float waitAfterAttackInterval = 0.5f;

        float waitAfterAttackTimer;
        bool attacked;

        public override void Enter()
        {
            base.Enter();
            (waitAfterAttackTimer, attacked) = (0, false);
            // Without an attack module, the boss can't fire.
            if (boss.attackModule == null) Log.Error("Boss.AttackModule == null. Attack weapon can't work.");
        }

        /// <summary>
        /// Calls the module again in each Tick until it reports its cooldown, then waits, stops the
        /// module and applies the END activations.
        /// </summary>
        public override void Tick()
        {
            boss.TurnTo(Player.Object.Position, TurnTime);
            if (boss.attackModule is not { } module)
            {
                // Ends the state at once, so that the state machine doesn't wait for an attack
                // that can't happen.
                ActivateParameters(ActivationTime.END);
                return;
            }
            if (!attacked)
            {
                module.TryAttacking(Player);
                // The state is read after the attempt, so a cooldown that begins during this call
                // counts. The wait itself starts with the next Tick.
                attacked = module.state == AttackModule.State.Cooldown;
                return;
            }
            if (waitAfterAttackTimer <= waitAfterAttackInterval) waitAfterAttackTimer += Time.Delta;
            if (waitAfterAttackTimer < waitAfterAttackInterval) return;
            module.Stop();
            ActivateParameters(ActivationTime.END);
        }

        public override void Exit() => (waitAfterAttackTimer, attacked) = (0, false);
    }

    public sealed class Idle : BossBehaviour
    {
        public float idleInterval = 2;

        float idleTimer;
        bool idleDone;

        public override void Enter()
        {
            base.Enter();
            (idleTimer, idleDone) = (0, false);
        }

        public override void Tick()
        {
            // The flag lets the END activations run once per visit, even if the state machine
            // stays in this state for longer.
            if (idleDone) return;
            idleTimer += Time.Delta;
            if (idleTimer < idleInterval) return;
            idleDone = true;
            ActivateParameters(ActivationTime.END);
        }

        /// <summary>
        /// Deliberately empty in effect: the base method would apply the END activations again on
        /// leaving.
        /// </summary>
        public override void Exit() { }
    }

    public sealed class Move : BossBehaviour
    {
        const int Attempts = 30;

        /// <summary>
        /// The distance is drawn from 1 up to this value. A value below 1 counts as 1.
        /// </summary>
        public float maxMoveRange = 5;

        Vector3 destination;
        bool destFound;

        public override void Enter()
        {
            base.Enter();
            destFound = false;
        }

        public override void Tick()
        {
            if (!destFound)
            {
                // Random places may be unreachable, so several are tried in one frame. If none of
                // the 30 fits, the next Tick tries again. Walking begins in the Tick after a place
                // was found.
                for (var attempt = 0; attempt < Attempts; attempt++)
                    if (boss.GetWalkableLocationInRange(maxMoveRange) is var place && boss.IsDestinationReachable(place))
                        (destination, destFound) = (place, true);
                return;
            }
            // Set before the check below, which asks about the soldier's current destination and
            // must refer to this place.
            boss.SetDestination(destination);
            if (boss.IsCurrentDestinationReached()) ActivateParameters(ActivationTime.END);
        }

        public override void Exit() => destFound = false;
    }

    public sealed class TestDistancePlayer : BossBehaviour
    {
        public string valueName = "test_distance_player";

        public override void Enter()
        {
            base.Enter();
            // The straight distance, including any difference in height. It is written after the
            // START activations, so it wins if one of them uses the same name.
            Animator.SetFloat(valueName, Vector3.Distance(boss.Object.Position, Player.Object.Position));
        }
    }

    public sealed class TestRandomValue : BossBehaviour
    {
        public string valueName = "rnd";

        public override void Enter()
        {
            base.Enter();
            // Drawn once per visit. The default name is the same as that of TrackRandomValue, so
            // both write to one parameter unless one is renamed.
            Animator.SetFloat(valueName, RandomSource.Value);
        }
    }

    /// <summary>Counts down the seconds of a cooldown. The state machine can wait for the end of this cooldown.</summary>
    public sealed class TrackCooldown : BossBehaviour
    {
        public string valueName = "cooldown";

        public override void Tick()
        {
            // The remaining time stops at exactly 0: with 0.01 left and a frame of 0.02, the
            // result is 0 and not -0.01. From then on nothing is written until the parameter is
            // set to another value.
            if (Animator.GetFloat(valueName) is not 0 and var left) Animator.SetFloat(valueName, Math.Max(left - Time.Delta, 0));
        }
    }

    public sealed class TrackHealthMe : BossBehaviour
    {
        public string valueName = "me_health";

        /// <summary>
        /// Written as a share of the full health: 30 of 120 gives 0.25. The clamp keeps it from 0
        /// to 1.
        /// </summary>
        public override void Tick() => Animator.SetFloat(valueName, Math.Clamp(boss.health / boss.maxHealth, 0, 1));
    }

    public sealed class TrackRandomValue : BossBehaviour
    {
        public string valueName = "rnd";
        public float updateInterval = 0.25f;

        float updateTimer;

        public override void Tick()
        {
            updateTimer += Time.Delta;
            if (updateTimer < updateInterval) return;
            // Subtracting keeps the surplus, so the average pace holds: 0.26 with an interval of
            // 0.25 leaves 0.01. The timer also isn't reset when the state is entered.
            updateTimer -= updateInterval;
            Animator.SetFloat(valueName, RandomSource.Value);
        }
    }
}
