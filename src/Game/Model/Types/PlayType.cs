namespace Game;

/// <summary>What is played: it decides the rules of a run and is stored with it.</summary>
public enum PlayType
{
    STORY = 0,
    OPERATION = 1,
    RAID = 2,
    EXPEDITION = 3,
}
