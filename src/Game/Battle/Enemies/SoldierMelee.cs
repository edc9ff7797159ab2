namespace Game;

/// <summary>Wants to be where the agent is. Its weapon and its speed make the kind.</summary>
public sealed class SoldierMelee : Soldier;
