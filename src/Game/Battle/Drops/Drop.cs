namespace Game;

/// <summary>A thing on the floor of a stage. It flies to a player that comes near, and belongs to the player on arrival.</summary>
public abstract class Drop : Component
{
    const float START_FLY_RANGE = 5;
    const float START_FLY_RANGE_LEVEL_FINISHED_MULTIPLIER = 1.75f;
    const float UNPICKABLE_TIME = 0.9f;
    const float Acceleration = 60;
    const float RiseSteepness = 0.9f;
    const float RiseSeconds = 0.35f;

    bool isSettled, isGiven;
    float flySpeed, flownFor, timeAlive, pickupDelay;

    protected bool IsFlying { get; private set; }

    static Player? Player => SceneReferences.Player;

    protected override void Enabled()
    {
        IsFlying = false;
        isSettled = isGiven = false;
        flySpeed = 0;
        flownFor = 0;
        timeAlive = 0;
        pickupDelay = UNPICKABLE_TIME;
        SceneReferences.DropController?.lying.Add(this);
    }

    protected override void Disabled() => SceneReferences.DropController?.lying.Remove(this);

    public void AddToPickupDelay(float seconds) => pickupDelay += seconds;

    /// <summary>Gives the reward to the player, and records it as picked up.</summary>
    protected abstract void GiveReward(DropController.DropsCollection picked);

    /// <summary>Records the reward as left behind.</summary>
    protected abstract void SaveReward(DropController.DropsCollection unpicked);

    protected virtual bool CanBePicked() => Player is { alive: true };

    protected override void Frame()
    {
        timeAlive += Time.Delta;
        if (!IsFlying && timeAlive >= pickupDelay && (isGiven || !isSettled && CanBePicked() && IsInReach)) StartFlying();
        if (IsFlying) Fly();
    }

    /// <summary>Whether the drop is in the player's reach, or already flies to the player.</summary>
    public bool IsAsGoodAsPicked => CanBePicked() && (IsFlying || IsInReach);

    bool IsInReach => Vector3.DistanceSquared(Player!.targetPoint.Position, Object.Position) < GetStartFlyRangeSqr();

    static float GetStartFlyRangeSqr() =>
        START_FLY_RANGE * START_FLY_RANGE * (Player!.movementController.boostActive ? START_FLY_RANGE_LEVEL_FINISHED_MULTIPLIER : 1);

    protected virtual void StartFlying() => IsFlying = true;

    void Fly()
    {
        flySpeed += Acceleration * Time.Delta;
        flownFor += Time.Delta;
        var way = Player!.targetPoint.Position - Object.Position;
        var distance = way.Length();
        if (distance < 1)
        {
            Collect();
            return;
        }
        var rise = Vector3.UnitY * (RiseSteepness * distance * Math.Max(0, 1 - flownFor / RiseSeconds));
        Object.Position += Vector3.Normalize(way + rise) * Math.Min(flySpeed * Time.Delta, distance);
    }

    protected virtual void Collect()
    {
        Object.Active = false;
        if (!isSettled && SceneReferences.DropController is { } drops) GiveReward(drops.Picked);
    }

    /// <summary>
    /// Gives the drop to the player if it is in reach or is already flying to the player. Otherwise records it as left behind.
    /// Called at the end of the stage.
    /// </summary>
    public void Settle(DropController run)
    {
        if (isSettled) return;
        isSettled = true;
        isGiven = IsAsGoodAsPicked;
        if (isGiven) GiveReward(run.Picked);
        else SaveReward(run.Unpicked);
    }
}
