namespace Game;

/// <summary>
/// The season pass. Won runs bring stars, and stars bring levels with rewards. The elite pass adds a second reward to each level.
/// Each season starts anew.
/// </summary>
public static partial class PassController
{
    public const string KEY = "KEY_PASS_CONTROLLER_DATA_STORE";

    static readonly PerProcess<State> state = new();

    [StoredAs(KEY)]
    public sealed class Data
    {
        /// <summary>The season's number, counted from 1. It is 0 while the season is still unknown.</summary>
        public int seasonIndex;
        public PassId currentActivePassId;

        /// <summary>Counted from 0; screens count from 1.</summary>
        public int level;

        /// <summary>Stars towards the next level.</summary>
        public int xp;

        /// <summary>True until the player opens this season's pass.</summary>
        public bool newSeason;

        /// <summary>True if the player has bought the elite pass.</summary>
        public bool purchased;

        /// <summary>The time at which the player bought the elite pass.</summary>
        public int purchasedAt;

        // Levels whose rewards were taken.
        public List<int>? claimedFreeRewards;
        public List<int>? claimedPaidRewards;

        /// <summary>The player's records of other seasons. The game needs them if a wrong clock led it into the wrong season.</summary>
        public List<Data>? others;
    }

    sealed class State
    {
        public Data? data;
        public Action? passChanged;
        public bool isEndNotificationShown;
    }

    public static event Action OnPassChanged
    {
        add => state.Value.passChanged += value;
        remove => state.Value.passChanged -= value;
    }

    static Data Record
    {
        get
        {
            var data = state.Value.data ??= GameStorage.LoadOrNew<Data>();
            return GetSeasonIndex() is > 0 and var season && data.seasonIndex != season ? BeginSeason(season, data) : data;
        }
    }

    /// <summary>Removes the player's record from memory. The game loads the record again when needed.</summary>
    public static void Clear() => state.Value.data = null;

    public static void ResetData()
    {
        state.Value.data = new();
        SaveData();
    }

    public static void SaveData() => GameStorage.Save(Record);

    // ---- The elite pass

    public static bool IsPassPurchased() => Record.purchased;

    public static void OnPassPurchased()
    {
        if (SceneReferences.UIDirector != null) SceneReferences.MenuSounds.elitePassPurchased?.Play();
        (Record.purchased, Record.purchasedAt) = (true, Math.Max(Utils.GetLikelyTimestamp(), StoredTime.Latest));
        state.Value.passChanged?.Invoke();
        SaveData();
    }

    // ---- Stars

    /// <summary>Returns the player's level in the pass, counted from 0. If an update has removed that level, returns the highest one left.</summary>
    public static int GetLevel() => Math.Clamp(Record.level, 0, GetMaxLevel());

    public static int GetCurrentXP() => Record.xp;

    /// <summary>How many stars the player needs for each level.</summary>
    public static int GetGoalExperience() => Math.Max(Corvane.gameConfig.pass_level_xp_requirement, 1);

    public static int GetLevelSkipPrice() => Corvane.gameConfig.pass_level_skip_price;

    public static int GetMaxLevel()
    {
        var season = GetActivePass();
        return Math.Max(season.freeRewards.Count, season.paidRewards.Count) - 1;
    }

    public static bool IsMaxLevel() => GetLevel() >= GetMaxLevel();

    public static bool CanEarnStars() => IsPassAvailable() && !IsMaxLevel();

    public static int GetXpGainForPlayType(PlayType playType)
    {
        var balance = Corvane.gameConfig;
        switch (playType)
        {
            case PlayType.STORY: return balance.pass_xp_gain_regular;
            case PlayType.OPERATION: return balance.pass_xp_gain_operations;
            case PlayType.RAID: return balance.pass_xp_gain_raid;
            case PlayType.EXPEDITION: return balance.pass_xp_gain_expeditions;
            default:
                Log.Error($"[PassController] Unkown PlayType ({playType})");
                return 0;
        }
    }

    public static void GainExperience(int amount)
    {
        if (IsMaxLevel()) return;
        var (pass, goal) = (Record, GetGoalExperience());
        pass.xp += amount;
        if (pass.xp >= goal)
        {
            var (levels, rest) = Math.DivRem(pass.xp, goal);
            (pass.level, pass.xp) = (GetLevel() + levels, rest);
            AnalyticsEvents.SendEvent_resource_movement_pass_points(income: false, goal * levels, "pass lvl up");
            if (pass.level >= GetMaxLevel()) (pass.level, pass.xp) = (GetMaxLevel(), goal);
            Marrowind.SendEvent("pass level completed", $"pass level: {pass.level}, game level: {CampaignProgress.GetGlobalLevelIndex()}");
        }
        state.Value.passChanged?.Invoke();
        SaveData();
    }

    public static void SkipLevel() => GainExperience(GetGoalExperience());

    /// <summary>Gives the stars for a won run. Must run after the campaign has recorded the victory, which may unlock the pass.</summary>
    internal static void LevelController_OnFinishPlaythrough()
    {
        if (SceneReferences.LevelController is not { runData.win: true } level || !IsPassAvailable()) return;
        var xp = GetXpGainForPlayType(GameController.GetData().playType);
        AnalyticsEvents.SendEvent_resource_movement_pass_points(income: true, xp, level.GetCurrentAnalyticsContext());
        GainExperience(xp);
    }
}

/// <summary>Tells the season pass when a run ends.</summary>
public sealed class PassOfScene : Component
{
    protected override void Created()
    {
        // An update of the game may have lowered the number of stars for a level. If the player now has enough, this call gives the next level.
        PassController.GainExperience(0);
        if (SceneReferences.LevelController is { } level) level.OnFinishPlaythrough += PassController.LevelController_OnFinishPlaythrough;
    }
}
