namespace Game;

/// <summary>The game asks for all its ads here. Each placement is one of <see cref="AdPlacements"/>.</summary>
public static partial class AdsHelper
{
    const string SkipAdsKey = "ADS_DATA";

    /// <summary>Whether the player gets the rewards of ads without watching them. This is a setting for testers.</summary>
    public static bool IsSkipAds() => GameStorage.GetInt(SkipAdsKey) == 1;

    public static void SetSkipAds(bool skip) => GameStorage.SetInt(SkipAdsKey, skip ? 1 : 0);

    /// <summary>Whether all ads that give a reward are removed from the game. Most of these rewards then cost gems.</summary>
    public static bool AreVideoRewardsRemoved() => Corvane.gameConfig.remove_video_rewards == 1;

    public static bool IsRewardedAvailable(string placement) => IsSkipAds() || Corvane.isRewardedAvailable(placement);

    /// <param name="closed">gets true if the player has earned the reward</param>
    public static void ShowRewarded(string placement, Action<bool> closed)
    {
        if (IsSkipAds()) closed(true);
        else Corvane.showRewarded(placement, closed);
    }
}
