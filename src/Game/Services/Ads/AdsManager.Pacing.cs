namespace Game;

// Decides whether an ad may be shown now. Each placement belongs to a group, which limits how often its ads come.
public static partial class AdsManager
{
    /// <summary>After a decision is reported, the same decision is not reported again for this many seconds.</summary>
    const int DecisionPause = 15;

    /// <summary>If the game asks for an ad several times within this many seconds, that is one opportunity.</summary>
    const int OpportunitySpacing = 1;

    static readonly PerProcess<Pacing> pacing = new();

    sealed class Pacing
    {
        public readonly Dictionary<string, GroupPace> groups = [];
        public readonly Dictionary<(string Place, string Reason), int> decisions = [];
    }

    sealed class GroupPace
    {
        /// <summary>The number of opportunities for an ad since the group's last ad.</summary>
        public int opportunities;

        /// <summary>The time when an opportunity was last counted.</summary>
        public int countedAt;

        public int periodEnd, shownInPeriod;
    }

    static GroupPace PaceOf(RemoteConfigAdsGroup group)
    {
        var groups = pacing.Value.groups;
        return groups.TryGetValue(group.group, out var pace) ? pace : groups[group.group] = new();
    }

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
        else if (group.skip_period_duration > 0 && PaceOf(group).periodEnd >= now && PaceOf(group).shownInPeriod >= group.skip_period_limit)
            reason = "ads_skip_period";
        if (reason != null) trackAdDecision(place, reason);
        return reason != null;
    }

    /// <summary>
    /// Counts the opportunities for an ad. If <c>force_impression_every</c> is 3, this returns true at every third opportunity.
    /// Then an ad may be shown even if the player has just seen one.
    /// </summary>
    static bool IsForced(RemoteConfigAdsGroup group, int now)
    {
        if (group.force_impression_every < 1) return false;
        var pace = PaceOf(group);
        if (now - pace.countedAt > OpportunitySpacing) (pace.opportunities, pace.countedAt) = (pace.opportunities + 1, now);
        return pace.opportunities % group.force_impression_every == 0;
    }

    static void countGroupImpression(string place)
    {
        var config = Corvane.remoteConfig;
        if (config.findAdsPlace(place) is not { } known || config.findAdsGroup(known.group) is not { } group) return;
        var (pace, now) = (PaceOf(group), CorvaneClock.now());
        if (pace.periodEnd < now) (pace.periodEnd, pace.shownInPeriod) = (now + group.skip_period_duration, 0);
        pace.shownInPeriod++;
        pace.opportunities = 0;
    }

    static void trackAdDecision(string place, string reason)
    {
        var (decisions, now) = (pacing.Value.decisions, CorvaneClock.now());
        if (decisions.TryGetValue((place, reason), out var last) && now - last < DecisionPause) return;
        decisions[(place, reason)] = now;
        Corvane.trackEvent(reason, place);
    }
}
