/*
 * Moves a soldier to a random reachable place beside or behind the agent, as seen from the
 * soldier. ManualUpdate counts the time in which the soldier is free, TryTeleport picks and checks
 * a place, and TeleportTo holds the soldier still, plays the effects and makes the jump after a
 * delay. Setup must run first, because it finds the soldier and the walker.
 */
namespace Game;

/// <summary>Teleports the enemy past the agent. Shortly before, a hoop opens at the new place.</summary>
public sealed class TeleporterAffix : AffixBehaviour
{
    const float COOLDOWN = 6;
    const float LeastDistance = 2, MostDistance = 10, MostAngle = 90;
    const float NearWay = 0.3f;
    const float HoopOpenSeconds = 0.65f;
    const float HoopCloseSeconds = 0.25f;
    const float LeavingEffectDelay = 0.4f, TeleportDelay = 0.6f;
    const float HoopSize = 1.3f, LeavingSize = 1.2f;

    readonly WalkPath path = new();
    Soldier? owner;
    Walker walker = null!;
    float timer;

    static Sounds Heard => SceneReferences.Sounds;

    public override void Setup(Enemy owner)
    {
        // Null for an enemy that is not a Soldier. ManualUpdate then returns at once, and the
        // trait does nothing.
        this.owner = owner as Soldier;
        walker = owner.Get<Walker>()!;
    }

    public override void ManualUpdate()
    {
        if (owner is not { alive: true } || !owner.attackTarget.Exists()) return;
        var isFree = owner.state == SoldierState.CHASING
            || owner.state == SoldierState.SHOOTING && owner.attackModule!.state == AttackModule.State.Cooldown;
        if (!isFree) return;
        timer += Time.Delta;
        // A failed try leaves the timer as it is, so another random place is tried at the next
        // update in which the soldier is free.
        if (timer >= COOLDOWN && TryTeleport()) timer = 0;
    }

    bool TryTeleport()
    {
        var distance = RandomSource.Range(LeastDistance, MostDistance);
        var angle = RandomSource.Range(-MostAngle, MostAngle);
        var player = Player.Object.Position;
        // The level direction from the enemy to the agent, turned by the angle. With the enemy at
        // z = 0, the agent at z = 10, angle 0 and distance 4, the wanted place is z = 14. At 90
        // degrees it is 4 metres to the agent's side.
        var past = Vector3.Transform(Vector3.Zero.To((player - owner!.Object.Position).WithY(0)), Rotations.Yaw(angle));
        var wanted = player + past * distance;
        // The place must lie close to walkable ground and have a path from here, so the enemy
        // can't end up in a cut-off area. The path itself is not walked.
        if (!Navigation.Nearest(wanted, NearWay, out var place, walker.WorldRadius) || !walker.FindPath(place, path)) return false;
        TeleportTo(place);
        return true;
    }

    void TeleportTo(Vector3 place)
    {
        var (soldier, module) = (owner!, owner!.attackModule!);
        soldier.StopMoving();
        // While this is set, SetDestination refuses new places, so the soldier can't walk off
        // before the jump.
        soldier.staysPut = true;
        module.timerPausers.Add(this);
        if (AffixReferences.Loaded.teleportTO is { } opens)
        {
            Heard.teleport1?.PlayAt(place, 1);
            var hoop = ObjectPool.Show(opens, place, scale: HoopSize);
            // The hoop begins to close at 0.65 seconds, just after the jump at 0.6, and is gone at
            // 0.9.
            hoop.ScaleTo(0, HoopCloseSeconds).With(Ease.InQuad).After(HoopOpenSeconds).Then(() => hoop.Active = false);
        }
        if (AffixReferences.Loaded.teleportFROM is { } leaves)
            Tween.Delay(soldier, LeavingEffectDelay, () => ObjectPool.Show(leaves, soldier.Object.Position, scale: LeavingSize)).PlayTime();
        Tween.Delay(soldier, TeleportDelay, () =>
        {
            // Both holds are released before the check of alive, so they also end for a soldier
            // who died during the delay.
            module.timerPausers.Remove(this);
            soldier.staysPut = false;
            if (!soldier.alive) return;
            Heard.teleport2?.PlayAt(place, 1);
            soldier.Teleport(place, continuous: false);
        });
    }
}
