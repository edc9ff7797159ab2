namespace Game;

// A reward's index is the pass level at which the player can claim the reward.
public static partial class PassController
{
    public static List<int> GetClaimedFreeRewards() => Record.claimedFreeRewards ??= [];

    public static List<int> GetClaimedPaidRewards() => Record.claimedPaidRewards ??= [];

    public static bool IsFreeRewardAvailable(int index) => GetLevel() >= index;

    public static bool IsPaidRewardAvailable(int index) => GetLevel() >= index && IsPassPurchased();

    public static bool IsFreeRewardClaimed(int index) => GetClaimedFreeRewards().Contains(index);

    public static bool IsPaidRewardClaimed(int index) => GetClaimedPaidRewards().Contains(index);

    /// <summary>
    /// Records that the player has claimed the free reward. The caller must add the reward to the player's things in the same frame,
    /// so that the game saves both together.
    /// </summary>
    public static void SetFreeRewardClaimed(int index) => Remember(GetClaimedFreeRewards(), index);

    public static void SetPaidRewardClaimed(int index) => Remember(GetClaimedPaidRewards(), index);

    static void Remember(List<int> claimed, int index)
    {
        if (claimed.Contains(index)) return;
        claimed.Add(index);
        SaveData();
    }

    /// <summary>True if at least one reward up to this level is unclaimed. Paid rewards count only if the player has the elite pass.</summary>
    public static bool AnyUnclaimedRewardsForLevel(int level) =>
        AnyUnclaimed(level + 1, IsFreeRewardClaimed) || IsPassPurchased() && AnyUnclaimed(level + 1, IsPaidRewardClaimed);

    public static bool IsPassCompleted()
    {
        var season = GetActivePass();
        return !AnyUnclaimed(season.freeRewards.Count, IsFreeRewardClaimed)
            && !(IsPassPurchased() && AnyUnclaimed(season.paidRewards.Count, IsPaidRewardClaimed));
    }

    static bool AnyUnclaimed(int count, Func<int, bool> isClaimed)
    {
        for (var index = 0; index < count; index++)
            if (!isClaimed(index)) return true;
        return false;
    }
}
