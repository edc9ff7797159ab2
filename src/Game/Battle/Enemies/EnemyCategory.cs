namespace Game;

/// <summary>How an enemy fights. A place in a stage may allow enemies of several categories.</summary>
[Flags]
public enum EnemyCategory
{
    None = 0,
    Melee = 2,
    Ranged = 4,
    Heavy = 8,
    Throwing = 16,
    Sniper = 32,
    Turret = 64,
}
