namespace Game;

/// <summary>
/// Rolls all that can be found: what a kill leaves, what lies in boxes, and the weapons and gear of every other source. The rolls of a
/// stage come from one seeded generator.
/// </summary>
public static partial class LootGenerator
{
    public const string KEY = "LOOT_GENERATOR_DATA";

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Config config = new();
        public Data data;
        public bool initialised;
        public MersenneTwister? random;

        /// <summary>Tells the log of every roll.</summary>
        public bool verbose;

        /// <summary>Rows between those of the table, by level.</summary>
        public readonly Dictionary<int, DropConfigRow> interpolatedRows = [];
    }

    [StoredAs(KEY)]
    public struct Data
    {
        /// <summary>In this run. Who has no room for weapons finds none.</summary>
        public bool weaponDropsAllowed;
    }

    /// <summary>The balance of what falls, read when it is first needed.</summary>
    public sealed class Config
    {
        public DropConfigRow[] dropTable = [];

        /// <summary>Cash varies between these shares.</summary>
        public float cashMultiplierMin, cashMultiplierMax;
    }

    static Config Balance
    {
        get
        {
            EnsureInitialised();
            return state.Value.config;
        }
    }

    static MersenneTwister Random => state.Value.random ??= new(RandomSource.Range(1, int.MaxValue));

    public static void EnsureInitialised()
    {
        var own = state.Value;
        if (own.initialised) return;
        own.initialised = true;
        var cash = Utils.JsonWrap<float>.FromJson(Corvane.gameConfig.loot_cash_min_max);
        own.config = new()
        {
            dropTable = Utils.JsonWrap<DropConfigRow>.FromJson(Corvane.gameConfig.loot_drop_table),
            cashMultiplierMin = cash.Length == 2 ? cash[0] : 0,
            cashMultiplierMax = cash.Length == 2 ? cash[1] : 0,
        };
        own.interpolatedRows.Clear();
        own.data = GameStorage.LoadOrNew<Data>();
    }

    /// <summary>The next roll reads balance and record again.</summary>
    public static void Clear() => state.Value.initialised = false;

    public static void Save()
    {
        EnsureInitialised();
        GameStorage.Save(state.Value.data);
    }

    /// <summary>For this run; the caller saves.</summary>
    public static void SetWeaponDropsAllowed(bool allowed)
    {
        EnsureInitialised();
        state.Value.data.weaponDropsAllowed = allowed;
    }

    /// <summary>The same seed and the same kills give the same drops.</summary>
    public static void SetSeed(int seed) => state.Value.random = new(seed);

    public static void SetVerbose(bool verbose) => state.Value.verbose = verbose;

    static void Tell(string roll)
    {
        if (state.Value.verbose) Log.Info(roll);
    }
}
