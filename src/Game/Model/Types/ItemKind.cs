namespace Game;

/// <summary>Each kind has inventory slots of its own.</summary>
public enum ItemKind
{
    UNSET = -1,
    WEAPONS = 0,
    GEAR = 1,
}
