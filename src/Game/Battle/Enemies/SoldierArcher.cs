namespace Game;

/// <summary>A soldier that may roll aside when the agent fires at it.</summary>
public sealed class SoldierArcher : Soldier
{
    const float RollSpeed = 8, RollCooldown = 8, RollDodgeTime = 0.5f;
    const float RollChance = 0.5f;

    AnimationController? animationController;
    Vector3 rollDirection;
    float lastRollTime;

    bool IsRolling => animationController?.IsRolling() ?? false;

    protected override void Created()
    {
        base.Created();
        animationController = GetInChildren<AnimationController>();
    }

    protected override void OnPlayerFire()
    {
        base.OnPlayerFire();
        if (!alive || SceneReferences.Player?.attackTarget != this || !attackTarget.Exists() || IsSpecial()
            || Time.Now - lastRollTime < RollCooldown || RandomSource.Value > RollChance || !canAct) return;
        lastRollTime = Time.Now;
        animationController?.PlayRoll(PickRollDirection());
        mods.Add(ModificationType.ROLL_DODGE, 1, RollDodgeTime, this);
        ClearPushes();
    }

    public override void AddPush(HitInfo hit)
    {
        if (!IsRolling) base.AddPush(hit);
    }

    protected override void DoShoot()
    {
        if (IsRolling) walker.Move(rollDirection * (RollSpeed * Time.Delta));
        else base.DoShoot();
    }

    /// <summary>
    /// Picks a random direction for the roll. Near the agent, the archer rolls sideways or backwards.
    /// Farther away, it rolls forwards or sideways.
    /// </summary>
    /// <returns>the direction for the animation: 0.5 is forwards, 0.25 and 0.75 are sideways, 0 and 1 are backwards</returns>
    float PickRollDirection()
    {
        var way = (attackTarget!.Object.Position - Object.Position).WithY(0);
        var isNear = way.Length() < GetAttackRange() / 2;
        var isLeft = RandomSource.Value > 0.5f;
        var angle = (isNear, isLeft) switch
        {
            (true, true) => RandomSource.Range(-160f, -45),
            (true, false) => RandomSource.Range(45f, 160),
            (false, true) => RandomSource.Range(-70f, -15),
            (false, false) => RandomSource.Range(15f, 75),
        };
        rollDirection = Vector3.Transform(Vector3.Zero.To(way), Rotations.Yaw(-angle));
        return MathF.Round((1 - (angle + 180) / 360) * 4) / 4;
    }
}
