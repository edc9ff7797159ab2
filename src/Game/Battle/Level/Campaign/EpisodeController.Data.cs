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

        /// <summary>Stages that were played in earlier levels. They come again only after all other stages were played.</summary>
        public List<int>? completedStages = [];

        /// <summary>Stages that were completed in the present run of a level.</summary>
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
