namespace Game;

public enum AdFormat
{
    /// <summary>An ad that comes between two screens.</summary>
    Interstitial,

    /// <summary>An ad that the player asks for, to get a reward.</summary>
    Rewarded,
}

public enum AdMoment
{
    Displayed,
    Clicked,
    Rewarded,
}

public readonly record struct AdInfo(string Json, double Revenue);

public readonly record struct AdsAccount(string Key, string UserId, string InterstitialUnit, string RewardedUnit);

/// <summary>An ad network.</summary>
public interface IAds
{
    string Name { get; }

    string Version { get; }

    /// <summary>The task ends when ads can be loaded.</summary>
    Task Start(AdsAccount account);

    void SetConsent(bool given);

    /// <summary>Shows testers which ads are ready.</summary>
    void ShowDebugger();

    bool IsReady(AdFormat format);

    /// <returns>the error, or null when an ad is ready</returns>
    Task<string?> Load(AdFormat format);

    /// <returns>the error, or null when the ad has closed</returns>
    Task<string?> Show(AdFormat format, Action<AdMoment> happened);

    /// <summary>Returns the revenue of the ad that is ready or shown, and a description of it for analytics.</summary>
    AdInfo Describe(AdFormat format);
}

public static class Ads
{
    static readonly PerProcess<IAds> provider = new(static () => new HouseAds());

    public static IAds Provider
    {
        get => provider.Value;
        set => provider.Value = value;
    }
}
