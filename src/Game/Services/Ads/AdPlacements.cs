/*
 * Holds the placement names as strings, which must match the configuration exactly, because
 * AdsManager looks up an ad's rules by them.
 */
namespace Game;

/// <summary>The moments at which the game offers or shows an ad. <c>content/remote-config.json</c> uses the same names.</summary>
public static class AdPlacements
{
    /// <summary>
    /// AdsManager treats a rewarded name that the configuration lacks as "always", so no pacing
    /// applies to it; the event ads_place_not_found reports the mismatch.
    /// </summary>
    public const string RewardedClaimItemsLose = "ad_rewarded_CLAIM_ITEMS_LOSE";
    public const string RewardedClaimItemsWin = "ad_rewarded_CLAIM_ITEMS_WIN";
    public const string RewardedRevivePlayer = "ad_rewarded_REVIVE_PLAYER";
    public const string RewardedSkipChestTime = "ad_rewarded_SKIP_CHEST_TIME";
    public const string RewardedOpenNowChestWin = "ad_rewarded_OPEN_NOW_CHEST_WIN";
    public const string RewardedOperationGambleAgain = "ad_rewarded_OPERATION_GAMBLE_AGAIN";
    public const string RewardedExpeditionGambleAgain = "ad_rewarded_EXPEDITION_GAMBLE_AGAIN";
    public const string RewardedExpeditionFortuneWheelAgain = "ad_rewarded_EXPEDITION_FORTUNE_WHEEL_AGAIN";
    public const string RewardedChestBoostStory = "ad_rewarded_REWARD_CHEST_BOOST_STORY";
    public const string RewardedChestBoostHunt = "ad_rewarded_REWARD_CHEST_BOOST_HUNT";
    public const string RewardedChestBoostExpedition = "ad_rewarded_REWARD_CHEST_BOOST_EXPEDITION";
    /// <summary>
    /// An interstitial name that the configuration lacks is treated as "skip" in the group
    /// "default", so that group's limits decide.
    /// </summary>
    public const string InterstitialGameWin = "ad_interstitial_GAME_WIN";
    public const string InterstitialGameLose = "ad_interstitial_GAME_LOSE";
    public const string InterstitialStageCompleted = "ad_interstitial_STAGE_COMPLETED";
}
