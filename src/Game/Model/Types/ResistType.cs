namespace Game;

/// <summary>The damage that a piece of gear resists.</summary>
public enum ResistType
{
    NONE = 0,
    ALL = 1,
    MELEE = 2,
    RANGED = 3,
    EXPLOSIVE = 4,
}
