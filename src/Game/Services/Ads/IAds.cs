namespace Game;

public enum AdFormat
{
    /// <summary>Comes between two screens.</summary>
    Interstitial,

    /// <summary>Is asked for, and pays a player who watches it to its end.</summary>
    Rewarded,
}

/// <summary>What can happen to an ad while it is on the screen.</summary>
public enum AdMoment
{
    Displayed,
    Clicked,
    Rewarded,
}

/// <summary>What a network says about an ad: a record in its own form, and what the ad earns.</summary>
public readonly record struct AdInfo(string Json, double Revenue);

/// <summary>The game's account at an ad network.</summary>
public readonly record struct AdsAccount(string Key, string UserId, string InterstitialUnit, string RewardedUnit);

/// <summary>An ad network. The <see cref="AdsManager"/> decides when an ad may be shown.</summary>
public interface IAds
{
    /// <summary>The name of the network in the log of a crash.</summary>
    string Name { get; }

    /// <summary>Ends when ads can be asked for.</summary>
    Task Start(AdsAccount account);

    /// <summary>Whether the player agrees that their data helps to choose them.</summary>
    void SetConsent(bool given);

    /// <summary>Whether an ad could be shown at once.</summary>
    bool IsReady(AdFormat format);

    /// <returns>what went wrong; nothing when one is ready now</returns>
    Task<string?> Load(AdFormat format);

    /// <param name="format">of the ad that is ready</param>
    /// <param name="happened">called with what happens to the ad</param>
    /// <returns>what went wrong; nothing when it was seen and is gone again</returns>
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
