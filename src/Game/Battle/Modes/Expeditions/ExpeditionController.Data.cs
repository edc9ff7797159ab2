namespace Game;

public sealed partial class ExpeditionController
{
    public const string KEY = "EXPEDITION_CONTROLLER_DATA_STORE_";

    /// <summary>The player's progress in one tower. Every few days a new tower replaces the old one.</summary>
    [StoredAs(KEY)]
    public sealed class Data
    {
        /// <summary>When this tower opened.</summary>
        public int timestamp;

        /// <summary>When the wait for the next keycard began.</summary>
        public int entryTimestamp = -1;

        /// <summary>The number of keycards at the last save. For the present number, call <see cref="GetAttemptsLeft"/>.</summary>
        public int availableEntries;

        public int currentExpeditionId = -1;

        /// <summary>The number of floors won.</summary>
        public int currentLevel;

        /// <summary>The level of the enemies on the next floor, or -1 if it has not been chosen yet.</summary>
        public int currentEnemyLevel = -1;
        public int previousEnemyLevel = -1;

        /// <summary>The place where the tower stands. UNDEFINED while there is no tower.</summary>
        public WorldType worldType = WorldType.UNDEFINED;

        /// <summary>The player's present or last try at a floor.</summary>
        public Instance? instance;

        /// <summary>The floor of the player's present or last try.</summary>
        public ExpeditionData.ExpeditionLevel activeLevel;

        public List<ExpeditionData.ExpeditionLevelRewardSaved>? overrideRewards = [];

        /// <summary>The rewards of each floor, in records from before version 1.2.1. Newer records have <see cref="overrideRewards"/>.</summary>
        public List<ExpeditionData.ExpeditionLevelReward>? currentRewards;

        // A new tower avoids these. The newest come first.
        public List<GameUtils.WeaponPartIdentifier>? recentWeaponParts = [];
        public List<WorldType>? previousWorlds = [];
        public List<int>? previousRewardsIds = [];

        /// <summary>The stages that the player won lately in towers, the oldest first. The game avoids repeating them.</summary>
        public List<int>? recentStages = [];

        public bool expeditionSeen;

        /// <summary>The player's progress in other towers.</summary>
        public List<Data>? others;

        public ExpeditionPanel.Data? fetched;
    }

    /// <summary>One try at a floor.</summary>
    public sealed class Instance
    {
        public int totalStages;

        /// <summary>Whether the player has already won a boost from the <see cref="BoostWheel"/> in this try.</summary>
        public bool wheelShown;

        public List<BoostReference.BoostSlot>? boosts = [];

        public bool boss;

        public MinibossConfig? minibossConfig;
    }

    public sealed class AnalyticsContext
    {
        public List<BoostReference.BoostSlot>? boosts;

        public string Json => PlainJson.Write(this);
    }

    public sealed class Config(CorvaneGameConfig balance)
    {
        const int Hour = 3600, LeastRefresh = 30, MostEntries = 20;

        /// <summary>Seconds from one tower to the next.</summary>
        public readonly int availableInterval = Math.Max(Hour, balance.expedition_available_interval);

        /// <summary>How many seconds the player waits for each new keycard.</summary>
        public readonly int keyRefreshInterval = Math.Max(LeastRefresh, balance.expedition_key_refresh_interval);

        public readonly int maxEntries = Math.Clamp(balance.expedition_max_entries, 1, MostEntries);

        /// <summary>Raises or lowers the enemies' level as the player advances in story and raids.</summary>
        public readonly GameUtils.LevelOffset[] levelOffsets =
            Utils.JsonWrap<GameUtils.LevelOffset>.FromJson(balance.expedition_generation_scaling_levelOffsets);

        // The rise of the enemies' level from floor to floor.
        public readonly int maxLevelStep = Math.Max(1, balance.expedition_max_level_step);
        public readonly int minLevelStep = Math.Max(1, balance.expedition_min_level_step);

        public readonly int startTimestamp = Math.Max(0, balance.expedition_start_timestamp);

        public int GetLevelOffset(int level) => GameUtils.LevelOffset.At(levelOffsets, level);
    }
}
