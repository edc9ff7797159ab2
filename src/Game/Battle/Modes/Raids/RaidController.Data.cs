namespace Game;

public sealed partial class RaidController
{
    public const string KEY = "RAID_CONTROLLER_DATA_KEY";

    [StoredAs(KEY)]
    public sealed class Data
    {
        public int selectedDifficultyIndex;

        /// <summary>The latest run, even if it is over.</summary>
        public Instance? instance;

        /// <summary>The oldest first.</summary>
        public List<int>? recentStages = [];

        public int maxCompletedDifficultyIndex = -1;

        /// <summary>Until then, the game chooses the difficulty.</summary>
        public bool hasPlayerChangedDifficulty;
    }

    public sealed class Instance
    {
        public int totalStages;
        public int playedDifficultyIndex;
        public WorldType worldType = WorldType.CITY;

        /// <summary>A ticket was paid for better chests.</summary>
        public bool doubleBonuses;

        /// <summary>A miniboss comes in the last stage, if the agent is in good health then.</summary>
        public bool bossChanceSuccessful;

        public MinibossConfig? minibossConfig;
    }
}
