/*
 * Numbers the outfits explicitly, so that one can be added to an agent's block without moving the
 * numbers of the others.
 */
namespace Game;

/// <summary>The outfits, in blocks of a hundred for each agent; a block starts with the one that its agent is hired in.</summary>
public enum SkinId
{
    /// <summary>
    /// UNSET takes 0, the default value of the enum, so this block's hired outfit is 1 instead of a
    /// round hundred.
    /// </summary>
    UNSET = 0, VANGUARD_DEFAULT = 1, VANGUARD_01 = 2, Vanguard_02 = 3, Vanguard_03 = 4, Vanguard_04 = 5, Vanguard_05 = 6,
    Vanguard_06 = 7, Vanguard_07 = 8, Vanguard_VIP = 9,

    /// <summary>
    /// A block's number is not the AgentId: COWBOY is 2 there, but its outfits start at 100,
    /// because AgentId has an unused number in between.
    /// </summary>
    COW_BOY_00_DEFAULT = 100, COW_BOY_01 = 101, COW_BOY_02 = 102, COW_BOY_03 = 103, COW_BOY_04 = 104, COW_BOY_05 = 105,
    COW_BOY_06 = 106, COW_BOY_07 = 107,

    SCIENTIST_00_DEFAULT = 200, SCIENTIST_01 = 201, SCIENTIST_02 = 202, SCIENTIST_03 = 203, SCIENTIST_04 = 204,
    SCIENTIST_05 = 205,

    WINTER_00_DEFAULT = 300, WINTER_01 = 301, WINTER_02 = 302, WINTER_03 = 303, WINTER_04 = 304, WINTER_05 = 305,

    GADGET_00_DEFAULT = 400, GADGET_01 = 401, GADGET_02 = 402, GADGET_03 = 403, GADGET_04 = 404, GADGET_05 = 405,
    GADGET_06 = 406,

    NINJA_00_DEFAULT = 500, NINJA_01 = 501, NINJA_02 = 502, NINJA_03 = 503, NINJA_04 = 504, NINJA_05 = 505,

    RIOT_00_DEFAULT = 600, RIOT_01 = 601, RIOT_02 = 602, RIOT_03 = 603, RIOT_04 = 604, RIOT_05 = 605, RIOT_06 = 606,

    ROBOT_00_DEFAULT = 700, ROBOT_01 = 701, ROBOT_02 = 702, ROBOT_03 = 703, ROBOT_04 = 704, ROBOT_05 = 705, ROBOT_06 = 706,
}
