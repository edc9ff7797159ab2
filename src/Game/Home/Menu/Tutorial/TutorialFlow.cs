namespace Game;

/// <summary>
/// Knows how far the player is in the tutorial. The tutorial begins with a level and a tour of the menu. Some levels later, the player learns
/// to upgrade a weapon.
/// </summary>
public static class TutorialFlow
{
    public const string KEY = "TUTORIAL_PROGRESS_DATA";

    const string StepEvent = "tutorial_step";

    static readonly int[] stageIds = [1002, 1003];

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Data? data;
    }

    [StoredAs(KEY)]
    public struct Data
    {
        public TutorialStep step;

        /// <summary>Whether the player has already changed the weapon in a fight. If not, a hint shows how.</summary>
        public bool selectedWeapon;

        /// <summary>When the game last sent a tutorial step to analytics, by the device's clock.</summary>
        public int lastTimestamp;
    }

    public static int StageCount => stageIds.Length;

    public static Data GetData() => state.Value.data ??= Load();

    public static void Clear() => state.Value.data = null;

    static Data Load()
    {
        var data = GameStorage.LoadOrNew<Data>();
        // Only a damaged record sends an experienced player back to the first day.
        if (data.step == TutorialStep.TUTORIAL_LEVEL && GameStorage.LoadOrNew<Account.Data>().level > 1) data.step = TutorialStep.MAIN_COMPLETE;
        if (Corvane.gameConfig.iap_testing_enable_all_offers == 1)
        {
            data.step = TutorialStep.MAIN_COMPLETE;
            GameStorage.Save(data);
        }
        if (data.lastTimestamp > 0) return data;
        AnalyticsEvents.SendEvent_tutorial_step(data.step, part: 0, seconds: 0);
        data.lastTimestamp = Utils.GetTimestampOffline();
        GameStorage.Save(data);
        return data;
    }

    static void Save(Data data)
    {
        state.Value.data = data;
        GameStorage.Save(data);
    }

    public static TutorialStep GetStep() => GetData().step;

    public static bool IsInTutorialLevel() => GetStep() == TutorialStep.TUTORIAL_LEVEL;

    public static bool IsMainComplete() => GetStep() > TutorialStep.START_GAME;

    public static bool IsUpgradeComplete() => GetStep() > TutorialStep.UPGRADE_TUTORIAL_UPGRADE_ITEM;

    /// <summary>Whether the tutorial now leads the player through the menu.</summary>
    public static bool IsLeading() => GetStep() is >= TutorialStep.CHEST_TUTORIAL and <= TutorialStep.START_GAME
        or >= TutorialStep.UPGRADE_TUTORIAL_GOTO_INVENTORY and <= TutorialStep.UPGRADE_TUTORIAL_UPGRADE_ITEM;

    public static int GetTutorialStageId(int stageIndex) => stageIds[stageIndex % stageIds.Length];

    /// <param name="save">whether the game remembers the new step after a restart</param>
    public static void NextStep(bool save)
    {
        var data = GetData();
        Marrowind.SendEvent(StepEvent, $"Step: {(int)data.step} - {data.step}");
        data.step++;
        if (data.step == TutorialStep.CHEST_TUTORIAL && Corvane.gameConfig.chests_instant_open_story == 1) data.step++;
        Report(ref data);
        if (save) Save(data);
        else state.Value.data = data;
    }

    public static void StartUpgradeTutorial()
    {
        if (!IsMainComplete()) return;
        var data = GetData() with { step = TutorialStep.UPGRADE_TUTORIAL_GOTO_INVENTORY };
        Report(ref data);
        Save(data);
    }

    public static void CompleteUpgradeTutorial()
    {
        if (IsMainComplete()) Save(GetData() with { step = TutorialStep.UPGRADE_COMPLETE });
    }

    static void Report(ref Data data)
    {
        var now = Utils.GetTimestampOffline();
        AnalyticsEvents.SendEvent_tutorial_step(data.step, part: 0, Math.Max(now - data.lastTimestamp, 0));
        data.lastTimestamp = now;
    }

    public static void OnTutorialLevelCompleted() => NextStep(save: true);

    public static void OnTutorialStageCompleted(int completedStages) =>
        Marrowind.SendEvent(StepEvent, $"Step: {(int)GetStep()} - TUTORIAL_STAGE {completedStages}");

    public static void OnWeaponSelected()
    {
        if (!GetData().selectedWeapon) Save(GetData() with { selectedWeapon = true });
    }

    public static void ForceMainComplete()
    {
        if (!IsMainComplete()) Save(GetData() with { step = TutorialStep.MAIN_COMPLETE });
    }
}
