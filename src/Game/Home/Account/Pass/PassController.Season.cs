namespace Game;

// The server's clock decides which season it is.
public static partial class PassController
{
    static List<PassData> Seasons => Database.Reference.passes;

    /// <summary>Returns the number of the present season, counted from 1. Returns -1 while the server's time is unknown.</summary>
    public static int GetSeasonIndex() => ServerClock.IsSynchronised ? GetCompletedSeasonCount() + 1 : -1;

    static Data BeginSeason(int season, Data before)
    {
        var others = before.others ?? [];
        before.others = null;
        var data = state.Value.data = Periods.Change(others, before, other => other.seasonIndex == season) ?? new()
        {
            seasonIndex = season, currentActivePassId = GetPassIdForSeason(season), newSeason = true,
            purchased = before is { purchased: true, seasonIndex: 0 },          // bought while the season was unknown
        };
        data.others = others;
        // An elite pass bought while the clock was wrong can be in another season's record.
        if (!data.purchased && others.Find(other => other is { purchased: true, purchasedAt: > 0 } && GetSeasonOf(other.purchasedAt) == season)
            is { } misplaced)
        {
            data.purchased = true;
            data.purchasedAt = misplaced.purchasedAt;
            misplaced.purchased = false;
        }
        SaveData();
        return data;
    }

    static int GetSeasonOf(int moment) => FindSeason(Utils.GetTimestamp() - StoredTime.SecondsSince(moment)).Completed + 1;

    /// <summary>Returns the pass of a season. After the last pass, the first one comes again.</summary>
    static PassData GetPass(int season) => Seasons[Math.Max(season - 1, 0) % Seasons.Count];

    public static PassId GetPassIdForSeason(int season) => GetPass(season).id;

    /// <summary>Returns the pass of the present season, or of the last known season while the server's time is unknown.</summary>
    public static PassId GetActivePassId() => GetPassIdForSeason(Record.seasonIndex);

    public static PassData GetActivePass() => GetPass(Record.seasonIndex);

    public static int GetCompletedSeasonCount() => FindSeason(Utils.GetTimestamp()).Completed;

    /// <summary>Returns how many seconds of the present season remain.</summary>
    public static int GetTimeRemaining() => FindSeason(Utils.GetTimestamp()).SecondsLeft;

    static (int Completed, int SecondsLeft) FindSeason(int moment)
    {
        var passed = Math.Max(moment - Corvane.gameConfig.pass_time_start, 0);
        for (var completed = 0; ; completed++)
        {
            var length = GetPass(completed + 1).GetSeasonLengthSeconds();
            if (passed <= length) return (completed, length - passed);
            passed -= length;
        }
    }

    public static bool IsPassEndingSoon() => GetTimeRemaining() <= Corvane.gameConfig.pass_ending_notification;

    public static bool IsPassAvailable() => ShopController.IsShopUnlocked();

    public static bool IsPassNew() => Record.newSeason;

    /// <summary>Whether the player earned rewards in the last season before this one, and did not take them. Then they are gone.</summary>
    public static bool WereRewardsLeft()
    {
        var last = Record.others?.Where(static other => other.seasonIndex > 0 && other.seasonIndex < Record.seasonIndex)
            .MaxBy(static other => other.seasonIndex);
        // If the pass was never opened in that season, the player may not have had it yet.
        if (last is null or { newSeason: true, level: 0 }) return false;
        return IsAnyLeft(last.claimedFreeRewards) || last.purchased && IsAnyLeft(last.claimedPaidRewards);

        bool IsAnyLeft(List<int>? claimed) => AnyUnclaimed(last.level + 1, index => claimed?.Contains(index) == true);
    }

    public static void OnPassSeen()
    {
        Record.newSeason = false;
        SaveData();
    }

    // ---- The popup about the season's end

    public static void SetEndNotificationShown() => state.Value.isEndNotificationShown = true;

    /// <summary>True if the popup has opened since the game was started.</summary>
    public static bool IsSeasonEndingPopupSeen() => state.Value.isEndNotificationShown;
}
