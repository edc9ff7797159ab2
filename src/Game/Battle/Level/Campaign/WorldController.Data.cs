namespace Game;

public sealed partial class WorldController
{
    public const string KEY = "WORLD_CONTROLLER_DATA_KEY";

    [StoredAs(KEY, WaitsForStageEnd = true)]
    public sealed class Data
    {
        public WorldType selectedWorld;

        /// <summary>The player's progress in each world. A world is added when its progress is first needed.</summary>
        public List<WorldProgress>? progress = [];

        /// <summary>Stages that the player has already won in the current level.</summary>
        public List<int>? playthroughStages = [];
    }

    public sealed class WorldProgress
    {
        public WorldType type;
        public int guaranteedWeaponsReceived;

        /// <summary>Whether the menu still has to show that this world is unlocked.</summary>
        public bool newlyUnlocked;

        public int area;
        public int level;

        /// <summary>Stages that the player won in earlier levels. A random choice of stages prefers stages that are not in this list.</summary>
        public List<int>? completedStages;

        public bool completed;

        /// <summary>The progress in saves from before version 1.1.9. Later versions use <see cref="area"/> and <see cref="level"/>.</summary>
        public List<ChallengeData>? challenges;

        /// <summary>Moves the player to the next level of the world, if there is one.</summary>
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

        /// <param name="index">the number of the level in the whole world, not in its area; the first level is 0</param>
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

        /// <summary>
        /// The first weapons that the player finds in this world, in this order. <see cref="WeaponId.Invalid"/> means a random weapon.
        /// </summary>
        public WeaponId[]? guaranteedWeapons;

        /// <summary>The settings of a level. Missing settings come from the area's <see cref="EpisodeController.AreaConfig.baseConfig"/>.</summary>
        public sealed class LevelConfig
        {
            /// <summary>How many randomly chosen stages a run has. If this is 0, a run has all <see cref="stages"/>, in their order.</summary>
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
