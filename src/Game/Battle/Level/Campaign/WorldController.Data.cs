namespace Game;

public sealed partial class WorldController
{
    public const string KEY = "WORLD_CONTROLLER_DATA_KEY";

    [StoredAs(KEY, WaitsForStageEnd = true)]
    public sealed class Data
    {
        public WorldType selectedWorld;

        /// <summary>Worlds are added when they are first needed.</summary>
        public List<WorldProgress>? progress = [];

        /// <summary>Completed in the present run.</summary>
        public List<int>? playthroughStages = [];
    }

    public sealed class WorldProgress
    {
        public WorldType type;
        public int guaranteedWeaponsReceived;

        /// <summary>Until the menu has shown it.</summary>
        public bool newlyUnlocked;

        public int area;
        public int level;

        /// <summary>These stages come again only after all others were played.</summary>
        public List<int>? completedStages;

        public bool completed;

        /// <summary>From records of old versions.</summary>
        public List<ChallengeData>? challenges;

        /// <summary>Does nothing at the world's last level.</summary>
        public void AdvanceLevel()
        {
            var areas = GetSelectedWorldConfig().areas;
            if (++level < areas[area].levels.Length) return;
            if (area < areas.Length - 1) (area, level) = (area + 1, 0);
            else level = areas[area].levels.Length - 1;
        }

        public void StepBackLevel()
        {
            if (--level >= 0) return;
            level = area > 0 ? GetSelectedWorldConfig().areas[--area].levels.Length - 1 : 0;
        }

        /// <param name="index">among all levels of the world</param>
        public bool IsLevelIndexCompleted(int index) =>
            completed || index < (GetWorldConfig(type)?.areas.Take(area).Sum(before => before.levels.Length) ?? 0) + level;
    }

    public sealed class ChallengeData
    {
        public int id;
        public int maxLevelCompleted = -1;
        public List<int>? completedStages;
        public bool completed;
        public WorldType type = WorldType.UNDEFINED;

        public override string ToString() => StoredJson.Write(this);
    }

    public sealed class Config
    {
        public WorldConfig[] worlds = [];
    }

    [BalanceTable(nameof(CorvaneGameConfig.worlds))]
    public sealed class WorldConfig
    {
        public WorldType type;
        public EpisodeController.AreaConfig[] areas = [];

        /// <summary>The player finds these weapons in this order. 0 is a random weapon.</summary>
        public WeaponId[]? guaranteedWeapons;

        /// <summary>Settings that are left out come from the area.</summary>
        public sealed class LevelConfig
        {
            /// <summary>This many stages are chosen at random; 0 plays all in order.</summary>
            public int stageCount;

            public int[]? stages;
            public int[]? enemyLevel;
            public EnemyCount[]? enemyCounts;
            public EnemyType[]? enemyTypes;
            public float[]? eliteChance;
            public float[]? density;
            public int eliteLevelAdd = -1;

            public bool IsFixedStageSequence() => stageCount == 0 && stages != null;
        }
    }
}
