namespace Game;

/// <summary>A soldier that fights at close range. Its weapon and speed come from its template.</summary>
public sealed class SoldierMelee : Soldier;
