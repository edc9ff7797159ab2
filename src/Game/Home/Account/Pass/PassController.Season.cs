namespace Game;

// The present season, by the server's clock.
public static partial class PassController
{
    static List<PassData> Seasons => Database.Reference.passes;

    /// <summary>The number of the season, from 1; -1 while the time is not known.</summary>
    public static int GetSeasonIndex() => ServerClock.IsSynchronised ? GetCompletedSeasonCount() + 1 : -1;

    static Data BeginSeason(int season, Data before)
    {
        var others = before.others ?? [];
        before.others = null;
        // An elite pass that was bought while the season was unknown counts for this season.
        var data = state.Value.data = Periods.Change(others, before, other => other.seasonIndex == season) ?? new()
        {
            seasonIndex = season, currentActivePassId = GetPassIdForSeason(season), newSeason = true,
            purchased = before is { purchased: true, seasonIndex: 0 },
        };
        data.others = others;
        // A wrong clock may have put a bought elite pass into another season. It moves to the season in which it was bought.
        if (!data.purchased && others.Find(other => other is { purchased: true, purchasedAt: > 0 } && GetSeasonOf(other.purchasedAt) == season)
            is { } buyer)
        {
            data.purchased = true;
            data.purchasedAt = buyer.purchasedAt;
            buyer.purchased = false;
        }
        SaveData();
        return data;
    }

    static int GetSeasonOf(int moment) => FindSeason(Utils.GetTimestamp() - StoredTime.SecondsSince(moment)).Completed + 1;

    /// <summary>After the last season the first one is used again.</summary>
    static PassData GetPass(int season) => Seasons[Math.Max(season - 1, 0) % Seasons.Count];

    public static PassId GetPassIdForSeason(int season) => GetPass(season).id;

    /// <summary>The present season; while the time is unknown, the last known one.</summary>
    public static PassId GetActivePassId() => GetPassIdForSeason(Record.seasonIndex);

    public static PassData GetActivePass() => GetPass(Record.seasonIndex);

    public static int GetCompletedSeasonCount() => FindSeason(Utils.GetTimestamp()).Completed;

    /// <summary>Seconds until the season ends.</summary>
    public static int GetTimeRemaining() => FindSeason(Utils.GetTimestamp()).SecondsLeft;

    /// <summary>If the first season has not begun yet, the result is the same as at its start.</summary>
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

    public static void OnPassSeen()
    {
        Record.newSeason = false;
        SaveData();
    }

    // ---- The notice before a season ends, once for each start of the game

    public static void SetEndNotificationShown() => state.Value.isEndNotificationShown = true;

    public static bool IsSeasonEndingPopupSeen() => state.Value.isEndNotificationShown;
}
