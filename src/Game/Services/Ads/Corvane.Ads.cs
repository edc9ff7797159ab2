namespace Game;

// The kit shows ads, and tells what became of them.
public static partial class Corvane
{
    const int OfferPause = 5;

    static readonly PerProcess<Dictionary<string, int>> offers = new();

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

    /// <summary>A screen offers an ad that pays. Many offers of one place at once count as one.</summary>
    public static void trackRewardedOffer(string place) => TrackOffer("rewarded_offer", place, isRewardedAvailable);

    public static void trackInterstitialOffer(string place) => TrackOffer("interstitial_offer", place, isInterstitialAvailable);

    static void TrackOffer(string name, string place, Func<string, bool> isAvailable)
    {
        var now = CorvaneClock.now();
        if (offers.Value.TryGetValue(place, out var last) && now - last < OfferPause) return;
        offers.Value[place] = now;
        var available = isAvailable(place) ? 1 : 0;
        trackEvent(name, available, available, place);
    }
}
