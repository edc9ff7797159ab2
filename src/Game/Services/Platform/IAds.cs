namespace Game;

/// <summary>Who shows ads. A place is the name of the moment at which one is offered.</summary>
public interface IAds
{
    /// <summary>An ad that pays could be shown at once.</summary>
    bool IsRewardedAvailable(string place);

    /// <returns>whether it was watched, and pays</returns>
    Task<bool> ShowRewarded(string place);

    bool IsInterstitialAvailable(string place);

    Task ShowInterstitial(string place);
}

public static class Ads
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public IAds provider = new HouseAds();
    }

    public static IAds Provider
    {
        get => state.Value.provider;
        set => state.Value.provider = value;
    }
}
