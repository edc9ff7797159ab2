namespace Game;

// The kit shows ads, and tells what became of them.
public static partial class Corvane
{
    public static bool isRewardedAvailable(string place) => isInitialized && Ads.Provider.IsRewardedAvailable(place);

    public static bool isInterstitialAvailable(string place) => isInitialized && Ads.Provider.IsInterstitialAvailable(place);

    /// <param name="place">where it is shown</param>
    /// <param name="closed">Hears once, and never at once, whether the ad was watched and pays.</param>
    public static void showRewarded(string place, Action<bool> closed) => PlayRewarded(place, closed).Forget();

    static async Task PlayRewarded(string place, Action<bool> closed)
    {
        var pays = false;
        if (isRewardedAvailable(place))
        {
            trackEvent("rewarded_imp", place);
            pays = await Ads.Provider.ShowRewarded(place);
            if (pays) trackEvent("rewarded_received", place);
            trackEvent("rewarded_close", place);
        }
        else
        {
            trackEvent("rewarded_error", "showRewarded: NotLoaded.");
            await Wait.Frame();
        }
        closed(pays);
    }

    /// <returns>whether one is shown</returns>
    public static bool showInterstitial(string place, Action? closed = null)
    {
        if (!isInterstitialAvailable(place)) return false;
        PlayInterstitial(place, closed).Forget();
        return true;
    }

    static async Task PlayInterstitial(string place, Action? closed)
    {
        trackEvent("interstitial_imp", place);
        await Ads.Provider.ShowInterstitial(place);
        trackEvent("interstitial_close", place);
        closed?.Invoke();
    }

    public static void trackRewardedOffer(string place) => CorvaneEvents.trackRewardedOffer(place);

    public static void trackInterstitialOffer(string place) => CorvaneEvents.trackInterstitialOffer(place);
}
