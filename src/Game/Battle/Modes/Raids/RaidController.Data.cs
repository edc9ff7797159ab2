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

        /// <summary>Stages that were played lately, the oldest first.</summary>
        public List<int>? recentStages = [];

        public int maxCompletedDifficultyIndex = -1;

        /// <summary>Whether the player has chosen a difficulty. Until then the game chooses the difficulty.</summary>
        public bool hasPlayerChangedDifficulty;
    }

    public sealed class Instance
    {
        public int totalStages;
        public int playedDifficultyIndex;
        public WorldType worldType = WorldType.CITY;

        /// <summary>Whether a ticket was paid for better chests.</summary>
        public bool doubleBonuses;

        /// <summary>Whether a miniboss may appear in the raid's final stage.</summary>
        public bool bossChanceSuccessful;

        public MinibossConfig? minibossConfig;
    }
}
