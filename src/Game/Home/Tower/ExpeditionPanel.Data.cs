namespace Game;

public sealed partial class ExpeditionPanel
{
    public const string KEY = "EXPEDITION_PANEL_DATA";

    [StoredAs(KEY)]
    public sealed class Data
    {
        /// <summary>The player has fetched all rewards of the floors below this index.</summary>
        public int lastLevel;

        /// <summary>The number of rewards that the player has already fetched on floor <see cref="lastLevel"/>.</summary>
        public int claimedRewards;

        /// <summary>The prizes of a wheel that the player has not spun yet; null if there is no such wheel.</summary>
        public List<OperationController.GambleReward>? prizes;

        /// <summary>Whether the player has been shown the whole tower.</summary>
        public bool introAnimationPlayed;

        /// <summary>The tower to which this record belongs, counted from the game's first tower.</summary>
        public int previousExpeditionIndex = -1;

        /// <summary>
        /// Loads the record. Returns a new record if the stored one belongs to another tower, or to a floor that the player has not reached.
        /// </summary>
        public static Data OfThisTower()
        {
            var (index, stored) = (ExpeditionController.GetExpeditionIndex(), GameStorage.LoadOrNew<Data>());
            return stored.previousExpeditionIndex == index && stored.lastLevel <= ExpeditionController.GetCurrentLevel()
                ? stored
                : new() { previousExpeditionIndex = index };
        }
    }
}
