namespace Game;

public sealed partial class ExpeditionPanel
{
    public const string KEY = "EXPEDITION_PANEL_DATA";

    [StoredAs(KEY)]
    public sealed class Data
    {
        /// <summary>Index of the floor on which the player fetches the next reward.</summary>
        public int lastLevel;

        /// <summary>Number of rewards that the player has already fetched on floor <see cref="lastLevel"/>.</summary>
        public int claimedRewards;

        /// <summary>The prizes of a wheel that the player has not spun yet.</summary>
        public List<OperationController.GambleReward>? prizes;

        public bool introAnimationPlayed;

        /// <summary>Index of the tower to which this record belongs. Each new tower starts a new record.</summary>
        public int previousExpeditionIndex = -1;

        /// <summary>Returns the saved record if it fits the present tower, and otherwise a new one.</summary>
        public static Data OfThisTower()
        {
            var (index, stored) = (ExpeditionController.GetExpeditionIndex(), GameStorage.LoadOrNew<Data>());
            return stored.previousExpeditionIndex == index && stored.lastLevel <= ExpeditionController.GetCurrentLevel()
                ? stored
                : new() { previousExpeditionIndex = index };
        }
    }
}
