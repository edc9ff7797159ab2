namespace Game;

// Which season it is, by the server's clock.
public static partial class PassController
{
    /// <summary>When the last season of the content is over, nobody knows when the next one comes.</summary>
    const int UnknownSeconds = 3600;

    /// <summary>The level of the first world, from 0.</summary>
    const int OpensAfter = 6;

    static List<PassData> Seasons => Database.Reference.passes;

    /// <summary>From 1; -1 while the time is not known.</summary>
    public static int GetSeasonIndex() => ServerClock.IsSynchronised ? GetCompletedSeasonCount() + 1 : -1;

    static Data BeginSeason(int season, Data before)
    {
        // Who has bought the pass before his first season was known keeps it.
        state.Value.data = new()
        {
            seasonIndex = season, currentActivePassId = GetPassIdForSeason(season), newSeason = true, purchased = before.purchased && season == 1,
        };
        SaveData();
        return state.Value.data;
    }

    public static PassId GetPassIdForSeason(int season) => (PassId)Math.Clamp(season - 1, (int)PassId.SEASON_1, (int)PassId.SEASON_9);

    /// <summary>The season that is shown; without a clock the one that was known last.</summary>
    public static PassId GetActivePassId() => GetPassIdForSeason(Record.seasonIndex);

    public static PassData GetActivePass() => Database.GetPassDataForPassId(GetActivePassId());

    /// <summary>A season lasts to its very last second.</summary>
    public static int GetCompletedSeasonCount()
    {
        var (count, left) = (0, SecondsSinceStart());
        for (; count < Seasons.Count && left > Seasons[count].GetSeasonLengthSeconds(); count++) left -= Seasons[count].GetSeasonLengthSeconds();
        return count;
    }

    /// <summary>In seconds.</summary>
    public static int GetTimeRemaining()
    {
        var over = GetCompletedSeasonCount();
        return over >= Seasons.Count ? UnknownSeconds : Seasons.Take(over + 1).Sum(static season => season.GetSeasonLengthSeconds()) - SecondsSinceStart();
    }

    static int SecondsSinceStart() => Utils.GetTimestamp() - Corvane.gameConfig.pass_time_start;

    public static bool IsPassEndingSoon() => GetTimeRemaining() <= Corvane.gameConfig.pass_ending_notification;

    /// <summary>It comes a level after the shop: each of them is news enough.</summary>
    public static bool IsPassUnlocked() => ShopController.IsShopUnlocked()
        && (ShopController.AreAllOffersTested || WorldController.GetWorldProgress(WorldType.CITY).IsLevelIndexCompleted(OpensAfter));

    /// <summary>Also while nobody knows the time.</summary>
    public static bool IsPassAvailable() => GetSeasonIndex() - 1 < Seasons.Count && IsPassUnlocked();

    public static bool IsPassNew() => Record.newSeason;

    public static void OnPassSeen()
    {
        Record.newSeason = false;
        SaveData();
    }

    // ---- A word before it ends, once a run

    public static void SetEndNotificationShown() => state.Value.isEndNotificationShown = true;

    public static bool IsSeasonEndingPopupSeen() => state.Value.isEndNotificationShown;
}
