namespace Game;

/// <summary>All bonuses of the player's agent, including those from other agents, gear and boosts. For an enemy, this object stays empty.</summary>
public sealed partial class Improvements(Actor? owner)
{
    public readonly StatModifierSet modifiers = new();
    public readonly Actor? owner = owner;

    /// <summary>The player's agent; null for enemies.</summary>
    public Agent? agent;
}
