namespace Game;

public sealed partial class EpisodeController
{
    public const int AREAS_PER_EPISODE = 3;

    public const string KEY = "EPISODE_CONTROLLER_DATA_KEY";

    [StoredAs(KEY, WaitsForStageEnd = true)]
    public sealed class Data
    {
        public int episode;
        public int area;
        public int level;

        /// <summary>Stages that the player won in earlier levels. New levels use other stages, until none are left.</summary>
        public List<int>? completedStages = [];

        /// <summary>Stages that the player has already won in the current level.</summary>
        public List<int>? playthroughStages = [];
    }

    public sealed class Config
    {
        public EpisodeConfig[] episodes = [];
    }

    [BalanceTable(nameof(CorvaneGameConfig.episodes))]
    public sealed class EpisodeConfig
    {
        public AreaConfig[] areas = [];
    }
}
