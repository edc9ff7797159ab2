namespace Game;

/// <summary>
/// Something that lies in the stage until the player comes near. Then the drop flies to the player, and belongs to the player on arrival.
/// </summary>
public abstract class Drop : Component
{
    const float START_FLY_RANGE = 5;

    /// <summary>When the exit is open, the squared range is multiplied by this number.</summary>
    const float START_FLY_RANGE_LEVEL_FINISHED_MULTIPLIER = 1.75f;

    /// <summary>Seconds in which the player sees the drop, but can't pick it up yet.</summary>
    const float UNPICKABLE_TIME = 0.9f;

    /// <summary>In metres a second squared.</summary>
    const float Acceleration = 60;

    /// <summary>How steeply the drop's flight begins; 1 is about 45 degrees.</summary>
    const float Bow = 0.9f;

    /// <summary>How many seconds the drop rises.</summary>
    const float BowSeconds = 0.35f;

    bool isSettled;
    float flySpeed, flownFor, timeAlive, pickupDelay;

    protected bool IsFlying { get; private set; }

    static Player? Player => SceneReferences.Player;

    protected override void Enabled()
    {
        IsFlying = false;
        isSettled = false;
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
        if (!IsFlying && !isSettled && timeAlive >= pickupDelay && CanBePicked() && IsInReach) StartFlying();
        if (IsFlying) Fly();
    }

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
        var rise = Vector3.UnitY * (Bow * distance * Math.Max(0, 1 - flownFor / BowSeconds));
        Object.Position += Vector3.Normalize(way + rise) * Math.Min(flySpeed * Time.Delta, distance);
    }

    protected virtual void Collect()
    {
        Object.Active = false;
        if (!isSettled && SceneReferences.DropController is { } drops) GiveReward(drops.Picked);
    }

    /// <summary>
    /// Called at the end of the stage. The player gets a drop that flies to the player or is in reach. Any other drop counts as left behind.
    /// </summary>
    public void Settle(DropController run)
    {
        if (isSettled) return;
        isSettled = true;
        if (CanBePicked() && (IsFlying || IsInReach)) GiveReward(run.Picked);
        else SaveReward(run.Unpicked);
    }
}
