namespace Game;

/// <summary>The template gives this soldier its weapon and speed.</summary>
public sealed class SoldierMelee : Soldier;
