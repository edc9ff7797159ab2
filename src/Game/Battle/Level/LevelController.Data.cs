namespace Game;

public sealed partial class LevelController
{
    public const string DATA_KEY = "DATA_LEVEL_CONTROLLER";

    /// <summary>The player's progress in a level. It is saved after every step, so a killed game continues in the same stage.</summary>
    [StoredAs(DATA_KEY)]
    public struct Data
    {
        /// <summary>Counts from 0.</summary>
        public int stageIndex;

        /// <summary>0 until a stage is chosen.</summary>
        public int currentStageId;

        public uint stageSeed;

        public bool analyticsSent;

        public TrackingData tracking;
        public int revivesUsed;
    }

    /// <summary>Facts about the run since the game scene was loaded. They are never saved.</summary>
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

        /// <summary>True once the level is won, lost or left. A revival makes it false again.</summary>
        public bool finished;

        public bool dropsEnabled;
        public bool tutorial;
        public int weaponsDropped;
        public bool firstTime;

        public bool bossStage;

        /// <summary>When the player entered the scene, in seconds of the device's clock.</summary>
        public int startTimestamp;

        /// <summary>Whether the player had completed the last world before the level started.</summary>
        public bool worldCompleted;

        public int numAreas;

        /// <summary>Whether the stage was newly chosen, and not read from the record.</summary>
        public bool firstStageLoad;

        /// <summary>The category of the first weapon that the player has fired.</summary>
        public WeaponCategory firstShotWeapon;

        /// <summary>Null when the configuration lacks the area.</summary>
        public readonly EpisodeController.AreaConfig? GetAreaConfig() => worldCompleted
            ? EpisodeController.GetConfig().episodes.ElementAtOrDefault(episodeIndex)?.areas.ElementAtOrDefault(areaIndex)
            : WorldController.GetWorldConfig(worldType)?.areas.ElementAtOrDefault(areaIndex);

        /// <summary>The run's experience and chest depend on this level.</summary>
        public readonly int GetStoryEnemyLevel() =>
            GetAreaConfig()?.GetEnemyLevelForLevel(levelIndex) ?? CampaignProgress.GetCurrentLevelEnemyLevel();
    }

    public static void ClearData() => GameStorage.Save(default(Data));

    public static Data LoadDataCopy()
    {
        var data = GameStorage.LoadOrNew<Data>();
        data.stageIndex = Math.Max(data.stageIndex, 0);
        return data;
    }
}
