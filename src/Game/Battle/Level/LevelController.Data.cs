namespace Game;

public sealed partial class LevelController
{
    public const string DATA_KEY = "DATA_LEVEL_CONTROLLER";

    /// <summary>The player's progress in a level. It is saved after every step, so that a game that was killed continues in the same stage.</summary>
    [StoredAs(DATA_KEY)]
    public struct Data
    {
        /// <summary>Counts the stages of the level from 0.</summary>
        public int stageIndex;

        /// <summary>The number of the current stage; 0 until a stage is chosen.</summary>
        public int currentStageId;

        public uint stageSeed;

        /// <summary>Whether the start of the level was reported.</summary>
        public bool analyticsSent;

        public TrackingData tracking;
        public int revivesUsed;
    }

    /// <summary>Facts about the present visit to the game scene. They are never saved.</summary>
    public struct RunData
    {
        public int levelIndex;
        public int areaIndex;
        public int episodeIndex;
        public bool isEpisodes;
        public WorldType worldType;
        public int currentStageIndex;
        public int totalStages;

        public bool win;

        /// <summary>Whether the level was won, left, or lost without a revival. Then no further stage is loaded.</summary>
        public bool finished;

        public bool dropsEnabled;
        public bool tutorial;
        public int weaponsDropped;
        public bool firstTime;

        /// <summary>Whether the current stage has a miniboss.</summary>
        public bool bossStage;

        /// <summary>When the player entered the scene, in seconds of the device's clock.</summary>
        public int startTimestamp;

        /// <summary>Whether the story had reached the episodes when the level started.</summary>
        public bool worldCompleted;

        public int numAreas;

        /// <summary>Whether the stage was newly chosen, and not read from the record.</summary>
        public bool firstStageLoad;

        /// <summary>The category of the first weapon that the player has fired.</summary>
        public WeaponCategory firstShotWeapon;

        /// <summary>The area of the played level; null when the configuration lacks that area.</summary>
        public readonly EpisodeController.AreaConfig? GetAreaConfig() => worldCompleted
            ? EpisodeController.GetConfig().episodes.ElementAtOrDefault(episodeIndex)?.areas.ElementAtOrDefault(areaIndex)
            : WorldController.GetWorldConfig(worldType)?.areas.ElementAtOrDefault(areaIndex);

        /// <summary>The enemy level of the story level that is played. Experience and the chest depend on it.</summary>
        public readonly int GetStoryEnemyLevel() =>
            GetAreaConfig()?.GetEnemyLevelForLevel(levelIndex) ?? CampaignProgress.GetCurrentLevelEnemyLevel();
    }

    /// <summary>Deletes the progress in the level.</summary>
    public static void ClearData() => GameStorage.Save(default(Data));

    public static Data LoadDataCopy()
    {
        var data = GameStorage.LoadOrNew<Data>();
        data.stageIndex = Math.Max(data.stageIndex, 0);
        return data;
    }
}
