namespace Game;

/// <summary>The agent's own bonuses, and those from other agents, gear and the boosts of a run. Empty for enemies.</summary>
public sealed partial class Improvements(Actor? owner)
{
    public readonly StatModifierSet modifiers = new();
    public readonly Actor? owner = owner;

    /// <summary>The player's agent; null for enemies.</summary>
    public Agent? agent;
}
