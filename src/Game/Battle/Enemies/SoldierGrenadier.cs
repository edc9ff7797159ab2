/*
 * Runs a soldier that attacks over walls and runs for cover when its target comes close. DoShoot
 * first decides whether to hide, then waits for a run in progress to end, and only then attacks
 * through the base class. hidingPlace is set during such a run, and it makes IsBusy true so that
 * ChooseState keeps the soldier in SHOOTING. Shots counted through OnFire decide when it may hide
 * again.
 */
namespace Game;

/// <summary>A soldier that attacks over walls, and hides when the agent comes near.</summary>
public sealed class SoldierGrenadier : Soldier
{
    const float HideDistanceFactor = 0.6f;
    const float SearchReach = 7.5f, MostDistance = 15;
    const int SearchCells = 5, TriesACell = 3;
    const float LongestRunTime = 4;

    public bool kitingEnabled = true;
    public bool canMoveWhileReloading;

    int shotsFired, timesHidden;
    Vector3? hidingPlace;
    float runEnd;

    /// <summary>The soldier can hide after its first shot, again after its third, then after its sixth, its tenth and so on.</summary>
    int ShotsBeforeHiding => (timesHidden + 1) * (timesHidden + 2) / 2;

    bool IsFreeToMove => attackModule!.state is AttackModule.State.None or AttackModule.State.Aiming
        || attackModule.state == AttackModule.State.Cooldown && canMoveWhileReloading;

    protected override void Created()
    {
        base.Created();
        attackModule!.OnFire += () => shotsFired++;
    }

    /// <summary>Whether the target is within the range. Walls don't matter, because this soldier attacks over them.</summary>
    public override bool CanSeeTarget(Actor target, float range) =>
        Vector3.DistanceSquared(targetPoint.Position, target.targetPoint.Position) <= range * range;

    public override float GetSqrShootDistance() => GetAttackRange() * GetAttackRange();

    protected override bool IsBusy => hidingPlace != null || base.IsBusy;

    public override void DoChase()
    {
        hidingPlace = null;
        // While the weapon is in a phase that forbids walking, the soldier carries on with the
        // attack instead of chasing.
        if (IsFreeToMove) base.DoChase();
        else attackModule!.TryAttacking(attackTarget!);
    }

    protected override void DoShoot()
    {
        if (ShouldHide(Vector3.DistanceSquared(targetPoint.Position, attackTarget!.targetPoint.Position)) && TryHide())
        {
            // Counted only when a run begins, which raises the number of shots needed from 1 to 3,
            // then to 6.
            timesHidden++;
            return;
        }
        if (hidingPlace != null)
        {
            FaceTheWay();
            // The run ends on arrival or after four seconds, so a blocked path can't keep the
            // soldier from attacking.
            if (Time.Now < runEnd && !IsCurrentDestinationReached()) return;
            hidingPlace = null;
        }
        base.DoShoot();
    }

    bool ShouldHide(float squaredDistance)
    {
        var near = GetAttackRange() * HideDistanceFactor;
        return kitingEnabled && squaredDistance < near * near && IsFreeToMove && shotsFired >= ShotsBeforeHiding;
    }

    bool TryHide()
    {
        if (hidingPlace != null || FindHidingPlace() is not { } place) return false;
        SetDestination(place);
        (hidingPlace, runEnd) = (place, Time.Now + LongestRunTime);
        attackModule!.Stop();
        return true;
    }

    Vector3? FindHidingPlace()
    {
        const float cell = 2 * SearchReach / SearchCells;
        var corner = targetPoint.Position - new Vector3(SearchReach, 0, SearchReach);
        for (int i = 0; i < SearchCells * SearchCells * TriesACell; i++)
        {
            // Each cell gets three random tries before the next one. The cells are 3 wide, so i =
            // 22 gives at = 7, which is column 1 and row 2: 3 to 6 from the corner along X and 6
            // to 9 along Z.
            var at = i / TriesACell;
            var place = corner + new Vector3(at / SearchCells + RandomSource.Value, 0, at % SearchCells + RandomSource.Value) * cell;
            if (Vector3.DistanceSquared(place, Object.Position) < MostDistance * MostDistance
                && !CanSeeTargetFrom(attackTarget!, GetAttackRange(), place) && IsDestinationReachable(place)) return place;
        }
        return null;
    }
}
