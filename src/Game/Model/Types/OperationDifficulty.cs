namespace Game;

/// <summary>The numbers are stored.</summary>
public enum OperationDifficulty
{
    UNSET = -1,
    EASY = 0,
    MEDIUM = 1,
    HARD = 2,
    EXTREME = 3,
}
