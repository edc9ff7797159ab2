namespace Game;

/// <summary>The kinds of runs. Saves hold the numbers, so never change them.</summary>
public enum PlayType
{
    STORY = 0,
    OPERATION = 1,
    RAID = 2,
    EXPEDITION = 3,
}
