namespace Game;

/// <summary>An enemy that is controlled by a state machine.</summary>
public sealed class Boss : AgentEnemy
{
    public Animator logicMachine = null!;

    public AnimatorController? logicCore;

    protected override void Created()
    {
        base.Created();
        logicMachine.Controller = logicCore;
    }

    protected override void Frame()
    {
        base.Frame();
        (walker.Speed, walker.Acceleration) = (runSpeed * mods.GetMoveSpeedFactor(), acceleration);
    }

    /// <summary>Returns a random place near the boss. Despite the method's name, the boss cannot always walk there.</summary>
    public Vector3 GetWalkableLocationInRange(float range)
    {
        var distance = RandomSource.Range(1, Math.Max(range, 1));
        var degrees = RandomSource.Range(0f, 359);
        return Object.Position + Vector3.Transform(Vector3.UnitX, Rotations.Yaw(degrees)) * distance;
    }
}
