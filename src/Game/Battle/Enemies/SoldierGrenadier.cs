namespace Game;

/// <summary>A soldier that attacks over walls, for example with grenades. It hides when the agent comes near.</summary>
public sealed class SoldierGrenadier : Soldier
{
    const float KiteDistanceFactor = 0.6f;
    const float SearchReach = 7.5f, MostDistance = 15;
    const int SearchCells = 5, TriesACell = 3;

    /// <summary>The longest run to a hiding place, in seconds.</summary>
    const float LongestRun = 4;

    public bool kitingEnabled = true;
    public bool canMoveWhileReloading;

    int shotsFired, kiteCount;

    /// <summary>Where the soldier runs to hide.</summary>
    Vector3? kiteLocation;
    float kiteEnd;

    /// <summary>How many throws in total the soldier needs before it may hide again: 1, 3, 6, 10 and so on.</summary>
    int ShotsBeforeKite => (kiteCount + 1) * (kiteCount + 2) / 2;

    bool IsFreeToMove => attackModule!.state is AttackModule.State.None or AttackModule.State.Aiming
        || attackModule.state == AttackModule.State.Cooldown && canMoveWhileReloading;

    protected override void Created()
    {
        base.Created();
        attackModule!.OnFire += () => shotsFired++;
    }

    /// <summary>A grenadier also sees targets behind walls.</summary>
    public override bool CanSeeTarget(Actor target, float range) =>
        Vector3.DistanceSquared(targetPoint.Position, target.targetPoint.Position) <= range * range;

    public override float GetSqrShootDistance() => GetAttackRange() * GetAttackRange();

    protected override bool IsBusy => kiteLocation != null || base.IsBusy;

    protected override void DoChase()
    {
        kiteLocation = null;
        if (IsFreeToMove) base.DoChase();
        else attackModule!.TryAttacking(attackTarget!);
    }

    protected override void DoShoot()
    {
        if (ShouldKite(Vector3.DistanceSquared(targetPoint.Position, attackTarget!.targetPoint.Position)) && TryStartKite())
        {
            kiteCount++;
            return;
        }
        if (kiteLocation != null)
        {
            FaceTheWay();
            if (Time.Now < kiteEnd && !IsCurrentDestinationReached()) return;
            kiteLocation = null;
        }
        base.DoShoot();
    }

    bool ShouldKite(float squaredDistance)
    {
        var near = GetAttackRange() * KiteDistanceFactor;
        return kitingEnabled && squaredDistance < near * near && IsFreeToMove && shotsFired >= ShotsBeforeKite;
    }

    bool TryStartKite()
    {
        if (kiteLocation != null || FindKiteLocation() is not { } place) return false;
        SetDestination(place);
        (kiteLocation, kiteEnd) = (place, Time.Now + LongestRun);
        attackModule!.Stop();
        return true;
    }

    Vector3? FindKiteLocation()
    {
        const float cell = 2 * SearchReach / SearchCells;
        var corner = targetPoint.Position - new Vector3(SearchReach, 0, SearchReach);
        for (int i = 0; i < SearchCells * SearchCells * TriesACell; i++)
        {
            var at = i / TriesACell;
            var place = corner + new Vector3(at / SearchCells + RandomSource.Value, 0, at % SearchCells + RandomSource.Value) * cell;
            if (Vector3.DistanceSquared(place, Object.Position) < MostDistance * MostDistance
                && !CanSeeTargetFrom(attackTarget!, GetAttackRange(), place) && IsDestinationReachable(place)) return place;
        }
        return null;
    }
}
