namespace Game;

/// <summary>
/// A fighter whose behaviour is authored as a state machine: the states of its logic core say what it does, and when it does something
/// else.
/// </summary>
public sealed class Boss : AgentEnemy
{
    /// <summary>Runs the core.</summary>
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

    /// <summary>A place around the boss, whether it can be reached or not.</summary>
    public Vector3 GetWalkableLocationInRange(float range)
    {
        var distance = RandomSource.Range(1, Math.Max(range, 1));
        var degrees = RandomSource.Range(0f, 359);
        return Object.Position + Vector3.Transform(Vector3.UnitX, Rotations.Yaw(degrees)) * distance;
    }
}
