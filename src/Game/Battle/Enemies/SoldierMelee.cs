namespace Game;

/// <summary>Wants to be where the agent is. His weapon and his feet make him what he is.</summary>
public sealed class SoldierMelee : Soldier;
