namespace Game;

/// <summary>The player's career.</summary>
public static partial class Account
{
    public const string KEY = "KEY_ACCOUNT_DATA_STORE";

    static readonly PerProcess<State> state = new();

    /// <summary>How far the career is. Once it is kept, somebody has played here.</summary>
    [StoredAs(KEY)]
    public sealed class Data
    {
        public int level = 1;

        /// <summary>Gathered towards the next level.</summary>
        public long xp;

        // Of older versions, and carried along.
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

    /// <summary>Whether the career has been read: before that nobody asks what would begin one.</summary>
    public static bool IsInitialised => state.Value.data != null;

    /// <summary>Reads the career, or begins one.</summary>
    public static void Init()
    {
        if (IsInitialised) return;
        state.Value.data = GameStorage.LoadOrNew<Data>();
        SaveData();
    }

    public static int GetLevel()
    {
        Init();
        return state.Value.data!.level;
    }

    public static void SaveData()
    {
        Init();
        GameStorage.Save(state.Value.data);
    }
}
