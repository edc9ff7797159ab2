namespace Game;

/// <summary>The player's level and experience, and what each level unlocks.</summary>
public static partial class Account
{
    public const string KEY = "KEY_ACCOUNT_DATA_STORE";

    static readonly PerProcess<State> state = new();
    static readonly FromBalance<Config> config = new(ReadConfig);

    /// <summary>The player's saved level and experience. Without this record, the player counts as new.</summary>
    [StoredAs(KEY)]
    public sealed class Data
    {
        public int level = 1;

        /// <summary>The player's experience towards the next level-up.</summary>
        public long xp;

        // These fields are needed only for saves from older versions.
        public int lastRewardGranted = 1;
        public string? version = "";
        public int maxClearedEnemyLevel;
        public int maxNonSkulledClearedEnemyLevel;
    }

    sealed class State
    {
        public Data? data;
        public Stats? stats;
    }

    static Data Career
    {
        get
        {
            Init();
            return state.Value.data!;
        }
    }

    public static bool IsInitialised => state.Value.data != null;

    public static void Init()
    {
        if (IsInitialised) return;
        state.Value.data = GameStorage.LoadOrNew<Data>();
        SaveData();
        RegisterUpdates();
        GainXP(0);      // raises the level if a new balance asks for less experience
    }

    public static void Clear() => (state.Value.data, state.Value.stats) = (null, null);

    public static int GetLevel() => Math.Clamp(Career.level, 1, GetMaxLevel());

    public static void SaveData() => GameStorage.Save(Career);
}
