namespace Game;

/// <summary>How far a new player has been led through the game; much of it waits until then.</summary>
public static class TutorialFlow
{
    public const string KEY = "TUTORIAL_PROGRESS_DATA";

    /// <summary>The studio's kit hears of every step by this name.</summary>
    const string StepEvent = "tutorial_step";

    /// <summary>The stages of the guided level, in turns.</summary>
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

        /// <summary>The player has taken another weapon in a fight: nobody need tell him any more how.</summary>
        public bool selectedWeapon;

        /// <summary>When the step was last reported, in seconds of the device's clock; 0 is never.</summary>
        public int lastTimestamp;
    }

    public static int StageCount => stages.Length;

    public static Data GetData() => state.Value.data ??= Load();

    /// <summary>The next question reads the record again.</summary>
    public static void Clear() => state.Value.data = null;

    static Data Load()
    {
        var data = GameStorage.LoadOrNew<Data>();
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

    public static int GetTutorialStageId(int stageIndex) => stages[stageIndex % stages.Length];

    /// <summary>Nobody is led through the menu yet: whoever has won the tutorial's level is done with its main part.</summary>
    public static void OnTutorialLevelCompleted()
    {
        var data = GetData();
        Marrowind.SendEvent(StepEvent, $"Step: {(int)data.step} - {data.step}");
        var now = Utils.GetTimestampOffline();
        AnalyticsEvents.SendEvent_tutorial_step(TutorialStep.MAIN_COMPLETE, part: 0, now - data.lastTimestamp);
        Save(data with { step = TutorialStep.MAIN_COMPLETE, lastTimestamp = now });
    }

    /// <param name="stage">How many are done.</param>
    public static void OnTutorialStageCompleted(int stage) =>
        Marrowind.SendEvent(StepEvent, $"Step: {(int)GetStep()} - TUTORIAL_STAGE {stage}");

    /// <summary>The hint at the weapon bar has done its work.</summary>
    public static void OnWeaponSelected()
    {
        if (!GetData().selectedWeapon) Save(GetData() with { selectedWeapon = true });
    }

    /// <summary>For developers, and for whoever begins with a later level.</summary>
    public static void ForceMainComplete()
    {
        if (!IsMainComplete()) Save(GetData() with { step = TutorialStep.MAIN_COMPLETE });
    }
}
