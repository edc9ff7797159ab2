namespace Game;

/// <summary>How difficult a call for help is. Saves hold the numbers, so a number must never change.</summary>
public enum OperationDifficulty
{
    UNSET = -1,
    EASY = 0,
    MEDIUM = 1,
    HARD = 2,
    EXTREME = 3,
}
