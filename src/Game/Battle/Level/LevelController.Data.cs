namespace Game;

public sealed partial class LevelController
{
    public const string DATA_KEY = "DATA_LEVEL_CONTROLLER";

    /// <summary>How far a level has got. It is written after every step, so that a killed game comes back to the same stage.</summary>
    [StoredAs(DATA_KEY)]
    public struct Data
    {
        /// <summary>Counts the stages of the level from 0.</summary>
        public int stageIndex;

        /// <summary>0 while nothing was chosen for this index.</summary>
        public int currentStageId;

        public uint stageSeed;

        /// <summary>The level's beginning was reported.</summary>
        public bool analyticsSent;

        public TrackingData tracking;
        public int revivesUsed;
    }

    /// <summary>What is true for this visit to the game scene. Never stored.</summary>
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

        /// <summary>Won, left, or lost and not revived. No further stage is loaded then.</summary>
        public bool finished;

        public bool dropsEnabled;
        public bool tutorial;
        public int weaponsDropped;
        public bool firstTime;

        /// <summary>The current stage has a miniboss.</summary>
        public bool bossStage;

        /// <summary>Seconds of the device's clock.</summary>
        public int startTimestamp;

        /// <summary>The story had moved on to episodes when the level started.</summary>
        public bool worldCompleted;

        public int numAreas;

        /// <summary>The stage was chosen now, not found in the record.</summary>
        public bool firstStageLoad;

        /// <summary>The category of the first weapon that the player has fired.</summary>
        public WeaponCategory firstShotWeapon;

        /// <summary>Null when the configuration has no such area.</summary>
        public readonly EpisodeController.AreaConfig? GetAreaConfig() => worldCompleted
            ? EpisodeController.GetConfig().episodes.ElementAtOrDefault(episodeIndex)?.areas.ElementAtOrDefault(areaIndex)
            : WorldController.GetWorldConfig(worldType)?.areas.ElementAtOrDefault(areaIndex);

        /// <summary>The enemy level of the story level that is played. Experience and the chest depend on it.</summary>
        public readonly int GetStoryEnemyLevel() =>
            GetAreaConfig()?.GetEnemyLevelForLevel(levelIndex) ?? CampaignProgress.GetCurrentLevelEnemyLevel();
    }

    /// <summary>Forgets how far the level has got.</summary>
    public static void ClearData() => GameStorage.Save(default(Data));

    public static Data LoadDataCopy()
    {
        var data = GameStorage.LoadOrNew<Data>();
        data.stageIndex = Math.Max(data.stageIndex, 0);
        return data;
    }
}
