namespace Game;

/// <summary>The agents that the player can have. Don't give the unused numbers to new agents: old saves may contain them.</summary>
public enum AgentId
{
    UNSET = -1,
    VANGUARD = 0,
    UNUSED_0 = 1,
    COWBOY = 2,
    SCIENTIST = 3,
    WINTER = 4,
    GADGET = 5,
    NINJA = 6,
    RIOT = 7,
    ROBOT = 8,
    UNUSED_3 = 9,
    UNUSED_4 = 10,
}
