namespace Game;

/// <summary>The player's career.</summary>
public static partial class Account
{
    public const string KEY = "KEY_ACCOUNT_DATA_STORE";

    static readonly PerProcess<State> state = new();
    static readonly FromBalance<Config> config = new(ReadConfig);

    /// <summary>How far the career is. Once it is stored, the game has been played here.</summary>
    [StoredAs(KEY)]
    public sealed class Data
    {
        public int level = 1;

        /// <summary>Gathered towards the next level.</summary>
        public long xp;

        // Written by older versions, and kept unchanged.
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

    /// <summary>Whether the career has been read: before that no question may begin one.</summary>
    public static bool IsInitialised => state.Value.data != null;

    /// <summary>Reads the career, or begins one.</summary>
    public static void Init()
    {
        if (IsInitialised) return;
        state.Value.data = GameStorage.LoadOrNew<Data>();
        SaveData();
        RegisterUpdates();
        GainXP(0);      // what the levels ask for may have become less
    }

    /// <summary>The next question reads the records again.</summary>
    public static void Clear() => (state.Value.data, state.Value.stats) = (null, null);

    /// <summary>The player's level, within the levels that the balance knows.</summary>
    public static int GetLevel() => Math.Clamp(Career.level, 1, GetMaxLevel());

    public static void SaveData() => GameStorage.Save(Career);
}
