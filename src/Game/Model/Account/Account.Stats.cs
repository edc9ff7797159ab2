/*
 * Keeps the career's counters in a record with its own key, apart from the level and experience.
 * GetStats loads the record on first use and holds it in Account's shared state until Clear drops
 * it. The Record and Add methods change that object in memory, and SaveStats writes it out. Its
 * lists serve as small tables with one entry for each type or rarity, added when first needed.
 */
namespace Game;

public static partial class Account
{
    public const string STATS_KEY = "KEY_ACCOUNT_STATS_STORE";

    /// <summary>Numbers of the player's career, such as kills. Difficulty and chests depend on them. The caller must save changes.</summary>
    [StoredAs(STATS_KEY, WaitsForStageEnd = true)]
    public sealed partial class Stats
    {
        /// <summary>
        /// A list can be null, so methods that add to one put an empty list in its place first.
        /// </summary>
        public List<EnemyKill>? enemyKills = [];
        public List<GameplayType>? playType = [];

        public List<GameUtils.RarityNumber>? weaponsSeenOfRarity;

        public int raidsEntered;

        public sealed class EnemyKill
        {
            public EnemyType type;
            public int amount;
        }

        public sealed class GameplayType
        {
            public PlayType playType;
            public int maxClearedEnemyLevel;

            /// <summary>The highest level of an enemy that the player has defeated. Enemies with a skull on the health bar don't count.</summary>
            public int maxNonSkulledClearedEnemyLevel;
        }

        /// <summary>
        /// Returns the live entry, so changes to it go straight into the record. A type without an
        /// entry gets one with zeros, which means that even a caller who only reads can lengthen
        /// the list.
        /// </summary>
        public GameplayType GetGameplayType(PlayType type)
        {
            playType ??= [];
            if (playType.Find(entry => entry.playType == type) is { } known) return known;
            var entry = new GameplayType { playType = type };
            playType.Add(entry);
            return entry;
        }

        /// <summary>
        /// The record only rises: level 12 after 15 leaves 15.
        /// </summary>
        public void RecordMaxClearedEnemyLevel(int level, PlayType type)
        {
            var entry = GetGameplayType(type);
            entry.maxClearedEnemyLevel = Math.Max(entry.maxClearedEnemyLevel, level);
        }

        public void RecordMaxNonSkulledClearedEnemyLevel(int level, PlayType type)
        {
            var entry = GetGameplayType(type);
            entry.maxNonSkulledClearedEnemyLevel = Math.Max(entry.maxNonSkulledClearedEnemyLevel, level);
        }

        public void AddEnemyKills(EnemyType type, int amount)
        {
            enemyKills ??= [];
            if (enemyKills.Find(entry => entry.type == type) is { } known) known.amount += amount;
            else enemyKills.Add(new() { type = type, amount = amount });
        }

        /// <summary>
        /// Counts by rarity and doesn't remember which weapon it was, so two calls with the same
        /// weapon add 2.
        /// </summary>
        public bool AddWeaponSeen(ItemWeapon weapon)
        {
            weaponsSeenOfRarity ??= [];
            var index = weaponsSeenOfRarity.FindIndex(entry => entry.rarity == weapon.rarity);
            if (index < 0) weaponsSeenOfRarity.Add(new() { rarity = weapon.rarity, amount = 1 });
            else weaponsSeenOfRarity[index] = weaponsSeenOfRarity[index] with { amount = weaponsSeenOfRarity[index].amount + 1 };
            return true;
        }

        public int GetWeaponsOfRaritySeenCount(Rarity rarity) =>
            weaponsSeenOfRarity?.Find(entry => entry.rarity == rarity).amount ?? 0;
    }

    public static Stats GetStats() => state.Value.stats ??= GameStorage.LoadOrNew<Stats>();

    /// <summary>
    /// Goes through GetStats, so the record is loaded first if nothing is in memory yet.
    /// </summary>
    public static void SaveStats() => GameStorage.Save(GetStats());

    /// <summary>
    /// Only story and raids count: with 12 in the story, 15 in raids and 20 in operations, the
    /// result is 15.
    /// </summary>
    public static int GetMaxClearedEnemyLevel() => Math.Max(
        GetStats().GetGameplayType(PlayType.STORY).maxClearedEnemyLevel, GetStats().GetGameplayType(PlayType.RAID).maxClearedEnemyLevel);

    public static int GetMaxClearedNonSkulledEnemyLevel() => Math.Max(
        GetStats().GetGameplayType(PlayType.STORY).maxNonSkulledClearedEnemyLevel,
        GetStats().GetGameplayType(PlayType.RAID).maxNonSkulledClearedEnemyLevel);
}
