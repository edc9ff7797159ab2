namespace Game;

public sealed class ImpressionObject
{
    /// <summary>"r" for an ad with a reward, otherwise "i".</summary>
    public string Type = "";

    public int Timestamp;

    /// <summary>What the ad earned.</summary>
    public float CPM;
}

/// <summary>
/// Counts the ads of a player's first week, and what they earn. Each milestone in the configuration is reported once: "imp_d2_3" means 3 ads by
/// day 2, and "ltv_d1_12" means 12 cents by day 1.
/// </summary>
public static class ImpressionStateChecker
{
    const string FileName = "corvane_impression_log.txt";
    const int Day = 24 * 3600, Days = 7;

    static readonly PerProcess<ImpressionData> impressions = new();

    public sealed class ImpressionData
    {
        public int FirstStartTimestamp;
        public List<ImpressionObject> Data = [];

        /// <summary>The reported milestones.</summary>
        public List<string> AnalyzedEvents = [];
    }

    public static int FirstStartTimestamp => impressions.Value.FirstStartTimestamp;

    public static void init()
    {
        var log = impressions.Value = KitFile.Read<ImpressionData>(FileName, "ReadAllImpressions error: ");
        if (log.FirstStartTimestamp > 0) return;
        log.FirstStartTimestamp = CorvaneClock.now();
        saveLog();
    }

    /// <param name="revenue">0 or less if unknown</param>
    public static void RecordImpression(ImpressionObject impression, float revenue)
    {
        if (revenue > 0)
        {
            impression.CPM = revenue;
            CorvaneEvents.logFirebaseEventWithValue("ads_earnings", revenue);
            CorvaneEvents.trackFullFacebookEvent("Donate", revenue, new() { ["extra"] = "ads_earnings", ["ads_earnings"] = revenue });
        }
        if ((CorvaneClock.now() - FirstStartTimestamp) / Day >= Days) return;
        impressions.Value.Data.Add(impression);
        CheckImpressionStates();
        saveLog();
    }

    static void CheckImpressionStates()
    {
        var wanted = Corvane.remoteConfig.ads_settings?.ping_events.Split(',') ?? [];
        var told = impressions.Value.AnalyzedEvents;
        foreach (var reached in GetStates(impressions.Value).Where(reached => wanted.Contains(reached) && !told.Contains(reached)))
        {
            CorvaneEvents.logFirebaseEvent(reached, "");
            CorvaneEvents.logFacebookEvent(reached, "");
            CorvaneEvents.trackEvent(reached);
            told.Add(reached);
        }
    }

    static IEnumerable<string> GetStates(ImpressionData log)
    {
        var day = (int)Math.Ceiling((log.Data.Max(static ad => ad.Timestamp) - log.FirstStartTimestamp) / (double)Day);
        // An ad with a reward counts twice, because it is watched to the end.
        var ads = log.Data.Sum(static ad => ad.Type == "r" ? 2 : 1);
        var cents = (int)((double)log.Data.Sum(static ad => ad.CPM) * 100);
        return Enumerable.Range(1, ads).Select(number => $"imp_d{day}_{number}")
            .Concat(Enumerable.Range(1, cents).Select(number => $"ltv_d{day}_{number}"));
    }

    static void saveLog() => KitFile.Write(FileName, impressions.Value);
}
