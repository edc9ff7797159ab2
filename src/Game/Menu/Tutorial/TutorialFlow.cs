namespace Game;

/// <summary>How far a new player has been led through the game; much of it waits until then.</summary>
public static class TutorialFlow
{
    public const string KEY = "TUTORIAL_PROGRESS_DATA";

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

    public static Data GetData() => state.Value.data ??= GameStorage.LoadOrNew<Data>();

    /// <summary>The next question reads the record again.</summary>
    public static void Clear() => state.Value.data = null;

    public static TutorialStep GetStep() => GetData().step;

    public static bool IsInTutorialLevel() => GetStep() == TutorialStep.TUTORIAL_LEVEL;

    public static bool IsMainComplete() => GetStep() > TutorialStep.START_GAME;

    public static bool IsUpgradeComplete() => GetStep() > TutorialStep.UPGRADE_TUTORIAL_UPGRADE_ITEM;

    public static int GetTutorialStageId(int stageIndex) => stages[stageIndex % stages.Length];

    /// <summary>Whoever has won a level can play: the rest of the main part leads nobody who got so far by himself.</summary>
    public static void CompleteMain()
    {
        if (IsMainComplete()) return;
        var data = GetData() with { step = TutorialStep.MAIN_COMPLETE };
        state.Value.data = data;
        GameStorage.Save(data);
    }
}
