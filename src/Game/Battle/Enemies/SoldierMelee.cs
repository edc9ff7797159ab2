namespace Game;

/// <summary>A soldier for close combat. Its template gives it a fitting weapon and speed.</summary>
public sealed class SoldierMelee : Soldier;
