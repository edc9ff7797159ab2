namespace Game;

// Ads between two stages, and after a level.
public static partial class AdsHelper
{
    /// <param name="closed">called after the ad, or at once if there is none</param>
    public static void TryShowInterstitial(string placement, Action? closed = null)
    {
        var isShown = false;
        if (MayInterrupt())
        {
            AnalyticsEvents.TrackInterstitialOffer(placement);
            isShown = !Corvane.isPremium() && Corvane.showInterstitial(placement, closed);
        }
        if (!isShown) closed?.Invoke();
    }

    static bool MayInterrupt()
    {
        var rules = Corvane.gameConfig;
        return rules.show_interstitials != 0 && !Vip.IsActive()
            && !Purchaser.HasMadeAPurchaseLastDays(rules.no_interstitials_since_last_purchase)
            && !Versioneer.IsHigher(rules.no_interstitials_if_first_version_lower_than, Versioneer.FirstVersion)
            && TutorialFlow.IsMainComplete()
            && CampaignProgress.GetGlobalLevelIndex() >= rules.no_interstitials_before_global_level_index;
    }
}
