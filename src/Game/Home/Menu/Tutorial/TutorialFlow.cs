namespace Game;

/// <summary>
/// A new player's progress in the tutorial. The first level teaches fighting, and <see cref="TutorialGuide"/> leads through the menu. Many parts of
/// the game wait until the tutorial is over.
/// </summary>
public static class TutorialFlow
{
    public const string KEY = "TUTORIAL_PROGRESS_DATA";

    const string StepEvent = "tutorial_step";

    /// <summary>The stages of the first level.</summary>
    static readonly int[] stages = [1002, 1003];

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Data? data;
    }

    [StoredAs(KEY)]
    public struct Data
    {
        public TutorialStep step;

        /// <summary>True once the player has changed the weapon in a fight. Then the hint to do so is no longer shown.</summary>
        public bool selectedWeapon;

        /// <summary>When the step was last reported, in seconds of the device's clock; 0 if never.</summary>
        public int lastTimestamp;
    }

    public static int StageCount => stages.Length;

    public static Data GetData() => state.Value.data ??= Load();

    public static void Clear() => state.Value.data = null;

    static Data Load()
    {
        var data = GameStorage.LoadOrNew<Data>();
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

    /// <summary>Whether the tutorial now shows the player what to press in the menu.</summary>
    public static bool IsLeading() => GetStep() is >= TutorialStep.CHEST_TUTORIAL and <= TutorialStep.START_GAME
        or >= TutorialStep.UPGRADE_TUTORIAL_GOTO_INVENTORY and <= TutorialStep.UPGRADE_TUTORIAL_UPGRADE_ITEM;

    public static int GetTutorialStageId(int stageIndex) => stages[stageIndex % stages.Length];

    /// <param name="save">false if the player must repeat the finished step after a restart</param>
    public static void NextStep(bool save)
    {
        var data = GetData();
        Marrowind.SendEvent(StepEvent, $"Step: {(int)data.step} - {data.step}");
        data.step++;
        // If chests open without waiting, there is no lesson about opening chests.
        if (data.step == TutorialStep.CHEST_TUTORIAL && Corvane.gameConfig.chests_instant_open_story == 1) data.step++;
        Report(ref data);
        if (save) Save(data);
        else state.Value.data = data;
    }

    /// <summary>Called when the story has become hard enough to need upgrades.</summary>
    public static void StartUpgradeTutorial()
    {
        if (!IsMainComplete()) return;
        var data = GetData() with { step = TutorialStep.UPGRADE_TUTORIAL_GOTO_INVENTORY };
        Report(ref data);
        Save(data);
    }

    /// <summary>Skips the lesson about upgrades.</summary>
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

    /// <param name="stage">how many stages are done</param>
    public static void OnTutorialStageCompleted(int stage) =>
        Marrowind.SendEvent(StepEvent, $"Step: {(int)GetStep()} - TUTORIAL_STAGE {stage}");

    public static void OnWeaponSelected()
    {
        if (!GetData().selectedWeapon) Save(GetData() with { selectedWeapon = true });
    }

    /// <summary>Skips the tutorial, except for the lesson about upgrades.</summary>
    public static void ForceMainComplete()
    {
        if (!IsMainComplete()) Save(GetData() with { step = TutorialStep.MAIN_COMPLETE });
    }
}
