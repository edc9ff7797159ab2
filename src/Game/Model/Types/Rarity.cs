/*
 * Orders rarities upwards; the numbers serve as array indexes.
 */
namespace Game;

public enum Rarity
{
    UNSET = -1,
    COMMON = 0,
    UNCOMMON = 1,
    EXCEPTIONAL = 2,
    RARE = 3,
    EPIC = 4,
    ELITE = 5,
    LEGENDARY = 6,
}
