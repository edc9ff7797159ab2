/*
 * Passes the game's questions about ads, premium status and data consent on to AdsManager and
 * KitStorage, and reports ad offers through CorvaneEvents, without keeping any state here.
 */
namespace Game;

public static partial class Corvane
{
    public static bool isRewardedAvailable(string? place) => AdsManager.isRewardedAvailable(place);
    public static bool isInterstitialAvailable(string? place) => AdsManager.isInterstitialAvailable(place);

    public static void showRewarded(string? place, Action<bool>? closed) => AdsManager.showRewarded(place, closed);

    public static bool showInterstitial(string? place, Action? closed = null) => AdsManager.showInterstitial(place, closed);

    public static void trackRewardedOffer(string place) => CorvaneEvents.trackRewardedOffer(place);
    public static void trackInterstitialOffer(string place) => CorvaneEvents.trackInterstitialOffer(place);

    /// <summary>Whether the player has premium status, and therefore sees only rewarded ads.</summary>
    public static bool isPremium() => KitStorage.instance.isPremium;

    public static bool isGdprApplicable() => AdsManager.isGdprApplicable();

    public static void grantGdprConsent()
    {
        trackEvent("gdpr_grant_consent");
        AdsManager.grantGdprConsent();
    }

    public static void revokeGdprConsent()
    {
        // The event is tracked before AdsManager is told, so it is handed over while the earlier
        // consent still stands. grantGdprConsent keeps the same order.
        trackEvent("gdpr_revoke_consent");
        AdsManager.revokeGdprConsent();
    }
}
