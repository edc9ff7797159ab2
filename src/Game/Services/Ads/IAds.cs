namespace Game;

public enum AdFormat
{
    /// <summary>An ad that comes between two screens.</summary>
    Interstitial,

    /// <summary>An ad that the player asks for, with a reward for watching it to the end.</summary>
    Rewarded,
}

public enum AdMoment
{
    Displayed,
    Clicked,
    Rewarded,
}

/// <summary>The network's own description of an ad, and the money that the ad earns.</summary>
public readonly record struct AdInfo(string Json, double Revenue);

/// <summary>The game's account at an ad network.</summary>
public readonly record struct AdsAccount(string Key, string UserId, string InterstitialUnit, string RewardedUnit);

/// <summary>An ad network. The <see cref="AdsManager"/> decides when an ad may be shown.</summary>
public interface IAds
{
    /// <summary>The network's name. Crash logs contain it.</summary>
    string Name { get; }

    /// <summary>The task ends when ads can be loaded.</summary>
    Task Start(AdsAccount account);

    void SetConsent(bool given);

    bool IsReady(AdFormat format);

    /// <returns>the error; null when an ad is ready now</returns>
    Task<string?> Load(AdFormat format);

    /// <param name="format">an ad of this kind must be ready</param>
    /// <returns>the error; null when the ad was shown and has closed</returns>
    Task<string?> Show(AdFormat format, Action<AdMoment> happened);

    /// <summary>Describes the ad that is ready, or that is shown at present.</summary>
    AdInfo Describe(AdFormat format);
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
