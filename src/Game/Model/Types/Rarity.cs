namespace Game;

/// <summary>How rare a weapon, a piece of gear, a part or an agent is. New weapons and gear are never rarer than <see cref="EPIC"/>.</summary>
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
