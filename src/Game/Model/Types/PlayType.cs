namespace Game;

/// <summary>The kinds of runs. The numbers are stored.</summary>
public enum PlayType
{
    STORY = 0,
    OPERATION = 1,
    RAID = 2,
    EXPEDITION = 3,
}
