namespace Game;

// Whether an ad may be shown at a place now. The configuration says to which group a place belongs, and how often its ads may come.
public static partial class AdsManager
{
    /// <summary>Seconds in which the same answer for the same place is told once.</summary>
    const int DecisionPause = 15;

    /// <summary>A look and the showing that follows at once count as one opportunity.</summary>
    const int OpportunitySpacing = 1;

    static readonly PerProcess<Pacing> pacing = new();

    sealed class Pacing
    {
        /// <summary>Of each group: how many opportunities there were since its last ad, and when the last of them was.</summary>
        public readonly Dictionary<string, (int Count, int CountedAt)> opportunities = [];

        public readonly Dictionary<(string Place, string Reason), int> decisions = [];
    }

    /// <param name="place">one that the configuration does not know pays always, and interrupts at the pace of the group "default"</param>
    /// <param name="rewarded">whether the player asked for the ad</param>
    public static bool isAdSkipped(string place, bool rewarded)
    {
        if (!RemoteConfigManager.ready) return false;
        var known = Corvane.remoteConfig.findAdsPlace(place);
        if (known == null) trackAdDecision(place, "ads_place_not_found");
        switch (known?.status ?? (rewarded ? "always" : "skip"))
        {
            case "always":
                return false;
            case "skip":
                return IsTooEarly(place, known?.group ?? "default");
            case "off":
                trackAdDecision(place, "ads_off");
                return true;
            default:
                return true;
        }
    }

    static bool IsTooEarly(string place, string groupName)
    {
        if (Corvane.remoteConfig.findAdsGroup(groupName) is not { } group)
        {
            trackAdDecision(groupName, "ads_group_not_found");
            return true;
        }
        var (ads, now) = (state.Value, CorvaneClock.now());
        string? reason = null;
        if (now - ads.adsStartTime <= group.skip_after_start) reason = "ads_skip_start";
        else if (IsForced(group, now))
        {
            trackAdDecision(place, "ads_force_impression");
            return false;
        }
        else if (now - ads.interstitial.lastShown <= group.skip_after_interstitial || now - ads.rewarded.lastShown <= group.skip_after_rewarded)
            reason = "ads_skip";
        else if (group.skip_period_duration > 0 && KitStorage.instance.adsGroupPeriodEnds.GetValueOrDefault(groupName) >= now
            && KitStorage.instance.adsGroupPeriodImpressions.GetValueOrDefault(groupName) >= group.skip_period_limit)
            reason = "ads_skip_period";
        if (reason != null) trackAdDecision(place, reason);
        return reason != null;
    }

    /// <summary>Every so many opportunities an ad comes whatever else holds it back.</summary>
    static bool IsForced(RemoteConfigAdsGroup group, int now)
    {
        if (group.force_impression_every < 1) return false;
        var (count, countedAt) = pacing.Value.opportunities.GetValueOrDefault(group.group);
        if (now - countedAt > OpportunitySpacing) pacing.Value.opportunities[group.group] = (++count, now);
        return count % group.force_impression_every == 0;
    }

    /// <summary>An ad of this place was seen.</summary>
    static void countGroupImpression(string place)
    {
        var config = Corvane.remoteConfig;
        if (config.findAdsPlace(place) is not { } known || config.findAdsGroup(known.group) is not { } group) return;
        var opportunities = pacing.Value.opportunities;
        opportunities[group.group] = opportunities.GetValueOrDefault(group.group) with { Count = 0 };
        var (ends, impressions, now) = (KitStorage.instance.adsGroupPeriodEnds, KitStorage.instance.adsGroupPeriodImpressions, CorvaneClock.now());
        if (ends.GetValueOrDefault(group.group) < now) (ends[group.group], impressions[group.group]) = (now + group.skip_period_duration, 0);
        impressions[group.group]++;
    }

    static void trackAdDecision(string place, string reason)
    {
        var (decisions, now) = (pacing.Value.decisions, CorvaneClock.now());
        if (decisions.TryGetValue((place, reason), out var last) && now - last < DecisionPause) return;
        decisions[(place, reason)] = now;
        Corvane.trackEvent(reason, place);
    }
}
