/*
 * Names the two sides of a battle; None is the default.
 */
namespace Game;

public enum Team
{
    None = 0,
    Player = 1,
    Enemy = 2,
}
