namespace Game;

public sealed partial class ExpeditionPanel
{
    public const string KEY = "EXPEDITION_PANEL_DATA";

    [StoredAs(KEY)]
    public sealed class Data
    {
        /// <summary>The player has fetched all rewards of the floors below this one.</summary>
        public int lastLevel;

        /// <summary>The number of rewards that the player has already fetched on that floor.</summary>
        public int claimedRewards;

        /// <summary>The prizes of a wheel that was not spun yet; null if there is none.</summary>
        public List<OperationController.GambleReward>? prizes;

        /// <summary>Whether the player has been shown the whole tower.</summary>
        public bool introAnimationPlayed;

        /// <summary>The tower to which this record belongs, counted from the first tower that there was.</summary>
        public int previousExpeditionIndex = -1;
    }
}
