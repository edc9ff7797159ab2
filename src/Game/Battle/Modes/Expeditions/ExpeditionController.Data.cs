namespace Game;

public sealed partial class ExpeditionController
{
    public const string KEY = "EXPEDITION_CONTROLLER_DATA_STORE_";

    [StoredAs(KEY)]
    public sealed class Data
    {
        /// <summary>When this tower began, by the server's clock.</summary>
        public int timestamp;

        /// <summary>When the wait for the next keycard began; -1 before the first floor of a tower.</summary>
        public int entryTimestamp = -1;

        /// <summary>The number of keycards when the wait for the next keycard began.</summary>
        public int availableEntries;

        public int currentExpeditionId = -1;

        /// <summary>The floor that is played next, from 0. When all floors are won, this is the number of floors.</summary>
        public int currentLevel;

        /// <summary>The enemies' level on the floor that is played next. Below 1 if no level is chosen yet.</summary>
        public int currentEnemyLevel = -1;

        /// <summary>The enemy level of the floor that was won last.</summary>
        public int previousEnemyLevel = -1;

        /// <summary>UNDEFINED while there is no tower.</summary>
        public WorldType worldType = WorldType.UNDEFINED;

        /// <summary>The present run, or the last one.</summary>
        public Instance? instance;

        /// <summary>The floor of the present run, with its rewards. Random scrap and agent cards are chosen when the run begins.</summary>
        public ExpeditionData.ExpeditionLevel activeLevel;

        public List<ExpeditionData.ExpeditionLevelRewardSaved>? overrideRewards = [];

        /// <summary>Only in records from before 1.2.1.</summary>
        public List<ExpeditionData.ExpeditionLevelReward>? currentRewards;

        // Recent rewards and places, the newest first. A new tower avoids them.
        public List<GameUtils.WeaponPartIdentifier>? recentWeaponParts = [];
        public List<WorldType>? previousWorlds = [];
        public List<int>? previousRewardsIds = [];

        /// <summary>Stages that were played lately, the oldest first.</summary>
        public List<int>? recentStages = [];

        public bool expeditionSeen;

        /// <summary>The records of other towers.</summary>
        public List<Data>? others;

        /// <summary>
        /// Which rewards the player has fetched. Set only for the towers in <see cref="others"/>. For the present tower, the game stores this in a
        /// separate record.
        /// </summary>
        public ExpeditionPanel.Data? fetched;
    }

    /// <summary>One try at a floor.</summary>
    public sealed class Instance
    {
        public int totalStages;

        /// <summary>Whether the wheel in the lift has given a boost already.</summary>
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

    /// <summary>The rules of towers, from the remote configuration.</summary>
    public sealed class Config(CorvaneGameConfig balance)
    {
        const int Hour = 3600, LeastRefresh = 30, MostEntries = 20;

        /// <summary>After this many seconds a new tower replaces the old one.</summary>
        public readonly int availableInterval = Math.Max(Hour, balance.expedition_available_interval);

        /// <summary>Seconds until the next keycard.</summary>
        public readonly int keyRefreshInterval = Math.Max(LeastRefresh, balance.expedition_key_refresh_interval);

        /// <summary>The most keycards that a player can have.</summary>
        public readonly int maxEntries = Math.Clamp(balance.expedition_max_entries, 1, MostEntries);

        /// <summary>How many levels are added to a tower's enemies. Depends on the highest enemy level that the player has beaten.</summary>
        public readonly GameUtils.LevelOffset[] levelOffsets =
            Utils.JsonWrap<GameUtils.LevelOffset>.FromJson(balance.expedition_generation_scaling_levelOffsets);

        // By how much the enemy level may rise from floor to floor.
        public readonly int maxLevelStep = Math.Max(1, balance.expedition_max_level_step);
        public readonly int minLevelStep = Math.Max(1, balance.expedition_min_level_step);

        public readonly int startTimestamp = Math.Max(0, balance.expedition_start_timestamp);

        public int GetLevelOffset(int level) => GameUtils.LevelOffset.At(levelOffsets, level);
    }
}
