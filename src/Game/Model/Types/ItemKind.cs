namespace Game;

/// <summary>The kinds of items in the player's bag. Each kind has slots of its own.</summary>
public enum ItemKind
{
    UNSET = -1,
    WEAPONS = 0,
    GEAR = 1,
}
