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

        /// <summary>The stages that the player won lately in raids, the oldest first. New raids prefer stages that are not in this list.</summary>
        public List<int>? recentStages = [];

        public int maxCompletedDifficultyIndex = -1;

        /// <summary>
        /// True once the player has tried to start a raid with another difficulty than the recommended one. Until then, the game
        /// selects the recommended one.
        /// </summary>
        public bool hasPlayerChangedDifficulty;
    }

    public sealed class Instance
    {
        public int totalStages;
        public int playedDifficultyIndex;
        public WorldType worldType = WorldType.CITY;

        /// <summary>True if the player paid a ticket for the chance of a better chest.</summary>
        public bool doubleBonuses;

        /// <summary>True if the last stage may have a miniboss. The miniboss comes only if the agent reaches that stage in good health.</summary>
        public bool bossChanceSuccessful;

        public MinibossConfig? minibossConfig;
    }
}
