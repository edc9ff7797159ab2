/*
 * Tells which features a level opens by comparing it with the thresholds in Config. The checks
 * ending in AtLevel judge whatever level they are given, and their shorter twins pass on the
 * player's present level. Nothing about unlocking is saved here, so the answers follow from level
 * and balance alone.
 */
namespace Game;

public static partial class Account
{
    public static int GetOperationUnlockLevel() => GetConfig().unlock_lvl_operations;
    public static int GetRaidsUnlockLevel() => GetConfig().unlock_lvl_raids;
    public static int GetWorkshopUnlockLevel() => GetConfig().unlock_lvl_workshop;

    public static bool IsOperationsUnlocked() => IsOperationsUnlockedAtLevel(GetLevel());
    /// <summary>
    /// The threshold itself is enough: with 5, level 5 opens operations and level 4 doesn't.
    /// </summary>
    public static bool IsOperationsUnlockedAtLevel(int level) => level >= GetConfig().unlock_lvl_operations;
    public static bool IsShopDailiesUnlocked() => IsShopDailiesUnlockedAtLevel(GetLevel());
    public static bool IsShopDailiesUnlockedAtLevel(int level) => level >= GetConfig().unlock_lvl_shop_dailies;
    public static bool IsRaidsUnlocked() => IsRaidsUnlockedAtLevel(GetLevel());
    public static bool IsRaidsUnlockedAtLevel(int level) => level >= GetConfig().unlock_lvl_raids;
    public static bool IsWorkshopUnlocked() => IsWorkshopUnlockedAtLevel(GetLevel());
    public static bool IsWorkshopUnlockedAtLevel(int level) => level >= GetConfig().unlock_lvl_workshop;
    public static bool IsExpeditionsUnlocked() => IsExpeditionsUnlockedAtLevel(GetLevel());
    public static bool IsExpeditionsUnlockedAtLevel(int level) => level >= GetConfig().unlock_lvl_expeditions;

    /// <summary>
    /// Only reads the amount; handing it out is up to the caller.
    /// </summary>
    public static int GetRaidUnlockTicketReward() => GetConfig().raid_unlock_ticket_reward;
    public static int GetWorkshopUnlockFragmentReward() => GetConfig().workshop_unlock_fragment_reward;

    /// <summary>
    /// Difficulties without a case of their own open together with operations, and so would a new
    /// one until it gets a case.
    /// </summary>
    public static int GetOperationDifficultyUnlockLevel(OperationDifficulty difficulty) => difficulty switch
    {
        OperationDifficulty.HARD => GetConfig().unlock_lvl_operations_hard,
        OperationDifficulty.EXTREME => GetConfig().unlock_lvl_operations_extreme,
        _ => GetConfig().unlock_lvl_operations,
    };

    /// <summary>Returns the unlocked difficulties, the easiest first. UNSET is unlocked with EASY, and comes last.</summary>
    public static List<OperationDifficulty> GetUnlockedOperationDifficultiesForLevel(int level) =>
        [.. Enum.GetValues<OperationDifficulty>().OrderBy(difficulty => (uint)difficulty)
            .Where(difficulty => level >= GetOperationDifficultyUnlockLevel(difficulty))];

    /// <summary>
    /// Each difficulty is tested by itself: with HARD at 10 and EXTREME at 20, level 12 includes
    /// HARD but not EXTREME. Sorting by uint puts a negative enum value last, as -1 turns into
    /// 4294967295.
    /// </summary>
    public static List<OperationDifficulty> GetUnlockedOperationDifficulties() => GetUnlockedOperationDifficultiesForLevel(GetLevel());
}
