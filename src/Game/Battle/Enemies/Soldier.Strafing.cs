/*
 * Lets a soldier that is in range and sees its target step sideways while its weapon reloads.
 * ChooseState in the main part calls ShootOrStrafe, which picks between shooting and strafing, and
 * RunState then calls DoStrafe. strafeTimer and strafing carry a step over several frames, and
 * RunState clears them when the soldier changes to other work.
 */
namespace Game;

// Some soldiers step to the side instead of waiting until the weapon has reloaded.
public partial class Soldier
{
    const int Tries = 30;
    const float StrafeSpeed = 10, StrafeAcceleration = 25;
    const float StrafeSpread = 15;          // degrees

    public bool strafeEnabled;

    /// <summary>Seconds of shooting before the soldier may step aside.</summary>
    public float strafeInterval = 2;

    public float maxStrafeDistance = 3;

    float strafeTimer;
    bool strafing;
    Vector3 strafeDestination;

    void ShootOrStrafe()
    {
        state = SoldierState.SHOOTING;
        if (!strafeEnabled) return;
        strafeTimer += Time.Delta;
        // A new step begins only during the cooldown, but one already begun goes on after the
        // weapon has reloaded.
        if (strafeTimer >= strafeInterval && (strafing || attackModule!.state == AttackModule.State.Cooldown)) state = SoldierState.STRAFING;
    }

    protected virtual void DoStrafe()
    {
        if (!attackTarget.Exists()) return;
        if (!strafing && !FindStrafe())
        {
            // If the soldier finds no place to step to, it goes on shooting.
            strafeTimer = 0;
            return;
        }
        BreakOffAttack();
        SetDestination(strafeDestination);
        if (!IsCurrentDestinationReached()) return;
        strafing = false;
        strafeTimer = 0;
    }

    bool FindStrafe()
    {
        var away = attackTarget!.Object.Position.To(Object.Position);
        var (aim, range) = (attackModule!.GetAimPosition(), GetAttackRange());
        for (int i = 0; i < Tries; i++)
        {
            // Both choices are at right angles to the target: away (1, 0, 0) gives (0, 0, -1) or
            // (0, 0, 1).
            var aside = RandomSource.Value > 0.5f ? new Vector3(away.Z, 0, -away.X) : new(-away.Z, 0, away.X);
            var way = Vector3.Transform(aside, Rotations.Yaw(StrafeSpread * RandomSource.Range(-1f, 1f)));
            var candidate = Object.Position + way * RandomSource.Range(maxStrafeDistance / 2, maxStrafeDistance);
            // The range and the line of sight are tested from the height of targetPoint, not from
            // the ground.
            var eyes = candidate.WithY(targetPoint.Position.Y);
            if (!IsDestinationReachable(candidate) || Vector3.DistanceSquared(eyes, aim) >= range * range
                || !HasLineOfSight(eyes, aim, float.MaxValue)) continue;
            strafeDestination = candidate;
            strafing = rolling = true;
            return true;
        }
        return false;
    }
}
