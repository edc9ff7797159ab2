namespace Game;

/// <summary>The kinds of runs. The kind decides the rules of a run and is stored with the run.</summary>
public enum PlayType
{
    STORY = 0,
    OPERATION = 1,
    RAID = 2,
    EXPEDITION = 3,
}
