namespace Game;

public sealed partial class LevelController
{
    public const string DATA_KEY = "DATA_LEVEL_CONTROLLER";

    /// <summary>The saved progress in the present run. If the game was closed during the run, the run continues from this data.</summary>
    [StoredAs(DATA_KEY)]
    public struct Data
    {
        public int stageIndex;

        /// <summary>The id of the present stage, or 0 until one is chosen.</summary>
        public int currentStageId;

        public uint stageSeed;

        public bool analyticsSent;

        public TrackingData tracking;
        public int revivesUsed;
    }

    /// <summary>Data of the present run. Unlike <see cref="Data"/>, it is never saved.</summary>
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

        /// <summary>True after the player has won, died or left the level. When the player is revived, the value becomes false again.</summary>
        public bool finished;

        public bool dropsEnabled;
        public bool tutorial;
        public int weaponsDropped;
        public bool firstTime;

        public bool bossStage;

        public int startTimestamp;

        /// <summary>True if all worlds are completed. The story then goes on in episodes.</summary>
        public bool worldCompleted;

        public int numAreas;

        /// <summary>True when a new stage starts, false when a saved stage starts again.</summary>
        public bool firstStageLoad;

        public WeaponCategory firstShotWeapon;

        public readonly EpisodeController.AreaConfig? GetAreaConfig() => worldCompleted
            ? EpisodeController.GetConfig().episodes.ElementAtOrDefault(episodeIndex)?.areas.ElementAtOrDefault(areaIndex)
            : WorldController.GetWorldConfig(worldType)?.areas.ElementAtOrDefault(areaIndex);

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
