namespace Game;

/// <summary>The player's agent in a fight.</summary>
public sealed partial class Player : Actor
{
    /// <summary>One entry a slot of the agent; free slots are none.</summary>
    public readonly List<WeaponInfo?> weapons = [];

    public override Team GetTeam() => Team.Player;

    const float GadgetReach = 9, GadgetStun = 2;

    /// <summary>The gadget agent's trick: its thing appears, and everybody around stands still.</summary>
    public void ProcGadgetAbility(AgentData agentData)
    {
        if (agentData.abilityObject is { } name) ContentLibrary.Game.Template(name).Create(null, Object.Position);
        foreach (var enemy in GameUtils.GetActorsInSphere(Object.Position, GadgetReach, actor => actor is Enemy))
            enemy.mods.Add(ModificationType.STUNNED, 1, GadgetStun, this);
    }
}
