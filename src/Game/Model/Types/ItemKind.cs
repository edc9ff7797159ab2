namespace Game;

/// <summary>The two kinds of items, each with inventory slots of its own.</summary>
public enum ItemKind
{
    UNSET = -1,
    WEAPONS = 0,
    GEAR = 1,
}
