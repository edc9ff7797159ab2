namespace Game;

/// <summary>Chooses the random loot of enemies and boxes, and creates the player's weapons and gear.</summary>
public static partial class LootGenerator
{
    public const string KEY = "LOOT_GENERATOR_DATA";

    static readonly PerProcess<State> state = new();
    static readonly FromBalance<Config> balance = new(ReadConfig);

    sealed class State
    {
        public Data data;
        public bool initialised;
        public MersenneTwister? random;
        public bool verbose;
    }

    [StoredAs(KEY)]
    public struct Data
    {
        /// <summary>Whether weapons can drop in this run. False if the player had no room for more weapons when the run began.</summary>
        public bool weaponDropsAllowed;
    }

    public sealed class Config
    {
        public DropConfigRow[] dropTable = [];
        public float cashMultiplierMin, cashMultiplierMax;
        internal readonly Dictionary<int, DropConfigRow> interpolatedRows = [];
    }

    static Config Balance => balance.Value;

    static Config ReadConfig(CorvaneGameConfig balance)
    {
        var cash = Utils.JsonWrap<float>.FromJson(balance.loot_cash_min_max);
        return new()
        {
            dropTable = Utils.JsonWrap<DropConfigRow>.FromJson(balance.loot_drop_table),
            cashMultiplierMin = cash.Length == 2 ? cash[0] : 0,
            cashMultiplierMax = cash.Length == 2 ? cash[1] : 0,
        };
    }

    static MersenneTwister Random => state.Value.random ??= new(RandomSource.Range(1, int.MaxValue));

    public static void EnsureInitialised()
    {
        var own = state.Value;
        if (own.initialised) return;
        own.initialised = true;
        own.data = GameStorage.LoadOrNew<Data>();
    }

    public static void Clear()
    {
        state.Value.initialised = false;
        balance.Clear();
    }

    public static void Save()
    {
        EnsureInitialised();
        GameStorage.Save(state.Value.data);
    }

    /// <summary>Sets whether weapons can drop in this run. To keep the choice after the game closes, call <see cref="Save"/> too.</summary>
    public static void SetWeaponDropsAllowed(bool allowed)
    {
        EnsureInitialised();
        state.Value.data.weaponDropsAllowed = allowed;
    }

    public static void SetSeed(int seed) => state.Value.random = new(seed);

    public static bool IsVerbose
    {
        get => state.Value.verbose;
        set => state.Value.verbose = value;
    }

    static void Tell(string roll)
    {
        if (IsVerbose) Log.Info(roll);
    }
}
