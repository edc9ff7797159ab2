namespace Game;

/// <summary>All bonuses of the player's agent, including those from other agents, from gear and from boosts. Enemies have none.</summary>
public sealed partial class Improvements(Actor? owner)
{
    public readonly StatModifierSet modifiers = new();
    public readonly Actor? owner = owner;

    /// <summary>The player's agent; null for enemies.</summary>
    public Agent? agent;
}
