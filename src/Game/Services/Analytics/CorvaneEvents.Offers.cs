namespace Game;

// Reports offers of ads.
public static partial class CorvaneEvents
{
    /// <summary>If an ad is offered twice at the same place within this time, only the first offer is reported.</summary>
    const int OfferSeconds = 5;

    static readonly PerProcess<Dictionary<string, int>> offers = new();

    public static void trackRewardedOffer(string place)
    {
        if (IsNewOffer(place))
            trackEvent("rewarded_offer", ToInt(Corvane.isRewardedAvailable(place)), ToInt(AdsManager.isRewardedReady()), place);
    }

    public static void trackInterstitialOffer(string place)
    {
        if (IsNewOffer(place))
            trackEvent("interstitial_offer", ToInt(Corvane.isInterstitialAvailable(place)), ToInt(AdsManager.isInterstitialReady()), place);
    }

    static bool IsNewOffer(string place)
    {
        var now = CorvaneClock.now();
        if (offers.Value.TryGetValue(place, out var last) && now - last < OfferSeconds) return false;
        offers.Value[place] = now;
        return true;
    }

    static int ToInt(bool holds) => holds ? 1 : 0;
}
